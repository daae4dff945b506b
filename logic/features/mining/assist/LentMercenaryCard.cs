namespace Tavoro.Hotfix;

/// <summary>The head, name, level and tier of a mercenary that is lent; blank for none.</summary>
sealed class LentMercenaryCard(Node node, string tierPath) : ItemRender<MercenaryItemData?>(node)
{
    public override void Update()
    {
        foreach (var path in (string[])["Head/Head", "Head/Ring", "NameBg", "Level", tierPath]) Node.SetActive(path, Data != null);
        if (Data is not { } mercenary) return;

        Node.SetImage("Head/Head", mercenary.Info.Parent.Head);
        Node.SetTierRing("Head/Ring", mercenary.mReincarnation);
        Node.SetText("NameBg/Name", mercenary.Info.Parent.Name);
        Node.SetText("Level", $"lv.{mercenary.mLevel}");
        Node.SetText(tierPath, $"转生次数：{mercenary.mReincarnation}");
    }
}
