namespace Tavoro;

/// <summary>Values that run evenly to a new one. Each ends with its node's scope.</summary>
public static class ValueTweens
{
    public static Tween SmoothValue(this Slider slider, float value, float duration) =>
        Tween.From(slider.Node.Scope, duration, () => slider.Value, (from, part) => slider.Value = float.Lerp(from, value, part))
            .Eased(Ease.Linear);

    /// <summary>Counts from one whole number to another.</summary>
    public static Tween JumpNumber(this Text text, long start, long end, float time) =>
        Tween.Start(text.Node.Scope, time, part => text.Value = $"{start + (long)((end - start) * (decimal)part)}").Eased(Ease.Linear);
}
