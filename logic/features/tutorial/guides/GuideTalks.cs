namespace Tavoro.Hotfix;

/// <summary>The speech bubbles of the tutorial, one for each place on the screen, with their speakers.</summary>
sealed class GuideTalks(Node root)
{
    const int Types = 5;
    const float PopSeconds = 0.22f, PopsFrom = 0.85f;

    /// <summary>Between a control and the bubble that gives way to it, for the hand that points there.</summary>
    const float HandRoom = 150;

    readonly Node[] bubbles = [.. Enumerable.Range(1, Types).Select(type => root.Find($"TalkNode{type}"))];

    /// <summary>The type of the bubble that was shown last.</summary>
    int type = 1;

    Node Bubble => bubbles[type - 1];

    /// <summary>The bubble's words and speaker, which move within its place.</summary>
    Node Content => Bubble.Find($"Talk{type}");

    public void Hide()
    {
        foreach (var bubble in bubbles) bubble.Active = false;
    }

    /// <summary>Shows a line; the one before it stays only if the line asks for that.</summary>
    public void Show(GMGuideTalkInfo? talk)
    {
        var before = Bubble.Active ? Bubble : null;
        Hide();
        if (talk is null) return;

        if (talk.OldTalk) before?.Active = true;
        if (talk.TalkType is >= 1 and <= Types) type = talk.TalkType;
        Bubble.Active = true;

        var balloon = Bubble.Find($"Talk{type}/BgImage{type}");
        balloon.SetText($"Text{type}", BreakAtPause(talk.Content));
        Tween.Start(balloon.Scope, PopSeconds, part => balloon.Swell = float.Lerp(PopsFrom, 1, part)).Eased(Ease.OutBack).InRealTime();
        if (Bubble.TryFind($"Talk{type}/NameNode") is { } speaker) ShowSpeaker(speaker, GuideDao.GetGuideIconInfo(talk.IconId));
    }

    /// <summary>
    /// Moves the bubble off a control that it hides, as the buttons of a panel at its full height: below it, or above one in the lower half.
    /// </summary>
    public void GiveWayTo(Node? control)
    {
        Content.AnchoredPosition = Vector2.Zero;
        if (control is null) return;

        var (box, bubble) = (control.ScreenRect, Content.ScreenRect);
        if (!Content.Children.Any(part => part.ScreenRect.Contains(box.Min) || part.ScreenRect.Contains(box.Max))) return;

        var down = box.Center.Y < Canvas.Size.Y / 2 ? box.Max.Y + HandRoom - bubble.Min.Y : box.Min.Y - HandRoom - bubble.Max.Y;
        Content.AnchoredPosition = new(0, -down);
    }

    /// <summary>Shows or hides the arrow that says that a tap goes on.</summary>
    public void OfferNext(bool isOffered)
    {
        if (Bubble.TryFind($"Talk{type}/BgImage{type}/Next") is not { } arrow) return;

        arrow.Active = isOffered;
        arrow.GetOrAdd<Animator>().Play("talk_next");
    }

    /// <summary>Parts what takes two rows at a mark near its middle, rather at the end of a sentence than at a comma.</summary>
    static string BreakAtPause(string words)
    {
        const int RowLength = 15;
        var cut = Enumerable.Range(1, words.Length)
            .Where(end => words.Length > RowLength && end <= RowLength && words.Length - end <= RowLength)
            .Where(end => char.IsPunctuation(words[end - 1]))
            .OrderBy(end => words[end - 1] is '，' or '、').ThenBy(end => Math.Abs(2 * end - words.Length)).FirstOrDefault();
        return cut > 0 ? words.Insert(cut, "\n") : words;
    }

    static void ShowSpeaker(Node node, GMGuideIconInfo? speaker)
    {
        const float CutFade = 70;
        node.Active = speaker != null;
        node.SetText("Name", speaker?.Name ?? "");

        var figure = node.Find<Figure>("Icon");
        figure.Load(speaker?.Icon.Replace("Head/", "Figure/", StringComparison.Ordinal));
        figure.CutFade = CutFade;
    }
}
