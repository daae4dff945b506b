/*
 * Shows one chapter at a time, the one numbered mShowId, and redraws it from the store's data.
 * Opening sends a request and draws at once from what the store already holds; the answer comes
 * back as a notification that runs UpdateData again. The arrows change mShowId through TurnTo. A
 * tap on the box sends a claim or previews its contents, and a row's request to go somewhere
 * arrives as a notification carrying the task's id.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>One chapter of milestones with its box, and arrows that turn to the others that are open.</summary>
public sealed class MilepostForm(Node root) : UIBaseForm
{
    const string Content = "ContentNode/ContentNode", Atlas = "Activity_Milepost";
    const int BoxEffect = 10901;
    const float SecondsPerTurnOfLight = 10;

    /// <summary>A turn of the page takes so long, and the chapter changes so far into it.</summary>
    const float TurnSeconds = 1.1f, ChangeSeconds = 0.5f;

    readonly Node title = root.Find("ContentNode/TitleNode"), content = root.Find(Content);
    readonly Node idleBox = root.Find($"{Content}/BoxNode/Image_BoxIdle");
    readonly Animator pageTurn = root.Find("ContentNode/TitleNode").Add(new Animator { Repertoire = "chapter" });
    readonly ChapterStory story = new(root.Find($"{Content}/Image_TipBg"), root.Find("Button_CloseInfo"));
    readonly TaskRows rows = new(root.Find($"{Content}/Scroll View"), "MilepostTaskItem", row => new MilepostTaskItemForm(row));
    /// <summary>
    /// 0 means that no chapter is chosen yet. UpdateData then takes the store's current one, while
    /// later updates keep the chapter that the player has turned to.
    /// </summary>
    int mShowId;
    /// <summary>
    /// Serves only as a lock: it runs for the length of a turn and does nothing at its end.
    /// </summary>
    Job? turning;

    static MilepostDao Store => MilepostDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Buttton_Close");
        content.OnClick("Left/Buttont_Left", () => TurnTo(mShowId - 1));
        content.OnClick("Right/Buttont_Right", () => TurnTo(mShowId + 1));
        content.OnClick("BoxNode/Image_BoxIdle", OnClickBox);
        content.OnClick("BoxNode/Button_Box", OnClickBox);
        UiManager.Instance.AddLight(content.Find("BoxNode/Button_Box/Rays"), direction: true, SecondsPerTurnOfLight);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Store.SendData(MilepostDao.AskForChapter);
        Events.On(EventId_MilepostAllData, UpdateData);
        Events.On(EventId_MilepostBoxData, () => FxDao.Instance.Play(idleBox, BoxEffect));
        Events.On<int>(EventId_MilepostGoForm, GoToTask);

        // Each opening starts from the current chapter again, not from the one last looked at.
        mShowId = 0;
        pageTurn.Stop();
        story.HideInfo();
        ChangeViewData();
    }

    void UpdateData()
    {
        if (mShowId == 0) mShowId = Store.GetCurrUnLockLevel();
        var chapter = Store.GetShowData(mShowId);
        // Without a chapter the arrows and the box are hidden too, as they lie under the content
        // node.
        title.Active = content.Active = chapter != null;
        if (chapter is null) return;

        title.SetText("Image_TitleNameBg/Text_TitleName", chapter.mName);
        title.SetImage("Image_TitleBg", $"{Atlas}/lcb_bg{chapter.mId}");
        title.SetImage("Image_TitleBg/Image_Icon", $"{Atlas}/lcb_tub{chapter.mId}");
        story.Show(chapter.mContent);
        rows.Show(chapter.mTaskList);
        ShowBox(chapter.mMilepostBoxData);
        UpdateButtonData();
    }

    void ShowBox(MilepostBoxData box)
    {
        // Exactly one of the two box nodes is visible: the button with its rays while the box can
        // be claimed, the idle picture otherwise. Both lead to OnClickBox.
        idleBox.Active = box.State != ClaimState.Claimable;
        content.SetActive("BoxNode/Button_Box", !idleBox.Active);
        UIUtils.ReplaceImageInAtlas(idleBox, $"{Atlas}/lcb_baoxiang{(box.mIsReward ? 2 : 1)}");

        var fill = Store.GetMileposLevelSlider(mShowId);
        content.Find<Image>("BoxNode/Image_SliderBg/Image_Slider").Fill = fill;
        // Rounded down, so that a fill of 0.996 reads 99% and not 100% before the bar is full.
        content.SetText("BoxNode/Image_SliderBg/Text_Slider", $"{MathF.Floor(fill * 100)}%");
    }

    void UpdateButtonData()
    {
        ShowArrow("Left/Buttont_Left", left: true);
        ShowArrow("Right/Buttont_Right", left: false);
        content.SetActive("Right/Image_NotAllow", Store.GetLockStatus(mShowId));
        content.SetText("Right/Image_NotAllow/Text_LockTip1", Store.GetCurrLevelTask(MilepostDao.StageCondition));
        content.SetText("Right/Image_NotAllow/Text_LockTip2", Store.GetCurrLevelTask(MilepostDao.TaskCondition));
    }

    void ShowArrow(string path, bool left)
    {
        content.SetActive(path, Store.GetButtonStatus(left, mShowId));
        content.SetActive($"{path}/Image_Red", Store.GetButtonRed(left, mShowId));
    }

    // The old chapter stays until the picture is gone, so that its box and buttons are its own.
    void TurnTo(int chapter)
    {
        // A tap during a turn is dropped. Before the change it would count from the old chapter,
        // and after it a second animation would cut into the first.
        if (turning is { IsRunning: true }) return;

        turning = Timers.After(Scope, TurnSeconds, null);
        pageTurn.Play("start");
        Timers.After(Scope, ChangeSeconds, () =>
        {
            // Looked up only now, after the delay. If the store has nothing for that number, the
            // same chapter is drawn again.
            if (Store.GetShowData(chapter) != null) mShowId = chapter;
            ChangeViewData();
        });
    }

    /// <summary>
    /// For opening and turning only. The data notification calls UpdateData directly, so a refresh
    /// doesn't ask the list to jump to its top.
    /// </summary>
    void ChangeViewData()
    {
        UpdateData();
        rows.ScrollToTop();
    }

    void OnClickBox()
    {
        if (Store.GetShowData(mShowId)?.mMilepostBoxData is not { } box) return;

        if (box.State == ClaimState.Claimable) Store.SendData(MilepostDao.ClaimBox, box.mId);
        else UiManager.Instance.ShowRewardGoodsForm(Tool.GetRewards(box.mReward));
    }

    void GoToTask(int id)
    {
        if (Store.GetTaskInfo(mShowId, id) is not { } task) return;

        var form = (UIFormId)task.mCorrespondingView;
        // The hero form takes the view's own number as its page, other forms the subpage. With
        // subpage 3, the hero form gets its own number and 3, another form gets 3 and 3.
        var page = form == UIFormId.HeroForm ? task.mCorrespondingView : task.mCorrespondingSubpage;
        UiManager.Instance.OnGotoForm(form, (EnumSystemId)page, task.mCorrespondingSubpage);
    }
}
