namespace Tavoro.Hotfix;

// What kills pay.
public sealed partial class BattleDao
{
    const int CoinEntityId = 4001;

    /// <inheritdoc cref="Drops.Count"/>
    public int hasDrop => run.Drops.Count;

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

    /// <inheritdoc cref="Drops.Draw"/>
    public void ReqKillBoxEnemy(EnemyType enemyType) => Drops.Draw(enemyType);

    /// <inheritdoc cref="Drops.Claim"/>
    public void ReqGetDropReward() => run.Drops.Claim();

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
