using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The main task and its progress; a tap leads to where it is done, and then claims it. Hidden until there is one.</summary>
sealed class HomeTaskBanner : HomeDisplay
{
    static readonly Color CompleteColor = Color.Rgb(0x0CFF00).Pastel, OpenColor = Color.Rgb(0xE7D72F).Pastel;

    /// <summary>So long the banner stays down for an answer at most.</summary>
    const float AnswerSeconds = 5;

    readonly Node TaskNode;
    readonly Node TaskFinger;
    readonly Text TaskText;
    readonly Animator taskAnimation;
    readonly Button button;

    /// <summary>The task that is drawn as complete, which is not drawn again.</summary>
    int? finishedTaskId;

    int? shownTaskId;

    public HomeTaskBanner(Node node)
    {
        (TaskNode, TaskFinger, TaskText) = (node, node.Find("TaskFinger"), node.Find<Text>("TaskText"));
        taskAnimation = node.Find("Image/armatureName").GetOrAdd<Animator>();
        button = node.OnClick("", Follow);
    }

    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_Home, UpdateTask, RefreshTask);
        TaskNode.Active = false;
        finishedTaskId = null;
        RefreshTask();
    }

    void Follow()
    {
        if (TaskDao.Instance.Record.mTaskItemData is not { } task) return;

        if (task.Progress.mIsComplete)
        {
            TaskDao.Instance.TaskReward();
            button.StayDown(AnswerSeconds);
            return;
        }

        if (task.Place() is (0 or UIFormId.HomeForm, null)) UiManager.Instance.ShowTips("任务尚未完成");
        task.GoThere();
    }

    void RefreshTask()
    {
        if (TaskDao.Instance.Record.mTaskItemData is not { mEventList: [var progress, ..] } task) return;
        if (progress.mIsComplete && task.mId == finishedTaskId) return;
        finishedTaskId = progress.mIsComplete ? task.mId : null;

        // The second tap of a hasty claim would follow the next task.
        if (shownTaskId is { } former && former != task.mId) TaskNode.SwallowTaps(TapGuard.Usual);
        shownTaskId = task.mId;
        button.StayDown(0);

        TaskNode.Active = !GameEntry.GmConfig.IsBanhaoPack;
        TaskText.Value = $"{TaskDao.Instance.TaskInfoById(task.mId).Desc}({progress.mNum}/{progress.mTarget})";
        TaskText.Color = progress.mIsComplete ? CompleteColor : OpenColor;
        TaskNode.Find<Image>("Progress/Fill").Fill = progress.Share;
        TaskFinger.Active = progress.mIsComplete;
        TaskFinger.SetActive("eff_xinshou_shou", !GuideDao.Instance.HaveFinger);
        taskAnimation.Play(progress.mIsComplete ? "jump" : "wait");
    }
}
