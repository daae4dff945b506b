namespace Tavoro.Hotfix;

/// <summary>The chest on the cards of a ladder, which grows richer from tier to tier.</summary>
static class TierChest
{
    const int Kinds = 6;

    extension(Node card)
    {
        /// <summary>Gives the images at some paths of a card the chest of its place, by which lists name their rows.</summary>
        public void ShowTierChest(params ReadOnlySpan<string> paths)
        {
            var chest = $"Icon/chest-{Math.Min(int.Parse(card.Name) + 1, Kinds)}";
            foreach (var path in paths) card.SetImage(path, chest);
        }
    }
}
