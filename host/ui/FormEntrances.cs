namespace Tavoro;

/// <summary>The motions behind <see cref="FormEntrance"/>.</summary>
public static class FormEntrances
{
    const float Seconds = 0.24f, FadeSeconds = 0.1f, PopsFrom = 0.86f;

    /// <summary>Little enough not to cover the icons of the tab bar below.</summary>
    const float RisesBy = 48;

    /// <summary>Plays an entrance on the root of a form.</summary>
    public static void Play(this FormEntrance entrance, Node form)
    {
        if (entrance == FormEntrance.None) return;
        var show = entrance == FormEntrance.Pop ? Pop(form) : part => form.Nudge = new(0, (part - 1) * RisesBy);
        show(0);

        // Lists that ask the server are filled a step or two later: until then there is little to see. Both motions end whatever becomes
        // of the form, which would else come back unseen or out of place.
        form.Alpha = 0;
        Tween.Start(Scope.Application, FadeSeconds, part => form.Alpha = part).Eased(Ease.InQuad).InRealTime();

        // A panel that rose beyond its place would open a gap at its foot.
        Tween.Start(Scope.Application, Seconds, show).Eased(entrance == FormEntrance.Pop ? Ease.OutBack : Ease.OutQuad).InRealTime();
    }

    static Action<float> Pop(Node form)
    {
        var backdrops = Backdrops(form).ToArray();
        return part =>
        {
            form.Swell = float.Lerp(PopsFrom, 1, part);
            foreach (var backdrop in backdrops) backdrop.Swell = 1 / form.Swell;
        };
    }

    /// <summary>The outermost pictures that cover the whole screen.</summary>
    static IEnumerable<Node> Backdrops(Node parent) => parent.Children
        .Where(child => Vector2.GreaterThanOrEqualAll(child.Size, Canvas.Size))
        .SelectMany(child => child.Get<Image>() is null ? Backdrops(child) : [child]);
}
