namespace Tavoro.Hotfix;

/// <summary>A bar of points with the boxes that they open: activity, stars, or the carnival's score.</summary>
sealed class ChestBar
{
    readonly Slider slider;
    readonly Text pointsText;
    readonly ItemGroup<Chest> chests;

    /// <param name="template">A box, whose copies stand along the width of its parent.</param>
    /// <param name="claim">Is given the id of a box that is tapped while it can be claimed.</param>
    public ChestBar(Slider slider, Text pointsText, Node template, Action<int> claim)
    {
        (this.slider, this.pointsText) = (slider, pointsText);
        chests = new(template, node => new ChestItem(node)) { callback = chest => claim(chest.Id) };
    }

    /// <summary>Shows the points and the boxes on a bar that is full at <paramref name="full"/>.</summary>
    public void Show(int points, int full, IReadOnlyList<Chest> boxes)
    {
        // The bar begins one step before its first box, or late boxes would crowd at its end.
        var start = boxes is [var first, var second, ..] ? Math.Max(0, first.Goal - (second.Goal - first.Goal)) : 0;
        slider.Value = ShareOf(points);
        pointsText.Value = $"{points}";
        chests.Show(boxes.Select((box, index) => box with { Place = ShareOf(box.Goal), IsLast = index == boxes.Count - 1 }));

        float ShareOf(int reached) => full > start ? Math.Clamp((float)(reached - start) / (full - start), 0, 1) : 0;
    }
}
