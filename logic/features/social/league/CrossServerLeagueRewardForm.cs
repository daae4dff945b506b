/*
 * Lists the brackets of rewards from the table that the leader's stage selects. OnOpen draws at
 * once if a ranking is held; otherwise it asks for one, and the event that follows runs
 * ShowBrackets again.
 */
namespace Tavoro.Hotfix;

/// <summary>What each range of places brings at the season's end.</summary>
public sealed class CrossServerLeagueRewardForm(Node node) : UIBaseForm
{
    readonly ItemGroup<GMCrossServerLeagueInfo> rows = new(
        node.Find("Main/CrossServerLeagueReward/Rewards/Viewport/Content/CrossServerLeagueRewardRankItem"),
        row => new CrossServerLeagueRewardRankItem(row));

    static CrossServerLeagueDao League => CrossServerLeagueDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CrossServerLeagueBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_CrossServerLeague, Constant.Notification.CrossServerLeagueRank, ShowBrackets);
        ShowBrackets();
        if (!League.IsRankingKnown) League.ReqRank();
    }

    /// <summary>
    /// Without a ranking GetMaxLevel falls back on the player's own stage, which may select another
    /// table, so the list stays empty until then.
    /// </summary>
    void ShowBrackets() => rows.Show(League.IsRankingKnown ? League.GetBrackets(League.GetMaxLevel) : []);
}
