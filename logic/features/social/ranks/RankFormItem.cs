namespace Tavoro.Hotfix;

/// <summary>What a place shows on the podium and in the list alike: who holds it, and what it brings. A tap opens the profile.</summary>
abstract class RankEntryItem(Node node, int nameAlignment) : ItemRender<RankPlayerData>(node)
{
    readonly PlayerLabel player = new(node, nameAlignment);
    readonly RankRewardItem[] rewards = [.. node.Find("PanelReward").Children.Select(place => new RankRewardItem(place))];

    public override void Update()
    {
        player.Show(Data.ToHeroInfo());
        foreach (var (place, item) in rewards.Index())
        {
            item.Node.Active = place < Data.mRewardList.Count;
            if (item.Node.Active) item.SetData(Data.mRewardList[place]);
        }
    }

    protected override void OnClickButton() => UiManager.Instance.ShowPlayerInfoForm(Data.mRoleId);
}

/// <summary>One of the first three.</summary>
sealed class RankPodiumItem(Node node) : RankEntryItem(node, NameInfo.Centred)
{
    public override void Update()
    {
        base.Update();
        Node.SetText("TextMaxNum", $"{Data.mNum}");
    }
}

/// <summary>A place below the podium.</summary>
sealed class RankFormItem(Node node) : RankEntryItem(node, NameInfo.Sided)
{
    public override void Update()
    {
        base.Update();
        Node.SetText("TextRank", $"{Data.mRank}");
        Node.SetText("TextNum", $"{Data.mNum}");
        Node.SetActive("TextNoneReward", Data.mRewardList.Count == 0);
    }
}
