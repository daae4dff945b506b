using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// What kills pay: gold, which the client reckons, and the goods of box enemies, which the server draws.
public sealed partial class BattleDao
{
    const int CoinEntityId = 4001;

    /// <summary>The row of the drop that was won last.</summary>
    int lastDropId;

    /// <summary>The drops that are won and not yet claimed.</summary>
    public int hasDrop { get; private set; }

    /// <summary>The gold of one click on the click-for-gold unit.</summary>
    public BigNum Enci { get; private set; }

    /// <summary>The gold of an enemy of this level.</summary>
    public BigNum CalEnemyGod(bool isBoss, bool ignoreBossProperty) =>
        CalEnemyGod(isBoss, Level, run.Health.Here.Normal, ignoreBossProperty, useTemp: true);

    /// <summary>The gold of an enemy of any level; with <paramref name="useTemp"/>, asking twice in a row gives the same.</summary>
    public BigNum CalEnemyGod(bool isBoss, int mapLevel, BigNum enemyHp, bool ignoreBossProperty, bool useTemp)
    {
        var kill = new Kill(isBoss, mapLevel, enemyHp, ignoreBossProperty);
        return useTemp ? run.Gold.Recall(kill) : run.Gold.Draw(kill);
    }

    /// <summary>The gold of the gold super skill at this level.</summary>
    public BigNum CalSSkillGod() => new BigNum(BindBattleDao.CalSSkillGod(Level)) * run.Totals[EnumPropertyType.AllGoldAdd];

    /// <summary>Works out <see cref="Enci"/> for this level.</summary>
    public void CalEnci() => Enci = CalEnemyGod(isBoss: false, ignoreBossProperty: false) * BattleTotals.Fresh(EnumPropertyType.Enci);

    /// <summary>Lets the server draw for a killed box enemy.</summary>
    public void ReqKillBoxEnemy(EnemyType enemyType) => Send(Command_BattleKillEnemy, new NetIntValue((int)enemyType));

    /// <summary>Claims the drops, if there are any. Their gold travels only with the answer, so the claim outlives a dead link.</summary>
    public void ReqGetDropReward()
    {
        if (hasDrop > 0) Send(Command_BattleGetDorpReward, new NetIntValue(hasDrop), againSend: true);
    }

    void RecKillBoxEnemy(ServerReply reply)
    {
        // Unasked, it only reminds of goods that the last session has left lying.
        if (reply.Index > 0) PushTaskEvent(TaskEvent.BoxEnemiesOpened, 1);
        if (reply.Read<NetIntValue>().Value is not (> 0 and var drop)) return;

        hasDrop++;
        lastDropId = drop;
        AnnounceDrop();
    }

    void AnnounceDrop()
    {
        if (hasDrop > 0) Push(EventId_Home, HomeDropGoods, lastDropId);
    }

    void RecGetDorpReward()
    {
        hasDrop = 0;
        Push(EventId_Home, HomeGetDropReward);
    }

    /// <summary>Leaves a coin on the field, or pays at once for a player who has switched coins off.</summary>
    void DropKillGold(EnemyType type)
    {
        const EnumMoneySource Source = EnumMoneySource.MonsterMoney;
        var amount = CalEnemyGod(BossStage, ignoreBossProperty: false);
        if (type == EnemyType.BoxEnemy) amount *= BattleTotals.Fresh(EnumPropertyType.BoxGoldAdd);

        if (SocialDao.Instance.GoldSwitchValue()) UserDao.Instance.AddDropMoney(amount, (int)UIFormId.HomeForm, Source);
        else GameEntry.Entity.ShowDropGold(ReferencePool.Acquire<DropGoldData>().Fill(CoinEntityId, amount, Level, Source));
    }
}
