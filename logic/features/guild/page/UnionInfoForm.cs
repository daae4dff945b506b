/*
 * Shows the player's guild and opens the forms that belong to it. OnOpen requests fresh data,
 * draws what the store already holds and then subscribes, so that each later EventId_UnionData
 * reaches RefreshUnionData. That record also decides whether the page may stay: without a guild,
 * the page and its rooms close. Leaving by choice takes another path, from UnionLeafeTipShow
 * through UnionLeave to the reply in OnLeft. Edited texts are held in the two UnionText fields and
 * sent by the Close button.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the player's own guild, with its chat and the ways to all that a member does.</summary>
public sealed class UnionInfoForm(Node root) : UIBaseForm
{
    const int TabWidth = 180;

    /// <summary>In the order of their tabs.</summary>
    static readonly (EnumSystemId Tab, string Button, UIFormId Form)[] Rooms =
    [
        (EnumSystemId.UnionMembers, "UnionMan", UIFormId.UnionManForm),
        (EnumSystemId.UnionAltar, "UnionAltar", UIFormId.UnionAltarForm),
        (EnumSystemId.UnionBoss, "UnionBoss", UIFormId.UnionBossShowForm),
        (EnumSystemId.UnionShop, "UnionShop", UIFormId.UnionShopForm),
        (EnumSystemId.UnionTask, "UnionTask", UIFormId.UnionTaskForm),
    ];

    readonly Node main = root.Find("UnionBg");
    readonly UnionText announcement = new(root.Find<InputField>("UnionBg/UnionAnnouncement/InputField"));
    readonly UnionText declaration = new(root.Find<InputField>("UnionBg/UnionDeclaration/InputField"));
    readonly UnionChatPanel chat = new(root.Find("UnionBg/PublicInformation"));
    readonly ApplicationDot UnionMamRedDot = new(root.Find("UnionBg/ButtonList/UnionMan"), "UnionManForm");
    readonly Nav BtnNav = new(root.Find("CommonBg/Bg/BottomNav")) { width = TabWidth };

    static UnionDao Store => UnionDao.Instance;

    static UiManager Forms => UiManager.Instance;

    static bool IsPresident => Store.mUnionData.mUnionPos == UnionPosition.President;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        // Handled here and not through CloseOnClick, because the edited texts must be sent before
        // the form closes.
        Node.Find<Button>("CommonBg/Bg/Close").Clicked += SendTextsAndClose;
        main.OnClick("ChangeUnionStatus/TickBtn", ChangeUnionTick);
        main.OnClick("UnionIdLeafe", UnionLeafeTipShow);
        foreach (var room in Rooms) main.OnClick($"ButtonList/{room.Button}", () => Forms.ShowForm(room.Form));
        BtnNav.SetData(OnClickNav, Rooms.Select(room => new NavData(room.Tab, isButton: true)));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Store.UnionAllData();
        UnionTaskDao.Instance.SendAllTaskData();
        UnionTaskDao.Instance.SendUnionTask(UnionTaskData.VisitGuild);
        Store.ReportLevel();

        // Cleared before ShowGuild, because UnionText takes a value that differs from the last one
        // shown for an edit and keeps it; an old draft would otherwise hide the guild's text.
        announcement.Clear();
        declaration.Clear();
        ShowGuild();
        UnionMamRedDot.Refresh();
        chat.Open(Events);
        Events.On(EventId_UnionData, RefreshUnionData);
        Events.On<BackIntValue>(EventId_ChangeUnionStatus, reply => ChangeTickImg(reply.mStatus));
        Events.On<BackIntValue>(EventId_LeaveUnion, OnLeft);
        Events.On(EventId_UnionApplicationData, UnionMamRedDot.Refresh);

        // Its overview may have been left before the answer, and the challenge is spent.
        Events.On<BackIntValue>(EventId_UnionChallenge, UnionBossForm.Enter);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        UnionMamRedDot.Remove();
    }

    /// <summary>
    /// First throws when nothing matches, so a tab must have its entry in Rooms; the tabs handed to
    /// BtnNav are built from that same table.
    /// </summary>
    static void OnClickNav(EnumSystemId tab) => Forms.ShowForm(Rooms.First(room => room.Tab == tab).Form);

    /// <summary>
    /// Free asks for Restricted, and any other value asks for Free. Nothing is redrawn here: the
    /// tick follows the server's reply through ChangeTickImg, or the next ShowGuild.
    /// </summary>
    static void ChangeUnionTick() =>
        Store.ChangeUnionStatus(Store.mUnionData.mStatus == UnionData.Free ? UnionData.Restricted : UnionData.Free);

    /// <summary>
    /// A president with other members gets no question here, since UnionLeave then opens the
    /// transfer form, which asks its own.
    /// </summary>
    static void UnionLeafeTipShow()
    {
        if (!IsPresident) Forms.ShowTipsForm(null, "退出公会会导致贡献值清空！\n 确定离开公会？", UnionLeave);
        else if (Store.GetUnionManNum() <= 1) Forms.ShowTipsForm(null, "目前公会只剩一人，点击确定即解散公会", UnionLeave);
        else UnionLeave();
    }

    static void UnionLeave()
    {
        // Tested again because the record may have changed while the question was open. If a lone
        // president's guild has grown from 1 to 2 members by then, the transfer form opens and the
        // guild is not left.
        if (IsPresident && Store.GetUnionManNum() > 1)
        {
            Store.UnionAllData();
            Forms.ShowForm(UIFormId.UnionTransferForm);
        }
        else Store.LeaveUnion();
    }

    void OnLeft(BackIntValue reply)
    {
        // Any other answer leaves the page and its subscriptions as they are.
        if (reply.mValue != BackIntValue.Agreed) return;

        // The record without a guild follows, and tells of no expulsion.
        Events.Clear();
        UnionListDao.Instance.SendUnionListData();
        Forms.ShowForm(UIFormId.UnionForm);
        CloseRooms();
        CloseBehind(UIFormId.UnionForm);
    }

    void RefreshUnionData()
    {
        if (Store.IsInUnion) ShowGuild();
        else
        {
            Forms.ShowTips("你已被踢出公会！");
            CloseRooms();
            CloseQuietly();
        }
    }

    /// <summary>
    /// Closes what makes no sense without a guild: the forms in Rooms, and two more that have no
    /// tab there. A new form that needs a guild and is not in Rooms has to be added here.
    /// </summary>
    static void CloseRooms()
    {
        foreach (var room in Rooms) Forms.CloseFormIfOpen(room.Form);
        Forms.CloseFormIfOpen(UIFormId.UnionBossForm);
        Forms.CloseFormIfOpen(UIFormId.UnionTransferForm);
    }

    void ShowGuild()
    {
        var guild = Store.mUnionData;
        main.SetTotem("Totem/Icon", guild.mTotem);
        main.SetText("UnionName/Text", Store.GetUnionName());
        main.SetText("UnionLevel/Text", $"{Store.GetUnionLevel()}");
        main.SetText("UnionManNum/Text", $"{guild.mUnionManNum}/{HotfixGameEntry.DataTable.MostMembers(Store.GetUnionLevel())}");
        main.SetText("UnionId/Text", $"{guild.mUnionId}");
        // An officer's unsent edit survives this call, so a record that arrives during typing does
        // not overwrite it. For other members the field is locked, which counts as no edit, and
        // the text is replaced.
        announcement.Show(guild.mAnnouncement, guild.mUnionPos.IsOfficer);
        declaration.Show(guild.mUnionDeclaration, guild.mUnionPos.IsOfficer);
        main.SetActive("ChangeUnionStatus", IsPresident);
        main.SetText("UnionIdLeafe/Text", IsPresident ? "转让公会" : "离开公会");
        ChangeTickImg(guild.mStatus);
    }

    void ChangeTickImg(int joinMode) => main.SetActive("ChangeUnionStatus/TickBtn/Image", joinMode == UnionData.Free);

    void SendTextsAndClose()
    {
        // Null means no edit and sends nothing in either case. The patterns differ for a text that
        // was emptied: [_, ..] needs at least one character, so an empty announcement is not sent,
        // while an empty declaration is.
        if (announcement.Edited is [_, ..] announced) Store.ChangeUnionAnnouncement(announced);
        if (declaration.Edited is { } declared) Store.ChangeUnionDeclaration(declared);
        Close();
    }
}
