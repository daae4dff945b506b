/*
 * Lists the guilds held by UnionListDao and offers reordering, a search by id and the way to found
 * a new one. A tap on a row or a search asks the store for details; the reply raises
 * EventId_OtherUnionData, and only then does GetOtherUnionData open the details form.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The guilds that a player without one can join. Whoever opens it asks for the list.</summary>
public sealed class UnionForm(Node root) : UIBaseForm
{
    readonly ItemList<AllUnionData> guilds = new(root.Find("UnionList"), row => new UnionItem(row));
    readonly InputField search = root.Find<InputField>("FindUnionId");

    /// <summary>Whether the next reorder puts the restricted guilds first.</summary>
    bool IsChangeStatus;

    static UnionListDao Store => UnionListDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        Node.OnClick("AllInBtn", AllInUnion);
        Node.OnClick("BuildBtn", () => UiManager.Instance.ShowForm(UIFormId.BulidUnionForm));
        Node.OnClick("FindBtn", FindUnionIdBtn);
        search.Submitted += _ => FindUnionIdBtn();
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        search.Value = "";
        guilds.ShowFromTop(Store.mAllUnionList);
        Events.On(EventId_UnionData, guilds.Refresh);
        // Reads the store's list anew on each event, because a new page replaces the list object.
        Events.On(EventId_AllUnionData, () => guilds.Show(Store.mAllUnionList));
        Events.On<long>(EventId_OtherUnionData, GetOtherUnionData);
        Events.OnAdmitted(UIFormId.UnionForm);
    }

    static void GetOtherUnionData(long id)
    {
        if (Store.GetUnionData(id) != null) UiManager.Instance.ShowForm(UIFormId.UnionInfoShowForm, id);
    }

    void AllInUnion()
    {
        // The first tap puts the free guilds ahead, the second the restricted ones, and so on in
        // turn.
        Store.PutFirst(IsChangeStatus ? UnionData.Restricted : UnionData.Free);
        IsChangeStatus = !IsChangeStatus;
        guilds.ShowFromTop(Store.mAllUnionList);
    }

    void FindUnionIdBtn()
    {
        // All is true for an empty text, so that case needs its own test. Too many digits for a
        // long make TryParse fail and end in the tip for an unknown id.
        if (search.Value == "" || !search.Value.All(char.IsAsciiDigit)) UiManager.Instance.ShowTips("只能输入数字");
        else if (long.TryParse(search.Value, out var id) && Store.GetUnionData(id) != null) Store.SendOtherUnionListData(id);
        else UiManager.Instance.ShowTips("公会id不存在");
    }
}
