/*
 * Shows the merge celebration as one form with four child pages, of which those with an open
 * activity get a tab. UpdateNav lists the tabs and opens the first page; choosing a tab leads to
 * OnClickNavCallback, which dresses the shared frame with that activity's pictures, texts and
 * time. A changed activity record runs UpdateNav again.
 */
using static Tavoro.Hotfix.EnumSystemId;

namespace Tavoro.Hotfix;

/// <summary>The merge celebration: a tab for each of its activities that is open. Each has the id of its tab's feature.</summary>
public sealed class MergeServerForm(Node root) : ParentForm
{
    const string Atlas = "Activity_MergeServer/HF_";

    readonly Node imgTitle1 = root.Find("CommonBg/Bg/Title"), imgTitle2 = root.Find("CommonBg/Bg/Image/Image");
    readonly Countdown txtTime = new(root.Find<Text>("CommonBg/Bg/Time"), CountdownFormat.DownToOne with { Frame = "倒计时:{0}" });

    /// <summary>
    /// The order here is the order of the tabs, and the first open page is the one shown.
    /// </summary>
    readonly ChildForm[] pages =
    [
        new MergeServerSigninChildForm(root.Find("Main/Signin")),
        new MergeServerRechargeChildForm(root.Find("Main/Continuous"), MergeServerContinuous),
        new MergeServerRechargeChildForm(root.Find("Main/Accruing"), MergeServerAccruing),
        new MergeServerLevelChildForm(root.Find("Main/Level")),
    ];

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        Nav = new(Node.Find("CommonBg/Bg/BottomNav"));
        SetForms(pages);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(ActivityEventType.RefreshActivityStatus, EventFunction);
        UpdateNav();
    }

    /// <summary>
    /// The sign-in takes the default arm. The second name serves both the ribbon and the host:
    /// MergeServerLevel gives xiaoguotu_03, chongceng and host_chongceng.
    /// </summary>
    protected override void OnClickNavCallback(EnumSystemId systemId)
    {
        var (light, ribbon) = systemId switch
        {
            MergeServerContinuous => ("02", "lianchong"),
            MergeServerAccruing => ("01", "leichong"),
            MergeServerLevel => ("03", "chongceng"),
            _ => ("02", "denglu"),
        };
        UIUtils.ReplaceImageInAtlas(imgTitle1, $"{Atlas}xiaoguotu_{light}");
        UIUtils.ReplaceImageInAtlas(imgTitle2, $"{Atlas}{ribbon}");
        Node.Find<Figure>("CommonBg/Bg/Host/Figure").Load($"{Atlas}host_{ribbon}");

        var activity = ActivityDao.Instance.GetActivityData((int)systemId);
        imgTitle2.SetText("Text", activity?.Name ?? "");
        Node.SetText("CommonBg/Bg/Rules", activity?.Context ?? "");
        var end = ActivityDao.Instance.EndOf((int)systemId);
        // An activity without an end shows no countdown.
        txtTime.Node.Active = end != null;
        txtTime.Until(end);
    }

    void EventFunction(int activityId)
    {
        // The event carries the id of whichever activity changed; without this check a foreign one
        // would throw the player back to the first tab.
        if (Array.Exists(pages, page => (int)page.systemId == activityId)) UpdateNav();
    }

    void UpdateNav()
    {
        var open = Array.FindAll(pages, page => ActivityDao.Instance.IsOpen((int)page.systemId));
        Nav!.SetData(open.Select(page => page.navData));
        // With no activity left open there is nothing to show, so the form closes itself.
        if (open is [var first, ..]) ForceOpenFormBySystemId(first.systemId);
        else CloseQuietly();
    }
}
