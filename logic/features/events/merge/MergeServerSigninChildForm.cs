/*
 * Lists the days held by MergeServerSigninDao, asking for them at each opening and drawing again
 * at each EventId_MergeServer, be it a new record or a claim.
 */
namespace Tavoro.Hotfix;

/// <summary>The sign-in of the merge celebration.</summary>
public sealed class MergeServerSigninChildForm(Node node)
    : ChildForm(node, EnumSystemId.MergeServerSignin, (int)EnumSystemId.MergeServerSignin)
{
    readonly ItemList<WelfareSevenDaySignItemData> days =
        new(node.Find("SigninList"), row => new WelfareSevenDaySignItem(row, isMergeServer: true));

    public override void OpenForm()
    {
        base.OpenForm();
        MergeServerSigninDao.Instance.ReqInfo();
        UpdateInfo();
    }

    protected override void AddEvent() => Events.On(Constant.Notification.EventId_MergeServer, UpdateInfo);

    /// <summary>
    /// Until the first answer there is no record, and the list is empty.
    /// </summary>
    void UpdateInfo() => days.Show(MergeServerSigninDao.Instance.SigninData?.mWelfareSevenDaySignItemDataList ?? []);
}
