/*
 * Shows the DAO's rankings on three pages, of which OnClickNav makes one visible. OnOpen draws
 * what is already there and asks for new rankings only if those are stale. Each answer arrives as
 * WorldBossRank and goes to OnRankEventHandle, which sets the count-down anew and redraws the
 * lists. During the sealing that count-down asks again when it expires, and so keeps the cycle
 * going.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.EnumSystemId;

namespace Tavoro.Hotfix;

/// <summary>The rankings of players and guilds, and the rewards by percent. During the sealing they keep themselves fresh.</summary>
public sealed class WorldBossRankForm : UIBaseForm
{
    /// <summary>An unanswered request is repeated after so long.</summary>
    const long RetryMilliseconds = 10 * TimeSpan.MillisecondsPerSecond;

    /// <summary>
    /// Each name is that of the page's node under "Content", which OnClickNav switches by it.
    /// </summary>
    static readonly (EnumSystemId Page, string Name)[] Pages =
        [(WorldBossPlayerRank, "RoleRank"), (WorldBossUnionRank, "UnionRank"), (WorldBossDamageReward, "RewardRank")];

    readonly Node content;
    readonly Nav nav;
    readonly ItemList<GMWorldBossData.UserData> roles;
    readonly ItemList<GMWorldBossData.UnionData?> unions;
    readonly ItemList<GMWorldBossData.RewardRankData> steps;
    readonly RoleRankItem myRoleItem;
    readonly UnionRankItem myUnionItem;
    readonly Countdown refresh;

    public WorldBossRankForm(Node root)
    {
        (content, nav) = (root.Find("Content"), new(root.Find("CommonBg/Bg/BottomNav")));
        roles = new(content.Find("RoleRank/Scroll View"), row => new RoleRankItem(row, isMy: false));
        unions = new(content.Find("UnionRank/Scroll View"), row => new UnionRankItem(row, isMy: false));
        steps = new(content.Find("RewardRank/Scroll View"), row => new RewardRankItem(row));
        (myRoleItem, myUnionItem) = (new(content.Find("RoleRank/My"), isMy: true), new(content.Find("UnionRank/My"), isMy: true));
        // Boss.ReqRank is what the count-down calls at its end; InitTime gives it the moment.
        refresh = new(content.Find<Text>("Top/Node2/RefreshTime"), new(CountdownStyle.Seconds, Ended: null)) { Expired = Boss.ReqRank };
    }

    static WorldBossDao Boss => WorldBossDao.Instance;

    /// <summary>The best share of all players that he belongs to. Whoever has no place on the board belongs to none.</summary>
    static string OwnShare => Boss switch
    {
        { DamagePercent: > 0 and var percent } => $"{Math.Ceiling(percent)}%",
        { Roles: null } => "",
        _ => RankPlace.Unranked,
    };

    /// <summary>
    /// Both sides are in milliseconds. A timestamp of 0, as before the first answer or after a new
    /// best damage, is in the past and so counts as stale.
    /// </summary>
    static bool IsStale => Boss.RankRefreshTimestamp < GMTimeUtils.CurrentTimeMillis();

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        nav.SetData(OnClickNav, Pages.Select(page => new NavData(page.Page)));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_WorldBoss, WorldBossRank, OnRankEventHandle);
        Events.On(EventId_WorldBoss, WorldBossInfo, UpdateList);
        // A change in the sealing moves the rankings at once, without regard to their age; other
        // activities are passed over.
        Events.On<int>(ActivityEventType.RefreshActivityStatus, id =>
        {
            if (id == WorldBossDao.Sealing) Boss.ReqRank();
        });
        if (IsStale) Boss.ReqRank();
        nav.OnClick(Link.PageOf(userData, WorldBossPlayerRank));
        InitTime();
    }

    void OnRankEventHandle()
    {
        InitTime();
        UpdateList();
        // Brings the best damage and the first places up to date as well. Its answer comes as
        // WorldBossInfo, which only redraws the lists, so the two requests do not chase each
        // other.
        Boss.ReqInfo();
    }

    void OnClickNav(EnumSystemId shown)
    {
        foreach (var (page, name) in Pages) content.SetActive(name, page == shown);
        UpdateList();
    }

    /// <summary>
    /// Redraws all three pages, hidden ones included, so a change of page needs no request.
    /// </summary>
    void UpdateList()
    {
        roles.Show(Boss.Roles ?? []);
        unions.Show(Boss.Unions);
        content.SetActive("RoleRank/Empty", roles.IsKnownEmpty);
        content.SetActive("UnionRank/Empty", unions.IsKnownEmpty);
        steps.Show(Boss.PersonalRewards);
        // Until the rankings have come, nothing is known of the player's own place, so both rows
        // stay hidden.
        foreach (var page in (string[])["RoleRank/My", "UnionRank/My"]) content.SetActive(page, Boss.Roles != null);
        // A player without an entry gets an empty one. The guild below may stay null, because its
        // row has a text for that.
        myRoleItem.SetData(Boss.GetMyRoleRank() ?? new());
        myUnionItem.SetData(Boss.GetMyUnionRank());
        content.SetText("RewardRank/Top/Bg1/Text2", OwnShare);
        content.SetText("RewardRank/Top/Bg2/Text2", $"{Boss.SumDamage}");
    }

    // A count-down that is out of sight asks for nothing.
    void InitTime()
    {
        var bossOpen = WorldBossDao.Phase == WorldBossDao.Sealing;
        content.SetActive("Top/Node1", !bossOpen);
        content.SetActive("Top/Node2", bossOpen);
        if (!bossOpen) return;

        // The activity's end is in seconds and the clock in milliseconds. Find must succeed here,
        // since Phase has just said that the sealing is open.
        var finish = ActivityDao.Instance.Find(WorldBossDao.Sealing)!.mFinishTime * TimeSpan.MillisecondsPerSecond;
        content.SetText("Top/Node2/SettlementTime", GMTimeUtils.CurrentTime(finish, showMillis: false));
        var (due, now) = (Boss.RankRefreshTimestamp, GMTimeUtils.CurrentTimeMillis());
        // A stale due time is already past, so the count-down runs to ten seconds from now: with
        // now at 1,000,000 and due at 0, it ends at 1,010,000.
        refresh.Until(IsStale ? now + RetryMilliseconds : due);
        GMDebug.Log($"世界boss-排行榜刷新时间:{due} 世界boss-当前服务器时间:{now} 世界boss-排行刷新间隔毫秒:{due - now}");
    }
}
