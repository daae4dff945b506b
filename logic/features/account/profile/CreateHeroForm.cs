namespace Tavoro.Hotfix;

/// <summary>Lets the player name the role, or draw a name. It closes when the server has taken one.</summary>
public sealed class CreateHeroForm(Node node) : UIBaseForm
{
    readonly InputField input = node.Find<InputField>("Content/ImgInput/InputField");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Content/BtnRandom", DrawName);
        Node.OnClick("Content/BtnSubmit", Submit);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_HeroRename, Close);
        DrawName();
    }

    /// <summary>Whether a field holds only what a name may; if not, the player is told and the field is emptied.</summary>
    internal static bool CheckName(InputField field)
    {
        if (StringUtils.IsLegalName(field.Value)) return true;

        UiManager.Instance.ShowTips("角色名称只能包含中、英文和数字!");
        field.Value = "";
        return false;
    }

    /// <summary>Any row of the name table but its last.</summary>
    static GMPlayerNameInfo DrawRow()
    {
        var rows = UserDao.Instance.GetGMPlayerNameInfos();
        return rows[Tool.SameProbability(rows.Count - 1)];
    }

    void DrawName() => input.Value = DrawRow().Param1 + DrawRow().Param2;

    void Submit()
    {
        if (input.Value == "") UiManager.Instance.ShowTips("请输入名字");
        else if (CheckName(input))
        {
            UserDao.Instance.HeroRename(input.Value, iconId: 0);
            StayUntilAnswered(Constant.SocketKey.Command_HeroRename);
        }
    }
}
