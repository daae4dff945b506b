using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The gift for the first recharge, and its steps, which the highest map level completes.</summary>
public sealed class FirstRechargeDao : BaseDao<FirstRechargeDao>
{
    /// <summary>The requests of <see cref="SendData"/>.</summary>
    public const int Pull = 1, Claim = 2;

    const float CheckSeconds = 5;

    bool mShowFirstRechargeForm;
    Job? mTiemr;

    /// <summary>Null until the server has answered.</summary>
    public FirstRechargeData? FirstRechargeData { get; private set; }

    IEnumerable<ItemTaskEventInfo> Steps => FirstRechargeData?.mTaskList ?? [];

    int ClaimableSteps => Steps.Count(step => step is { mIsComplete: true, mIsReward: false });

    public override void InitData()
    {
        On<FirstRechargeData>(Command_FirstRechargeData, RecData);
        On(Command_FirstRechargeGetReward, () => SendData(Pull));
    }

    public override void Init() => SendData(Pull);

    public override void RstData()
    {
        FirstRechargeData = null;
        mShowFirstRechargeForm = false;
        mTiemr?.Cancel();
    }

    /// <summary>Asks for the offer, or claims every step that is complete.</summary>
    public void SendData(int x)
    {
        if (x == Pull) Query(Command_FirstRechargeData);
        else if (x == Claim) Send(Command_FirstRechargeGetReward);
    }

    /// <summary>Whether the gift is on offer.</summary>
    public bool IsOpen() => FirstRechargeData is { mOpen: true };

    /// <summary>Whether a step can be claimed.</summary>
    public bool GetTaskReward() => ClaimableSteps > 0;

    /// <summary>Takes the server's word on one step.</summary>
    public void RefreshTaskData(ItemTaskEventInfo info)
    {
        if (FirstRechargeData is not { } data) return;

        data.mTaskList = data.mTaskList.ConvertAll(step => step.mId == info.mId ? info : step);
        Push(Constant.Notification.FirstGiftData);
        RefreshRedDotNum();
    }

    /// <summary>Completes the first step whose level has been reached, and has the server confirm it.</summary>
    public void RefreshData()
    {
        if (FirstRechargeData is not { mWhetherToPay: true }) return;

        var level = BattleDao.Instance.mBattleData.mMaxMapLevel;
        var reached = Steps.FirstOrDefault(step => step is { mIsComplete: false, mIsReward: false } && step.mEventList[0].mTarget <= level);
        if (reached is null) return;

        reached.mIsComplete = true;
        SendData(Pull);
    }

    public void RefreshRedDotNum() => RedDotDao.Instance.RefreshRedDotData((int)EnumSystemId.FirstRechargeForm, ClaimableSteps);

    void RecData(FirstRechargeData data)
    {
        var isNews = !data.mOpen || !IsOpen();
        FirstRechargeData = data;
        mTiemr?.Cancel();
        Push(Constant.Notification.FirstGiftData);
        RefreshRedDotNum();
        if (isNews) GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.ChangeFirstRearchStatus, data.mOpen));
        if (!data.mOpen) return;

        mTiemr = Timers.Every(Scope.Session, CheckSeconds, RefreshData);
        PopUpOnce();
    }

    void PopUpOnce()
    {
        if (mShowFirstRechargeForm || UiManager.Instance.HasForm(UIFormId.FirstRechargeForm)) return;
        if (!SystemDao.Instance.SystemIsOpen(EnumSystemId.FirstRecharge)) return;

        mShowFirstRechargeForm = true;
        UiManager.Instance.AddAutoForm(UIFormId.FirstRechargeForm, isShow: true);
    }
}
