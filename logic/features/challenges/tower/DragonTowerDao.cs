using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The endless tower: the floor to fight, the purchases of stamina, and the taps of the fight under way.</summary>
public sealed class DragonTowerDao : BaseDao<DragonTowerDao>
{
    /// <summary>The advert that pays stamina.</summary>
    public const int AdPlace = 1011;

    internal const string SoldOutTip = "体力买断货了,明天再来吧";

    public GMDragonTowerData Data { get; private set; } = new();

    /// <summary>The top is cleared.</summary>
    public bool IsMax { get; private set; }

    public int ClickCount { get; private set; }

    public int CurrLevel => Data.Level;

    /// <summary>Whether the server has told how far the player has come.</summary>
    public bool IsKnown => CurrLevel > 0;

    /// <summary>The health of the present floor's boss.</summary>
    public int Hp => DragonTowerRules.HealthOf(CurrLevel);

    /// <summary>The model of the present floor's boss.</summary>
    public int ModelId => Rules.DragonTowerBoss[Math.Max(0, CurrLevel - 1) % Rules.DragonTowerBoss.Count];

    public int MaxBuyPowerCount => Rules.DragonTowerBuyPowerCount;

    /// <summary>Whether a purchase of stamina is unanswered, after which the next one costs more.</summary>
    public bool IsBuying => IsUnanswered(Command_DragonTowerBuyPower);

    public int LeftBuyPowerCount => MaxBuyPowerCount - Data.BuyPowerCount;

    static ParamDao Rules => ParamDao.Instance;

    public override void InitData()
    {
        On<GMDragonTowerData.InfoData>(Command_DragonTowerInfo, RecInfo);
        On(Command_DragonTowerStart, RecStart);
        On<GMDragonTowerData.EndData>(Command_DragonTowerEnd, RecEnd);
        On<NetIntValue>(Command_DragonTowerBuyPower, RecBuyPower);
    }

    public override void RstData()
    {
        Data = new();
        IsMax = false;
    }

    /// <summary>The row of a floor; 0 means the present one.</summary>
    public GMDragonTowerInfo GetConfig(int level = 0) => DragonTowerRules.RowOf(HotfixGameEntry.DataTable, level == 0 ? CurrLevel : level);

    /// <summary>The diamonds that the next stamina costs; 0 when none is left today.</summary>
    public int GetBuyPowerCost(bool showTips)
    {
        if (LeftBuyPowerCount > 0) return DragonTowerRules.StaminaPrice(Rules, Data.BuyPowerCount);

        if (showTips) UiManager.Instance.ShowTips(SoldOutTip);
        return 0;
    }

    public void Click() => ClickCount++;

    public void ClearClick() => ClickCount = 0;

    public void ReqInfo() => Query(Command_DragonTowerInfo);

    public void ReqStart() => Send(Command_DragonTowerStart);

    /// <summary>Reports the taps and how long they took.</summary>
    public void ReqStop(float seconds) =>
        Send(Command_DragonTowerEnd, new GMDragonTowerData.ReqEndData(ClickCount, seconds));

    public void ReqGetReward() => Send(Command_DragonTowerGetReward);

    public void ReqBuyPower(int num)
    {
        if (num >= 1 && !IsUnanswered(Command_DragonTowerBuyPower))
            Send(Command_DragonTowerBuyPower, new NetIntValue(num));
    }

    void RecInfo(GMDragonTowerData.InfoData info)
    {
        Data.BuyPowerCount = info.mKey;
        Data.Level = info.mValue;
        IsMax = info.mIsMax;
        Push(EventId_DragonTower, DragonTowerInfo);
    }

    void RecStart()
    {
        Push(EventId_DragonTower, DragonTowerStart);
        PushTaskEvent(TaskEvent.TowerFights, 1);
    }

    void RecEnd(GMDragonTowerData.EndData verdict)
    {
        if (verdict.mValue == DragonTowerRules.BestGrade)
        {
            IsMax = verdict.mIsMax;
            PushTaskEvent(TaskEvent.TowerFloor, ++Data.Level);
        }

        Push(EventId_DragonTower, DragonTowerEnd, verdict.mValue);
    }

    void RecBuyPower(NetIntValue purchases)
    {
        Data.BuyPowerCount = purchases.Value;
        Push(EventId_DragonTower, DragonTowerBuyPower);
    }
}
