/*
 * Joins two sources from UnionListDao: the row of the list, found by id, and the details that came
 * last, which give president and declaration. The join button is redrawn when the guild's data
 * arrives, as an application changes its state; admission is left to OnAdmitted.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The details of a guild of the list, whose id it is told.</summary>
public sealed class UnionInfoShowForm(Node root) : UIBaseForm
{
    readonly Node main = root.Find("UnionBg");
    readonly JoinButton join = new(root.Find("UnionBg/JoinBtn"), applyLabel: "申请加入");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // An id that is not on the page gives an empty guild, and the form still draws.
        var guild = UnionListDao.Instance.GetUnionData(Link.DataOf<long>(userData)) ?? new();
        var details = UnionListDao.Instance.mOtherUnionList;
        main.SetTotem("TotemBg/Icon", guild.mTotem);
        main.SetText("UnionName/Text", guild.mUnionName);
        main.SetText("UnionLevel/Text", $"等级 lv.{guild.mUnionAltarLevel}");
        main.SetText("UnionMan/Text", $"{guild.mUnionManNum}");
        main.SetText("UnionId/Text", $"{guild.mUnionId}");
        main.SetText("President/Text", details?.mPresidentName ?? "");
        main.SetText("Declaration/Text", $"公会宣言:{details?.mUnionDeclaration}");
        join.Show(guild);
        Events.On(EventId_UnionData, () => join.Show(guild));
        Events.OnAdmitted(UIFormId.UnionInfoShowForm);
        // A second listener to the same answer: the one from OnAdmitted shows the tip, this one
        // closes the list.
        Events.On<BackIntValue>(EventId_JoinUnion, LeaveOutdatedList);
    }

    static void LeaveOutdatedList(BackIntValue reply)
    {
        if (reply.mValue != BackIntValue.Agreed) UiManager.Instance.CloseFormIfOpen(UIFormId.UnionForm);
    }
}
