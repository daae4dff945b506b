using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The fights against the guild's boss.
public sealed partial class UnionDao
{
    /// <summary>What the player has dealt in the fight under way, of which the server knows nothing yet.</summary>
    public long FightDamage { get; set; }

    /// <summary>The boss that was challenged last.</summary>
    public int ChallengedBoss { get; private set; }

    /// <summary>The guild's damage to its boss today, with that of the fight under way.</summary>
    public long UnionBossMainHurt => long.CreateSaturating((Int128)Record.mBossHurt + FightDamage);

    /// <summary>The contribution that a fight against the guild's boss would pay now.</summary>
    public int BossContribution =>
        UnionRules.BossContribution(UnionBossMainHurt, Record.mUnionAltarLevel, Record.mActivity, Record.mActivityMain);

    /// <summary>Tells the server that the player has shown up today.</summary>
    public void AddActivity() => Send(Command_UninoAddActivity);

    /// <summary>Spends a challenge of a boss; a second tap before the answer spends none.</summary>
    public void ChallengeBoss(int bossId)
    {
        if (IsUnanswered(Command_UninoChallengeBoss)) return;

        ChallengedBoss = bossId;
        var type = bossId == UnionRules.OrdinaryBoss ? UnionRules.OrdinaryBossType : UnionRules.SpecialBossType;
        Send(Command_UninoChallengeBoss, new SendRandomId(type));
    }

    /// <summary>Claims the reward of a fight, which is paid once the damage has been reported.</summary>
    public void UnionBossReward(bool isAd, int bossId) => Send(Command_UninoBackReward, new BackRewardData(isAd, bossId));

    /// <summary>Reports the guild's damage total after a fight.</summary>
    public void UnionGetHurt(long value) => Send(Command_UnionBossGetHurt, new BackLongValue(value));

    void RecChallengeBoss(BackIntValue reply)
    {
        Push(EventId_UnionChallenge, "", reply);
        PushTaskEvent(TaskEvent.GuildBossFights, 1);
    }
}
