/*
 * Shows the tower around the player's floor and starts the fight there. Opening draws what the
 * store already holds and asks the server for fresh info, whose arrival redraws the page. A
 * challenge only sends a request; the fight's form opens when the start event comes back. Stamina
 * is read from the article store, so article changes redraw just the button and the count.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The tower's page: the floors around the present one, what each grade brings there, and the way into the fight.</summary>
public sealed class DragonTowerForm(Node root) : UIBaseForm
{
    const float StartGuardSeconds = 5;
    const string TooFast = "点击过快请稍后";

    readonly DragonTowerLevelItem[] levelItems =
        [.. root.Find("Main/Tower/TowerRoot").Children.Select(row => new DragonTowerLevelItem(row))];
    readonly DragonTowerScoreItem[] scoreItems = [.. root.Find("Main/Tower/Info").Children.Select(card => new DragonTowerScoreItem(card))];
    readonly Node waiting = WaitingRing.PlaceIn(root.Find("Main/Tower/TowerRoot"));
    readonly Button btnChallenge = root.Find<Button>("Main/Tower/ChallengeRoot/Challenge");
    readonly Text txtCount = root.Find<Text>("Main/Tower/ChallengeRoot/Count");
    /// <summary>
    /// Holds back a second start request after the first; EnterFight opens it again once the start
    /// has been answered.
    /// </summary>
    readonly RequestGate startGate = new(StartGuardSeconds);

    static DragonTowerDao Tower => DragonTowerDao.Instance;

    static int Stamina => (int)ArticleDao.Instance.GetArticleCount(ArticleType.DragonTowerPower);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        btnChallenge.Node.OnClick("", OnClickChallenge);
        Node.OnClick("Main/Tower/ChallengeRoot/Add", OnClickAdd);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_DragonTower, DragonTowerInfo, UpdateInfo);
        Events.On(EventId_DragonTower, DragonTowerEnd, Tower.ReqInfo);
        Events.On(EventId_DragonTower, DragonTowerStart, EnterFight);
        Events.On(EventId_Article, ArticleEditor, UpdatePower);
        Tower.ReqInfo();
        UpdateInfo();
    }

    static void OnClickAdd()
    {
        var isSoldOut = Tower.GetBuyPowerCost(showTips: false) < 1 && AdDao.Instance.GetLeftCount(DragonTowerDao.AdPlace) < 1;
        // Until a purchase is answered, the stored count and the price worked out from it are
        // still the old ones, so the shop stays shut.
        if (Tower.IsBuying) UiManager.Instance.ShowTips(TooFast);
        else if (isSoldOut) UiManager.Instance.ShowTips(DragonTowerDao.SoldOutTip);
        else UiManager.Instance.ShowForm(UIFormId.DragonTowerBuy);
    }

    void UpdateInfo()
    {
        waiting.Active = !Tower.IsKnown;

        // The present floor stands in the middle, but the column ends at floor 1 and at the one above the top.
        var aboveTop = ParamDao.Instance.DragonTowerMaxLevel + 1;
        // With five rows and a top of 100, floor 1 gives 3, raised to 5, so the rows read 5 to 1;
        // floor 50 gives 52 to 48. Clamp throws if there are more rows than aboveTop.
        var highest = Math.Clamp(Tower.CurrLevel + (levelItems.Length - 1) / 2, levelItems.Length, aboveTop);
        foreach (var (place, item) in levelItems.Index()) item.SetData(highest - place);

        // Before the floor is known this looks up floor 0, which still yields a row: the times are
        // drawn, but the rewards stay empty.
        var row = Tower.GetConfig();
        int[] times = [row.SScoreTime, row.AScoreTime, row.BScoreTime];
        string[] rewards = [row.SReward, row.AReward, row.BReward];
        foreach (var (score, item) in scoreItems.Index())
            item.SetData(new(score, times[score], Tower.IsKnown ? Tool.GetRewards(rewards[score]) : []));
        UpdatePower();
    }

    // Grey, but it still says why.
    void UpdatePower()
    {
        btnChallenge.Node.Grey = Stamina <= 0 || Tower.IsMax;
        txtCount.Value = $"挑战次数：{Stamina}/{ParamDao.Instance.DragonTowerChallengeCount}";
    }

    void OnClickChallenge()
    {
        // The first obstacle that applies is the one shown. An unknown floor comes before the
        // others, as IsMax means nothing until the info has arrived.
        var obstacle = !startGate.IsOpen || !Tower.IsKnown ? TooFast
            : Stamina <= 0 ? "挑战次数不足"
            : Tower.IsMax ? "您已完美通关塔顶,敬请期待玩法拓展"
            : null;
        if (obstacle != null) UiManager.Instance.ShowTips(obstacle);
        else if (startGate.TryPass())
        {
            Tower.ReqStart();
            StayUntilAnswered(Constant.SocketKey.Command_DragonTowerStart);
        }
    }

    void EnterFight()
    {
        startGate.Open();
        UiManager.Instance.SkipForm(UIFormId.DragonTowerBattle, UIFormId.DragonTower);
    }
}
