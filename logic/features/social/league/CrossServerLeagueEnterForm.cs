/*
 * Shows the season's times and bonus to a player who has not joined, and leads on to the relive
 * that joins. ShowSeason runs on opening and again with each season message; any status but NoJoin
 * closes the form, so the rest of that method can count on NoJoin. Nothing is joined here:
 * OnClickEnter only makes a preview and hands it to HeroReliveForm.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The rules of the season, and the way to the relive that joins it. It stays open only for a player who may.</summary>
public sealed class CrossServerLeagueEnterForm(Node node) : UIBaseForm
{
    const UIFormId Self = UIFormId.CrossServerLeagueEnterForm;

    readonly Node content = node.Find("Main/CrossServerLeagueEnter");

    static CrossServerLeagueDao League => CrossServerLeagueDao.Instance;

    static UiManager UI => UiManager.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CrossServerLeagueBg/Bg/Close");
        content.OnClick("Content/Bg/Bg/Reward", () => UI.SkipForm(UIFormId.CrossServerLeagueRewardForm, Self));
        content.OnClick("Enter", OnClickEnter);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_CrossServerLeague, CrossServerLeagueInfo, ShowSeason);
        ShowSeason();
    }

    static void OnClickEnter()
    {
        if (UserDao.Instance.UserData.mRoleLevel < ParamDao.Instance.HeroReliveLevel)
        {
            UI.ShowTips("英雄500级后开放");
            return;
        }

        // The flag is raised just for this call, so that the preview is made for the relive that
        // enters the league. Left set, it would mark the next relive as the entering one too, even
        // if the player turns back.
        League.IsEnter = true;
        var preview = BattleDao.Instance.GetHeroReliveData();
        League.IsEnter = false;
        UI.SkipForm(new(UIFormId.HeroReliveForm, data: preview), new Link(Self));
    }

    // A midnight may end the season and begin the next.
    void ShowSeason()
    {
        if (League.Status != EnumCrossServerLeagueStatus.NoJoin)
        {
            // A player who has joined is passed on to the season's own form. Unknown is treated
            // like NoStart: the tip says that the event is not open.
            if (League.Status == EnumCrossServerLeagueStatus.Join) UI.ShowForm(UIFormId.CrossServerLeagueInfoForm);
            else UI.ShowTips("活动暂未开放");
            CloseQuietly();
            return;
        }

        // The prizes go by the leader's stage.
        League.ReqRank();
        // A time of 0 comes back from the dao as an empty text, so a single unset time blanks both
        // lines instead of leaving half a range.
        var hasTimes = League is { ReadyTime: not "", StartTime: not "", EndTime: not "" };
        content.SetText("Titile/ReadyTime", hasTimes ? $"报名时间：{League.ReadyTime}——{League.StartTime}" : "");
        content.SetText("Titile/StartTime", hasTimes ? $"比赛时间：{League.StartTime}——{League.EndTime}" : "");
        content.SetText("Content/Pro/Pro", League.BonusText is [_, ..] bonus ? $"赛季buff：\n{bonus}" : "");
    }
}
