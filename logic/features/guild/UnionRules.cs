namespace Tavoro.Hotfix;

/// <summary>What can be donated to the altar.</summary>
public enum DonationKind { GodStone = 1, Gold, Diamond }

/// <summary>The rules of guilds that client and server share.</summary>
public static class UnionRules
{
    /// <summary>The row of ParamInfo with the price of founding one.</summary>
    public const int FoundingPriceParam = 2301;

    public const int MostVicePresidents = 2;
    public const int ShopSlots = 6, RedrawPrice = 2000;

    /// <summary>The kinds of boss that a challenge names.</summary>
    public const int OrdinaryBossType = 0, SpecialBossType = 1;

    /// <summary>The id under which the ordinary boss is fought.</summary>
    public const int OrdinaryBoss = 1;

    const int OrdinaryBossRewards = 9;

    extension(UnionPosition position)
    {
        /// <summary>Whether it may edit the guild's texts and answer applications.</summary>
        public bool IsOfficer => position is UnionPosition.President or UnionPosition.VicePresident;

        /// <summary>Whether it may expel the holder of another position.</summary>
        public bool Outranks(UnionPosition other) => position.IsOfficer && position < other;
    }

    extension(ITableSource tables)
    {
        /// <summary>The level beyond which no altar grows.</summary>
        public int TopGuildLevel => tables.All<GMAltarQuiltyInfo>().Count;

        /// <summary>How many members a guild of a level has room for.</summary>
        public int MostMembers(int level) => tables.Find<GMAltarQuiltyInfo>(level)?.ManNum ?? 0;

        /// <summary>The price of the next donation of a kind, after so many of them; the first two cost the same.</summary>
        public double DonationCost(DonationKind kind, int count)
        {
            var row = tables.Row<GMUnionDonateInfo>(Math.Clamp(count, 1, tables.All<GMUnionDonateInfo>().Count));
            return kind switch { DonationKind.GodStone => row.GodStoneNum, DonationKind.Gold => row.GoldNum, _ => row.DiamondNum };
        }

        /// <summary>The activity that a guild of a level must exceed in a day for the special boss to come on the next.</summary>
        public int ActivityForSpecialBoss(int level) => tables.Find<GMUnionBossActivityInfo>(level)?.ActivityNum ?? 0;

        /// <summary>What a fight against a boss may pay.</summary>
        public GMUnionBossReward BossRewards(int bossId) =>
            tables.Row<GMUnionBossReward>(bossId == OrdinaryBoss ? OrdinaryBossRewards : bossId);
    }

    /// <summary>The contribution that a fight pays.</summary>
    public static int BossContribution(long damageTotal, int level, int ownActivity, int guildActivity)
    {
        const int DamagePerPoint = 2000, MostForDamage = 40, PerLevel = 10;
        return (int)Math.Min(damageTotal / DamagePerPoint, MostForDamage) + PerLevel * level + Math.Max(0, ownActivity - guildActivity);
    }
}
