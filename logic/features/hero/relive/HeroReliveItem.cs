using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The row of the hero panel that leads to a relive, once the hero is strong enough.</summary>
public sealed class HeroReliveItem : ItemRender
{
    readonly Button button;

    public HeroReliveItem(Node node) : base(node) => button = node.OnClick("ReliveNode/Button", OnRelive);

    /// <summary>Whether the hero's level allows a relive.</summary>
    public static bool CanRelive => UserDao.Instance.UserData.mRoleLevel >= ParamDao.Instance.HeroReliveLevel;

    public void Refresh()
    {
        button.SetDisable(!CanRelive);
        Node.SetText("Condition", CanRelive ? "" : $"英雄{ParamDao.Instance.HeroReliveLevel}级开启");
    }

    protected override void OnEnable()
    {
        Events.On(EventId_User, HeroUpgrade, Refresh);
        Refresh();
    }

    static void OnRelive() => UiManager.Instance.ShowForm(UIFormId.HeroReliveForm, BattleDao.Instance.GetHeroReliveData());
}
