using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The gift packs that the server offers for a while. They are bought through <see cref="MallDao"/>.</summary>
public sealed class PushGiftbagDao : BaseDao<PushGiftbagDao>
{
    const int FirstPopUpLevel = 60;
    const float CheckSeconds = 5, PopUpSeconds = 1;

    /// <summary>The pack that was pushed last.</summary>
    int mCurGiftId;

    Job? expiry;

    public PushGiftbagData PushGiftbagData { get; private set; } = new();

    List<GiftbagInfo> Packs => PushGiftbagData.mGiftbagInfos;

    public override void InitData()
    {
        On<GiftbagInfo>(Command_PushGiftbagAdd, AddPushGiftbagRec);
        On<DelRecData>(Command_PushGiftbagDel, gone => DelPushGiftbagRec(gone.mId));
        On<PushGiftbagData>(Command_PullAllGiftbagData, PullPushGiftbagRec);
    }

    public override void Init()
    {
        RstData();
        PullData();
        expiry = Timers.Every(Scope.Session, CheckSeconds, RefreshTime);
    }

    public override void RstData()
    {
        PushGiftbagData = new();
        mCurGiftId = 0;
        expiry?.Cancel();
    }

    /// <summary>Asks for the packs on offer.</summary>
    public void PullData()
    {
        GMDebug.Log("获取礼包数据");
        Query(Command_PullAllGiftbagData);
    }

    /// <summary>Whether any pack is on offer.</summary>
    public bool GetActivityStatus() => Packs.Count > 0;

    public GiftbagInfo? GetGiftbagInfoById(int id) => Packs.FindLast(pack => pack.mId == id);

    /// <summary>The target if that pack is on offer, else the first that is; 0 without any.</summary>
    public int GetGiftBagId(int target) => (GetGiftbagInfoById(target) ?? Packs.FirstOrDefault())?.mId ?? 0;

    /// <summary>Opens the newest pack when its turn among the pop-ups has come, and says whether it did.</summary>
    public bool ShowPushGift()
    {
        if (mCurGiftId <= 0 || BattleDao.Instance.mBattleData.mMapLevel < FirstPopUpLevel) return false;

        UiManager.Instance.ShowGiftBagFormNew(mCurGiftId);
        return true;
    }

    /// <summary>Whether the player is one of those who are shown the pack for the last piece of god equipment.</summary>
    public bool IsShowGodEquipSpGiftbag() =>
        GodEquipDao.Instance.StateOf(GodEquipDao.GravePiece) == GodEquipState.Undiscovered && UserDao.Instance.IsGodGraveGiftABTest();

    /// <summary>Drops every pack whose time is over.</summary>
    public void RefreshTime()
    {
        foreach (var pack in Packs.FindAll(pack => pack.mEndTimestamp <= GMTimeUtils.CurrentTimeMillis()))
        {
            GMDebug.Log("礼包时间已到，直接移除");
            DelPushGiftbagRec(pack.mId);
        }
    }

    /// <summary>Drops a pack whose count-down has reached 0.</summary>
    public void GiftbagTimeOut(GiftbagInfo data)
    {
        DelPushGiftbagRec(data.mId);
        RefreshTime();
    }

    static void PopUp()
    {
        if (!UiManager.Instance.HasForm(UIFormId.PushGiftbagForm)) UiManager.Instance.AddAutoForm(UIFormId.PushGiftbagForm, isShow: true);
    }

    void AddPushGiftbagRec(GiftbagInfo pack)
    {
        GMDebug.Log($"接收到了礼包数据：{pack.mId}");
        if (Packs.RemoveAll(held => held.mId == pack.mId) > 0) GMDebug.LogError("收到同样的礼包数据，移除前面的数据");
        Packs.Add(pack);
        mCurGiftId = pack.mId;
        Push(EventId_PushGiftbagAdd);
        if (!GuideHooks.Instance.Guiding) Timers.After(Scope.Session, PopUpSeconds, PopUp);
        CheckData();
    }

    void DelPushGiftbagRec(int id)
    {
        Packs.RemoveAll(pack => pack.mId == id);
        Push(EventId_PushGiftbagDel, userData: id);
        CheckData();
    }

    void PullPushGiftbagRec(PushGiftbagData all)
    {
        GMDebug.Log($"收到付费礼包数据：{all.mGiftbagInfos.Count}");
        PushGiftbagData = all;
        if (GetActivityStatus()) Push(EventId_LoadingOpenForm, userData: UIFormId.PushGiftbagForm);
        if (GuideHooks.Instance.Guiding) UiManager.Instance.CloseFormIfOpen(UIFormId.PushGiftbagForm);
        CheckData();
    }

    void CheckData() =>
        GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.ChangeGiftBagButtonStatus, GetActivityStatus()));
}
