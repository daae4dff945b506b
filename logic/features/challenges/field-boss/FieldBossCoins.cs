using static Tavoro.Hotfix.Constant.DataKey;
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The gold that taps knock out of a field boss, and the counter to which it flies while the fight lasts.</summary>
sealed class FieldBossCoins(Node counter)
{
    /// <summary>The goods that one coin is worth.</summary>
    public const int Goods = 151;

    const float Ground = -0.35f;

    /// <summary>Coins that were left to lie would bury the boss.</summary>
    const float SweepSeconds = 0.5f;

    Vector2 homeCounter;

    /// <summary>The gold of this fight: each coin at the stage that the idle battle had reached when it fell.</summary>
    public BigNum Dropped { get; private set; }

    public void Begin(Subscriptions events, Scope scope)
    {
        Dropped = BigNum.zero;
        homeCounter = Field.Place(MoneyEndPos);
        GameEntry.DataNode.SetData(MoneyEndPos, counter.Find("Icon").WorldPosition);
        events.On(EventId_FieldDropGold, ShowGold);
        Timers.Every(scope, SweepSeconds, Sweep);
        ShowGold();
    }

    public void Drop()
    {
        var (amount, source) = MallDao.Instance.GetUnitGoodsNum(Goods, 1);
        Dropped += amount;
        var coin = ReferencePool.Acquire<DropGoldData>();
        GameEntry.Entity.ShowDropGold(coin.Fill(
            DropGoldData.CoinType, amount, source, Vector2.Zero, Ground, Layers.FieldBossCoins, (int)UIFormId.FieldBossBattleForm));
    }

    /// <summary>Sends what is left to the home screen's counter.</summary>
    public void End()
    {
        GameEntry.DataNode.SetData(MoneyEndPos, homeCounter);
        Sweep();
    }

    void Sweep() => GMNotification.Push(this, EventId_FieldDropGoldShow);

    void ShowGold() => counter.SetText("GoldNum", UserDao.Instance.Money.Show(isCurrency: true));
}
