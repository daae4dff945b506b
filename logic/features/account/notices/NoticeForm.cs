/*
 * Shows a row for each announcement that NoticeDao holds, even when there are none and only a tip
 * appears. Read marks arrive later: an unfolding row asks the dao, the server's answer marks the
 * notice, and the NoticeRead event brings the rows up to date.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The announcements, as rows that unfold.</summary>
public sealed class NoticeForm(Node node) : UIBaseForm
{
    readonly ItemGroup<GameNoticeItemData> items =
        new(node.Find("Main/Notice/NoticeList/Viewport/Content/NoticeItem"), row => new NoticeItem(row));

    static NoticeDao Notices => NoticeDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        CloseOnClick("Main/Notice/BtnYellowMain");
        Node.OnToggle("Main/Notice/ShowTips", Notices.SetShow);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (!Notices.HasNotice) UiManager.Instance.ShowTips(NoticeDao.NoNoticeTip);

        items.Show(Notices.Notices);
        Node.Find<Toggle>("Main/Notice/ShowTips").SetQuietly(Notices.NotShow);
        // The dao sets mIsRead before it pushes this, so redrawing the dots is enough.
        Events.On(EventId_Notice, NoticeRead, () =>
        {
            foreach (var row in items.Items.Cast<NoticeItem>()) row.UpdateRedDot();
        });
    }
}
