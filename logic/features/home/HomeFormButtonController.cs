namespace Tavoro.Hotfix;

/// <summary>The four bars of entrances around the battle. No feature lists one yet, so they stay hidden.</summary>
sealed class HomeFormButtonController(Node home) : HomeDisplay
{
    static readonly string[] Bars = ["TopNode/LeftNode", "TopNode/MiddleNode", "TopNode/RightNode", "TopNode/RightTopNode"];

    public override void OnOpen(Subscriptions events)
    {
        foreach (var bar in Bars) home.SetActive(bar, false);
    }
}
