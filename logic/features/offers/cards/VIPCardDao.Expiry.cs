using static Tavoro.Hotfix.VIPCardContentData;

namespace Tavoro.Hotfix;

// Cards with bonuses end by the server's clock, without waiting for its word.
public sealed partial class VIPCardDao
{
    const int MostDays = 30;

    /// <summary>Ends every card with bonuses whose time has run out.</summary>
    public void CheckCardTime()
    {
        foreach (var card in ActiveCards.Where(HasRunOut).ToList()) ReduceHeroData(card);
    }

    /// <summary>Whether an owned card has run out; if so, all that have are ended.</summary>
    public bool StartRefresh(int id)
    {
        if (GetVIPCardContentData(id) is not { mPossess: Owned } card || !HasRunOut(card)) return false;

        CheckCardTime();
        return true;
    }

    /// <summary>The time that a card has left: minutes and seconds for the trial, begun days for any other.</summary>
    public string GetCountTime(int id)
    {
        var left = TimeSpan.FromSeconds(CountdownFormat.SecondsUntil(GetVIPCardContentData(id)?.mBuyFinishTime ?? 0));
        return id == (int)VIPCardType.FreeCard
            ? $"{left.Minutes:D2}：{left.Seconds:D2}"
            : $"有效期：{Math.Min(Math.Ceiling(left.TotalDays), MostDays)}天";
    }

    static bool HasRunOut(VIPCardContentData card) => card.mBuyFinishTime > 0 && GMTimeUtils.CurrentTimeMillis() >= card.mBuyFinishTime;

    void ReduceHeroData(VIPCardContentData card)
    {
        GMDebug.Log($"特权卡：{card.mId},倒计时结束，移除特权效果");
        GMDebug.Log($"移除特权卡作用：{card.mId}");
        card.mPossess = Expired;
        card.mBuyStartTime = 0;
        card.mBuyFinishTime = 0;
        card.mAllowGetAward = 0;
        if (card.mId == (int)VIPCardType.FreeCard && !ActiveCards.Any() && !UiManager.Instance.HasForm(UIFormId.VIPCardForm))
            UiManager.Instance.AddAutoForm(UIFormId.VIPCardTipForm, isShow: true);

        VIPCardSend(PullGroup, card.mType);
        RefreshVIPAttribute();
    }
}
