/*
 * Value takes a new total at once while the text counts up to it; Add and Reset cancel a running
 * roll first, so that it cannot overwrite theirs.
 */
namespace Tavoro.Hotfix;

/// <summary>A score whose text rolls up to it.</summary>
sealed class RollingScore(Text text)
{
    const float RollSeconds = 1f / 3, Swell = 0.2f;

    int shown;
    Job? roll;

    public int Value { get; private set; }

    public void Reset()
    {
        roll?.Cancel();
        Show(Value = 0);
    }

    public void Add(int points)
    {
        roll?.Cancel();
        Value += points;
        // With 10 shown, adding 5 rolls from 11 to 15; adding 0 stays at 10.
        var start = Math.Min(shown + 1, Value);
        Show(start);
        text.Node.Pulse(Swell, RollSeconds);
        roll = Tween.Start(text.Node.Scope, RollSeconds, part => Show((int)MathF.Round(float.Lerp(start, Value, part)))).Eased(Ease.Linear);
    }

    void Show(int score)
    {
        shown = score;
        text.Value = $"{score}";
    }
}
