/*
 * Draws one step in one of three states: locked until complete, glowing while its reward can be
 * claimed, and marked as finished once claimed. Update redraws all of it from Data, and
 * FirstRechargeForm borrows Shine to light the icons of the main gift.
 */
namespace Tavoro.Hotfix;

/// <summary>A step of the first recharge: its best reward, and the map level that it asks for.</summary>
sealed class FirstRechargeItem(Node node) : ItemRender<ItemTaskEventInfo>(node)
{
    const int PrizeGlow = 206;
    const float GlowScale = 0.8f;

    readonly UIGoodsItem goods = new(node.Find("UIGoodsItem"));

    /// <summary>Gives an icon the glow of a prize, or takes it away.</summary>
    public static void Shine(UIGoodsItem icon, bool isLit) => icon.SetExternalRect(isLit ? PrizeGlow : 0, isLit ? GlowScale : 1);

    public override void Update()
    {
        Node.SetActive("Image_Lock", !Data.mIsComplete);
        Node.SetActive("Image_GetFinish", Data is { mIsComplete: true, mIsReward: true });
        // Without a reward there is nothing to draw, so only the two marks above are updated.
        if (UiManager.Instance.SortReward(Data.mAward, isNormal: false) is not [var best, ..] rewards) return;

        goods.SetData(best);
        goods.ChangeShowInfo(showList: rewards.Count > 1, Tool.GetRewards(Data.mAward));
        Shine(goods, isLit: Data is { mIsComplete: true, mIsReward: false });
        ShowTip(best);
    }

    void ShowTip(UIGoodsData best)
    {
        // The name comes from GoodsInfo, or else from ArticleInfo; with neither, the error is
        // logged and the text stays unchanged.
        if ((best.GoodsInfo?.Name ?? best.ArticleInfo?.Name) is not { } name)
        {
            GMDebug.LogError($"首冲道具匹配出错:{best.Id}");
            return;
        }

        // StringNum, where it is filled, replaces the plain number.
        var (level, count) = (Data.mEventList[0].mTarget, best.StringNum.IsNullOrEmpty() ? $"{best.Num}" : best.StringNum);
        Node.SetText("Text_Tip", Data.mIsComplete
            ? $"<color=#FFFCE9>{level}层获得</color>\n<color=#FFEB57>{name}*{count}</color>"
            : $"<color=#70ACED>{level}层获得\n{name}*{count}</color>");
    }
}
