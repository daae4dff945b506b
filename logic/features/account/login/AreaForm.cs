/*
 * Lets the player pick a game server from the list that the latest login brought. Opening the
 * form, clicking a group and Refresh all lead to ShowGroup, which remembers the group in mCurType
 * and draws both columns from the same list. Choose does not switch the area itself: it announces
 * the choice by event and closes.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The list of areas: groups on the left, and on the right the areas of one group, each with the player's role there.</summary>
public sealed class AreaForm(Node node) : UIBaseForm
{
    readonly ItemList<AreaGroup> groups = new(node.Find("ContentNode/AreaList"), cell => new AreaItemForm(cell));
    readonly ItemList<AreaInfo> areas = new(node.Find("ContentNode/AreaServiceList"), cell => new AreaServiceItemForm(cell));
    readonly TesterCodes testerCodes = new(node.Find("ContentNode"));
    int mCurType;

    /// <summary>
    /// Read anew at each use, so a later login's list shows up on the next drawing; empty before
    /// the first login.
    /// </summary>
    static List<AreaInfo> AllAreas => LoginDao.Instance.LoginData?.mAreaList ?? [];

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        groups.callback = group => ShowGroup(group.Type);
        areas.callback = Choose;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        GMNotification.Push(this, EventId_PlumetaEvent, Plumeta_ServerChooseStart);
        testerCodes.Lock();
        ShowGroup(0);
    }

    /// <summary>Draws the list anew, after a login has brought a newer one.</summary>
    public void Refresh() => ShowGroup(mCurType);

    void ShowGroup(int type)
    {
        mCurType = type;
        // Groups are derived from the areas: types 1, 1 and 2 give two groups, each named by its
        // first area. Since IsShown is part of the entry, a change of group has to rebuild this
        // column too.
        groups.Show(AllAreas.DistinctBy(area => area.mType).Select(area => new AreaGroup(area.mType, area.mTypeName, area.mType == type)));
        areas.ShowFromTop(AllAreas.Where(area => area.mType == type));
    }

    void Choose(AreaInfo area)
    {
        // Picking the current area again only closes the form. With no current area, any pick with
        // an id counts as a change.
        if (area.Id != LoginDao.Instance.Area?.Id)
        {
            var properties = new Dictionary<string, object> { ["serverId"] = area.Id };
            GMNotification.Push(this, EventId_PlumetaEvent, Plumeta_ServerChooseEnd, properties);
            GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ChooseArea, area.Id));
        }
        Close();
    }

    sealed record AreaGroup(int Type, string? Name, bool IsShown);

    sealed class AreaItemForm(Node node) : ItemRender<AreaGroup>(node)
    {
        public override void Update()
        {
            Node.SetText("NameText", Data.Name ?? "");
            Node.SetActive("SelectImg", Data.IsShown);
        }
    }

    sealed class AreaServiceItemForm(Node node) : ItemRender<AreaInfo>(node)
    {
        public override void Update()
        {
            // No role name means no head lookup. The name below depends on the row found here, so
            // an icon id that the table lacks leaves the name empty as well.
            var head = Data.mRoleName.IsNullOrEmpty() ? null : HotfixGameEntry.DataTable.Find<GMPlayerHeadInfo>(Data.mIconID);
            Node.SetText("NameText", Data.mName ?? "");
            Node.SetActive("ImgNew", Data.mNew);
            Node.SetImage("IconImg", Data.StateIcon);
            Node.SetText("TextPlayerName", head is null ? "" : RichText.Escape(Data.mRoleName));
            Node.SetImage("ImgHead", head?.Icon);
        }
    }
}
