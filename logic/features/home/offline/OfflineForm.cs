/*
 * Shows the gold, eggs and levels earned in an absence, in one line for the basic shares and one
 * for each entry of TimeAway.CardShares. The exits close the form as it stands, while a watched
 * advert first sets hasWatchedAd and then closes it; OnClose reads that flag and sends the claim.
 * OnOpen resets the flag and notes the session, which OnClose compares before it sends.
 */
namespace Tavoro.Hotfix;

/// <summary>Greets the player with what was earned meanwhile, and with what each privilege card adds. Closing it claims.</summary>
public sealed class OfflineForm : UIBaseForm
{
    const int AdPlace = 1001, HelpId = 18;

    readonly Node info;
    bool hasWatchedAd;
    int sessionEpoch;

    public OfflineForm(Node node)
    {
        info = node.Find("Content/OfflineInfo");
        _ = new Help(info.Find("BtnHelp"), HelpId);
    }

    static OfflineDao Offline => OfflineDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        info.OnClick("BtnAdd", () => AdDao.Instance.ShowAd(AdPlace, OnAdWatched));
        info.OnClick("BtnVipCard", () => UiManager.Instance.OnGotoForm(UIFormId.VIPCardForm));
        foreach (var path in (string[])["Content/OfflineInfo/BtnReceive", "CommonBg/Bg/Close"])
        {
            var exit = Node.Find<Button>(path);
            exit.Clicked += () => AdDao.Instance.UnlessPlaying(Close);
            AddExit(exit);
        }
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without the reset, an advert watched in an earlier opening would count for this claim
        // too.
        hasWatchedAd = false;
        sessionEpoch = Engine.Scope.Session.Epoch;
        Events.On(Constant.Notification.EventId_BuyVIPCardSuccess, ShowOwnedCards);

        var away = Offline.Away.Span;
        // TotalHours keeps whole days in the hours, so 26 hours and 5 minutes read 26 and 5. The
        // span is not capped, though the earnings are, hence the limit in the next text.
        info.SetText("ImgTimeBg/TextTime", $"离线时长: {(long)away.TotalHours}小时{away.Minutes}分钟");
        info.SetText("TextMaxTime", $"(离线奖励最多累计{ParamDao.Instance.OfflineMaxHours}小时)");
        ShowLine(0, TimeAway.BaseShares);
        foreach (var (index, card) in TimeAway.CardShares.Index()) ShowLine(index + 1, card.Shares);
        info.SetText("NodeAddition/ImageCard4/ImgTitle/Text", Tool.IsReviewAreaId ? "超级卡" : "终身卡");
        ShowOwnedCards();
    }

    // At a log-out the link is gone already, and a request would only start a reconnect.
    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (!isShutdown && sessionEpoch == Engine.Scope.Session.Epoch) Offline.RequestSendOfflineProfit(hasWatchedAd);
    }

    void ShowLine(int index, int times)
    {
        var (line, earnings) = (LineOf(index), Offline.mOfflineData);
        var prefix = index == 0 ? "" : "+";
        line.SetText("TextGold", prefix + (new BigNum(earnings.mMoney) * times).Show());
        line.SetText("TextEgg", $"{prefix}{earnings.mEggNum * times}");
        line.SetText("TextFloor", index == 0 ? $"{earnings.mOfflineLevel}" : "+0");
    }

    /// <summary>
    /// Runs on opening and again after a card is bought, so a new card loses its mark while the
    /// form is open.
    /// </summary>
    void ShowOwnedCards()
    {
        var lacking = TimeAway.CardShares.Select(line => !VIPCardDao.Instance.CheckCardStatus(line.Card)).ToList();
        foreach (var (index, isLacking) in lacking.Index()) LineOf(index + 1).SetActive("Lacking", isLacking);
        info.SetActive("BtnVipCard", lacking.Contains(true) && SystemDao.Instance.SystemIsShow(EnumSystemId.VipCardForm));
    }

    Node LineOf(int index) => info.Find($"NodeAddition/ImageCard{index + 1}");

    void OnAdWatched()
    {
        // Has to come before Close, as OnClose reads it for the claim.
        hasWatchedAd = true;
        Close();
    }
}
