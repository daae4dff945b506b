namespace Tavoro.Hotfix;

/// <summary>Lets the page that takes another's place below its node slide in a little, from the side on which it lies.</summary>
sealed class PageTurn : Component
{
    const float Seconds = 0.16f, Way = 70;

    Node? shown;

    public void To(Node page)
    {
        var before = shown;
        shown = page;
        if (before != null && before != page) Slide(page, Math.Sign(page.SiblingIndex - before.SiblingIndex));
    }

    /// <summary>Slides a page in from the right (1) or the left (-1).</summary>
    public static void Slide(Node page, int side)
    {
        var way = new Vector2(Way * side, 0);

        // It ends whatever becomes of the page, which would else come back displaced.
        Tween.Start(Scope.Application, Seconds, part =>
        {
            page.Nudge = way * (1 - part);
            page.Alpha = part;
        }).Eased(Ease.OutCubic).InRealTime();
    }

    // A form that opens anew has an entrance of its own.
    protected override void OnDisable() => shown = null;
}
