/*
 * Draws a box at its place on the bar and decides what a tap means. Update sets position, size,
 * picture and glow from the Chest, and fills the reward cells only if the box is the last and its
 * template has a RewardBg node.
 */
namespace Tavoro.Hotfix;

/// <summary>One box of a <see cref="ChestBar"/>. A tap claims it or shows its contents, unless those stand beside it anyway.</summary>
sealed class ChestItem : ItemRender<Chest>
{
    const float LastScale = 1.2f, Lift = 10, SecondsPerTurn = 10;

    /// <summary>The pictures are numbered from 1: locked, claimable, claimed, and then the same for the last box.</summary>
    const int PicturesPerBox = 3;

    readonly Image mNormal;
    readonly Text mScore;
    readonly Node mLight;
    readonly Node? mRewardTran;
    readonly UIGoodsItem[] mUIGoodsItems;

    public ChestItem(Node node) : base(node)
    {
        // Templates differ: the pictures lie under Status or directly on the node, and the glow is
        // called Light or Effect.
        var look = node.TryFind("Status") ?? node;
        (mNormal, mScore, mLight) = (look.Find<Image>("Normal"), look.Find<Text>("Score"), look.TryFind("Light") ?? look.Find("Effect"));
        mRewardTran = node.TryFind("RewardBg");
        var places = mRewardTran?.Children ?? [];
        mUIGoodsItems = [.. places.Select(place => new UIGoodsItem(place.Find("UIGoodsItem"), UIGoodsItem.GlowByQuality))];
        UiManager.Instance.AddLight(mLight, direction: true, SecondsPerTurn);
    }

    bool ShowsContents => Data.IsLast && mRewardTran != null;

    public override void Update()
    {
        Node.AnchorMin = Node.AnchorMax = new(Data.Place, 0.5f);
        Node.AnchoredPosition = new(0, Lift);
        Node.Scale = new(Data.IsLast ? LastScale : 1);

        // Relies on the numeric order of ClaimState matching that of the pictures: a state of
        // value 1 gives picture 2, or 1 + 1 + 3 = 5 for the last box.
        var picture = 1 + (int)Data.State + (Data.IsLast ? PicturesPerBox : 0);
        UIUtils.ReplaceImageInAtlas(mNormal, $"Common_Other/commonBox-{picture}", setNativeSize: true);
        mScore.Value = $"{Data.Goal}";
        mLight.Active = Data.State == ClaimState.Claimable;
        mRewardTran?.Active = ShowsContents;
        if (ShowsContents) ShowContents();
    }

    protected override void OnClickButton()
    {
        if (Data.State == ClaimState.Claimable) base.OnClickButton();
        else if (!ShowsContents && Tool.GetRewards(Data.Reward) is [_, ..] rewards) UiManager.Instance.ShowRewardGoodsForm(rewards);
    }

    void ShowContents()
    {
        var rewards = UiManager.Instance.SortReward(Data.Reward, isNormal: false);
        foreach (var (place, cell) in mUIGoodsItems.Index())
        {
            // The cells are fixed by the template and filled again at each update, so a spare one
            // must be hidden or it would keep an earlier reward.
            if (place < rewards.Count) cell.SetData(rewards[place]);
            else cell.Hide();
        }
    }
}
