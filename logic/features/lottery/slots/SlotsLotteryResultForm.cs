/*
 * Show fills the panel for one outcome and scales it in; Hide, which the button also calls, takes
 * it away and goes on to the prizes handed over with that outcome. Those wait in the field
 * following, which Hide empties.
 */
namespace Tavoro.Hotfix;

/// <summary>The panel that shows the outcome of a single draw at the slot machine, or the first prize among ten.</summary>
sealed class SlotsLotteryResultForm : ItemRender
{
    const int WonSound = 10022, LostSound = 10023;
    const float EntranceScale = 0.7f, EntranceSeconds = 0.25f;

    readonly Node content, success, failed;
    readonly UIGoodsItem prize, consolation;
    DrawPrizes? following;

    public SlotsLotteryResultForm(Node node) : base(node)
    {
        content = node.Find("ContentNode");
        (success, failed) = (content.Find("Success"), content.Find("Failed"));
        prize = new(success.Find("AwardGrade/UIGoodsItem"), UIGoodsItem.GlowByQuality);
        consolation = new(failed.Find("AwardGrade/UIGoodsItem"));
        content.OnClick("Button", Hide);
    }

    /// <param name="following">The prizes that are shown when the panel goes.</param>
    public void Show(LotteryData outcome, DrawPrizes? following)
    {
        // Prizes still waiting from an earlier outcome are shown by this call; without it they
        // would be lost when following is overwritten below.
        Hide();
        var isWon = outcome.mGrade >= LotteryData.First;
        Node.Active = true;
        success.Active = isWon;
        failed.Active = !isWon;
        this.following = following;
        // OutBack runs past 1 before it settles, so the content grows from 0.7 to a little over
        // full size and back.
        Tween.Start(Scope, EntranceSeconds, part => content.Swell = float.Lerp(EntranceScale, 1, part)).Eased(Ease.OutBack);
        SoundExtension.PlaySound(isWon ? WonSound : LostSound);
        success.SetText("AwardGrade/Image/Text", LotteryData.NameOf(outcome.mGrade));

        var cell = isWon ? prize : consolation;
        // The pattern fails on a null list as on an empty one, and the cell is then hidden.
        if (outcome.mReward is [var goods, ..]) cell.SetData(new(goods.mId, goods.mGoodsId, goods.mCount) { ShowName = true });
        else cell.Hide();

        if (outcome.mGrade == LotteryData.First) SlotsDao.Instance.SlotsSend(SlotsDao.ReportFirstPrize);
    }

    public void Hide()
    {
        Node.Active = false;
        following?.Show();
        following = null;
    }
}
