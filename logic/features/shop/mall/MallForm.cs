using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The mall: a tab for each row of MallInfo. A link names the mall type to show, and as its data the goods to point at.</summary>
public sealed class MallForm(Node root) : UIBaseForm
{
    const int HelpId = 15;
    const float QuietSeconds = 1;

    readonly Nav mNva = new(root.Find("ContentNode/ImgDown/BottomNav")) { buttonCount = MallInfos.Count };
    readonly Text mTextDiamond = root.Find<Text>("ContentNode/ImgTop/Diamond/Num");
    readonly Text mMallDesc = root.Find<Text>("ContentNode/ImgTop/ImgDesc/TextDesc");
    readonly Node mLoadingNode = root.Find("ContentNode/MidNode/LoadingNode"), mImgNode = root.Find("ContentNode/ImgTop/ImgTime");
    readonly Help help = new(root.Find("ContentNode/ImgTop/BtnHelp"), HelpId);
    readonly MallDiamondForm mDiamondForm = new(root.Find("ContentNode/MidNode/Node1"));
    readonly MallGiftForm mGIftForm = new(root.Find("ContentNode/MidNode/Node2"));
    readonly MallBoxForm mBoxForm = new(root.Find("ContentNode/MidNode/Node3"));

    readonly Node hosts = root.Find("ContentNode/Hosts"), mMidNode = root.Find("ContentNode/MidNode");

    int mCurType, mLastType = MallInfos[0].Type, focusId;

    /// <summary>The side from which the page that is awaited will come; 0 for the first of an opening.</summary>
    int turn;

    DateTime shownDay;

    static IReadOnlyList<GMMallInfo> MallInfos => HotfixGameEntry.DataTable.All<GMMallInfo>();

    static MallDao Mall => MallDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        WaitingRing.PlaceIn(mLoadingNode, QuietSeconds).Active = true;
        CloseOnClick("ContentNode/ImgTop/BtnClose");
        Node.OnClick("ContentNode/ImgTop/BtnRrefresh", () => Mall.RequestRefreshGiftPrizes(mCurType));
        mNva.SetData(OnClickNav, MallInfos.Select(row => new NavData(TabOf(row.Type), (int)TabOf(row.Type))));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);

        // An answer that came after the last closing is out of date by now.
        Mall.ClearGiftPrizesDatas(0);
        Events.On(EventId_GiftEvent, RequestGiftPrizes, ShowArrivedPage);
        Events.On(EventId_RefreshDiamond, ShowDiamonds);
        Events.On(LoginEventType.Reconnected, () => StartRoutine(FetchBehindAnswers()));
        ShowDiamonds();

        shownDay = GMTimeUtils.CurrentNetTime.Date;
        Timers.Every(Scope, 1, FollowTheDay);

        focusId = Link.DataOf<int>(userData);
        var asked = (int)Link.PageOf(userData, EnumSystemId.Unkown);
        mNva.OnClick(TabOf(Mall.GetMallInfoByType(asked)?.Type ?? mLastType));
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        mLastType = mCurType;
        mCurType = 0;
        if (!isShutdown) Mall.ClearGiftPrizesDatas(0);
    }

    /// <summary>Shows the page of a mall type, and asks for it first if this opening has not seen it.</summary>
    public void OnSelect(int idx)
    {
        if (idx == mCurType) return;

        turn = mCurType == 0 ? 0 : Math.Sign(idx - mCurType);
        mCurType = idx;
        Node.SetText("ContentNode/ImgTop/ImgDesc/Name", Mall.GetMallInfoByType(idx)?.Name ?? "");
        mMallDesc.Value = Mall.GetMallInfoByType(idx)?.Desc ?? "";
        foreach (var node in (Node[])[mDiamondForm.Node, mGIftForm.Node, mBoxForm.Node, mImgNode, help.Node, mLoadingNode])
            node.Active = false;
        foreach (var host in hosts.Children) host.Active = host.Name == $"{idx}";
        if (turn != 0) PageTurn.Slide(hosts, turn);

        if (Mall.GetGiftPrizesDataByType(idx) is { } page) ShowMallView(page);
        else Fetch();
    }

    static EnumSystemId TabOf(int type) => (EnumSystemId)(type + GiftPrizesData.TabOffset);

    void OnClickNav(EnumSystemId page) => OnSelect((int)page - GiftPrizesData.TabOffset);

    void ShowDiamonds() => mTextDiamond.Value = new BigNum(ArticleDao.Instance.Diamond).Show(isCurrency: false);

    void Fetch()
    {
        Mall.RequestGiftPrizes(mCurType);
        mLoadingNode.Active = true;
    }

    // A purchase whose answer was lost is answered again now, and that lowers the limit on the page.
    IEnumerator<Wait> FetchBehindAnswers()
    {
        while (SocketManager.Instance.AwaitsAnswers) yield return Wait.NextFrame;
        Mall.RequestGiftPrizes(mCurType);
    }

    void ShowArrivedPage()
    {
        if (Mall.GetGiftPrizesDataByType(mCurType) is not { } page) return;

        mLoadingNode.Active = false;
        ShowMallView(page);
    }

    void ShowMallView(GiftPrizesData data)
    {
        if (data.mType == GiftPrizesData.BoxPage) mBoxForm.SetData(data);
        else if (data.mType == GiftPrizesData.DiamondPage) mDiamondForm.SetData(data);
        else mGIftForm.SetData(data, focusId);

        if (turn != 0) PageTurn.Slide(mMidNode, turn);
        turn = 0;
        help.Node.Active = data.mType == GiftPrizesData.BoxPage;
        mImgNode.Active = data.mRefreshData.mTime > 0;
        focusId = 0;
    }

    // Limits and the shelf start anew with a day.
    void FollowTheDay()
    {
        if (GMTimeUtils.CurrentNetTime.Date == shownDay) return;

        shownDay = GMTimeUtils.CurrentNetTime.Date;
        Mall.ClearGiftPrizesDatas(0);
        Mall.RequestGiftPrizes(mCurType);
    }
}
