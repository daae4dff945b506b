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
