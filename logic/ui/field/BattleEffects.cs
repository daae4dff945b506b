namespace Tavoro.Hotfix;

/// <summary>The rows of the effect table that the battle field shows, and the two ways to show one.</summary>
public static class BattleEffects
{
    /// <summary>The entity group of effects.</summary>
    public const string Group = "Effect";

    public const int Tap = 21, BurningTap = 26, CoinTaken = 22;
    public const int WarGod = 35, Spring = 36, Relive = 37, SkillCharge = 43, SkillBlow = 44;
    public const int Blow = 401, CriticalBlow = 402, Fall = 403, BossFall = 404, StrongBlow = 405, MightyBlow = 406, BossGold = 407;
    public const int BossAura = 411, EliteAura = 412, TreasureAura = 413;
    public const int MercenaryUpgrade = 38, MercenaryArrival = 8111, MissileHit = 8112;

    /// <summary>Shows an effect that stands free at a point of the world.</summary>
    public static void Show(int effectId, Vector2 position, int sorting) => Show(effectId, ownerId: 0, position, sorting);

    /// <summary>Shows an effect that moves and hides with an entity.</summary>
    public static void ShowOn(EntityLogic owner, int effectId, int sorting) => Show(effectId, owner.Id, owner.Node.WorldPosition, sorting);

    /// <summary>Shows an effect that flies from an entity to a point of the world while it lasts, and hides with the entity.</summary>
    public static void Throw(EntityLogic owner, int effectId, int sorting, Vector2 target) =>
        Show(effectId, owner.Id, owner.Node.WorldPosition, sorting, target);

    static void Show(int effectId, int ownerId, Vector2 position, int sorting, Vector2? target = null)
    {
        if (HotfixGameEntry.DataTable.Find<GMEffectInfo>(effectId) is not { } row) return;

        var data = ReferencePool.Acquire<EffectData>();
        data.Position = position;
        data.Target = target;
        GameEntry.Entity.ShowEffect(data.Fill(row.AssetsId, ownerId, row.Id, "", row.HoldTime, sorting));
    }
}
