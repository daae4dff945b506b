namespace Tavoro.Hotfix;

/// <summary>One tab of the chat panel with its lines. They are drawn only while they can be seen.</summary>
sealed class ChatChannel
{
    const int MostLines = 70, DroppedAtOnce = 35;

    /// <summary>From this part of the way down, the view counts as showing the newest line.</summary>
    const float NewestEnd = 0.99f;

    readonly List<ChatItemData> lines = [];
    readonly ScrollView view;
    readonly ItemGroup<ChatItemData> rows;

    public ChatChannel(Toggle tab, ScrollView view, Node rowTemplate)
    {
        (Tab, this.view) = (tab, view);
        rows = new(rowTemplate.Clone(view.Content), row => new ChatItem(row));
    }

    public Toggle Tab { get; }

    /// <summary>Brings the channel to the front at its newest line, or puts it away.</summary>
    public void Show(bool isChosen)
    {
        Tab.SetQuietly(isChosen);
        Tab.Node.SetActive("Background/Checkmark/Text1", !isChosen);
        Tab.Node.SetActive("Background/Checkmark/Text2", isChosen);
        view.Node.Active = isChosen;
        Draw(toNewest: true);
    }

    public void Clear()
    {
        lines.Clear();
        Draw(toNewest: true);
    }

    /// <summary>Adds lines below the others. A reader who has scrolled back stays there.</summary>
    public void Add(IEnumerable<ChatItemData> news)
    {
        foreach (var line in news)
        {
            lines.Add(line);
            if (lines.Count > MostLines) lines.RemoveRange(0, DroppedAtOnce);
        }

        Draw(toNewest: view.Range.Height == 0 || view.Progress.Y >= NewestEnd);
    }

    void Draw(bool toNewest)
    {
        if (!view.Node.ActiveInTree) return;

        rows.Show(lines);
        if (toNewest) view.Progress = Vector2.One;
    }
}
