/*
 * Draws the stage board from what RankDao holds, not from what an event carries. Opening clears
 * the stored boards, draws the empty state and only then sends the request; the rank event leads
 * back to ShowView, which fills the podium, the list and the player's own place. The same request
 * goes out again when the refresh countdown expires. Everything drawn here must therefore cope
 * with a board that is still null.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The board of the highest stages: three on a podium, the rest in a list, and the player's own place.</summary>
public sealed class RankForm : UIBaseForm
{
    const int PodiumPlaces = 3;

    readonly Node content;
    readonly RankPodiumItem[] podium;
    readonly ItemList<RankPlayerData> rows;
    readonly PlayerLabel own;
    readonly Button worship;
    readonly Countdown refresh;

    public RankForm(Node node)
    {
        content = node.Find("Content");
        podium = [.. Enumerable.Range(1, PodiumPlaces).Select(rank => new RankPodiumItem(content.Find($"Panel{rank}/PanelHad")))];
        rows = new(content.Find("Scroll View"), row => new RankFormItem(row));
        own = new(content.Find("PanelMy"));
        worship = content.Find<Button>("Panel1/PanelHad/BtnWorship");
        refresh = new(content.Find<Text>("PanelTime/TextRefreshTime"), new(CountdownStyle.Seconds, null, "刷新时间: {0}")) { Expired = Ask };
    }

    static RankDao Ranks => RankDao.Instance;

    static RankData? Board => Ranks.GetRankDataByType(RankData.Stages);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        content.OnClick("Panel1/PanelHad/BtnWorship", () => Ranks.RequestToWorship(RankData.Stages));
        CloseOnClick("Content/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_RankEvent, RequestRank, ShowView);
        Events.On(EventId_RankEvent, RankDao.Worshipped, () =>
        {
            // Marks the stored board too, so that a later ShowView, which sets the button from
            // mIsWorship, does not enable it again.
            Board?.mIsWorship = 1;
            worship.Disable();
        });

        // An answer may have come after the last closing.
        Ranks.ToClearRankData(RankDao.AllTypes);
        rows.ShowFromTop([]);
        ShowView();
        Ask();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        Ranks.ToClearRankData(RankDao.AllTypes);
    }

    static void Ask() => Ranks.RequestRankData(RankData.Stages);

    void ShowView()
    {
        // Without a board a blank one stands in, with no rows and rank 0, which reads as unranked.
        // The checks on Board itself still tell waiting from an empty answer.
        var board = Board ?? new();
        for (var rank = 1; rank <= PodiumPlaces; rank++) ShowPodium(rank);
        // Positions 0 to 2 belong to the podium: a list of five leaves two rows, one of three or
        // fewer leaves none.
        rows.Show(board.mPlayerList.Skip(PodiumPlaces));
        worship.SetDisable(board.mIsWorship > 0);

        content.SetActive("PanelTime", Board != null);
        content.SetText("PanelTime/TextEndTime", $"结算时间：{GMTimeUtils.GetFormatTime(board.mEndTime, isMillisecond: true)}");
        refresh.Until(Board?.mRefreshTime);

        own.Show(HeroInfo.Of(UserDao.Instance.UserData));
        foreach (var figure in (string[])["Plate", "TextRank", "TextNum"]) content.SetActive($"PanelMy/{figure}", Board != null);
        content.SetText("PanelMy/TextRank", board.mMyRrankData.mRank < 1 ? RankPlace.Unranked : $"{board.mMyRrankData.mRank}");
        content.SetText("PanelMy/TextNum", $"{board.mMyRrankData.mNum}");
    }

    void ShowPodium(int rank)
    {
        var (entry, panel) = (Ranks.GetRankPlayerDataByRank(RankData.Stages, rank), podium[rank - 1]);
        // The note for a vacant place needs a board; before the answer, both it and the panel stay
        // hidden.
        content.SetActive($"Panel{rank}/TextNone", entry is null && Board != null);
        panel.Node.Active = entry != null;
        if (entry != null) panel.SetData(entry);
    }
}
