namespace Tavoro.Hotfix;

/// <summary>The numbers that float up from the battle. It shows each one that it is asked for, for a second.</summary>
public sealed class HotfixBattleNumComponent
{
    /// <summary>The sorting order of the numbers of the home screen's battle.</summary>
    public const int HomeOrder = 90;

    readonly NumberPool<HotfixShadowNumItem> shadows;
    readonly NumberPool<HotfixDamageNumItem> damages;
    readonly NumberPool<HotfixDoubleHitNumItem> combos;
    readonly NumberPool<HotfixCritNumItem> crits;

    // From the anchor of the damage numbers, which lies at the enemy's right shoulder. They keep clear of the side buttons.
    readonly Spots plainSpots = new([new(30, 0), new(-490, 50), new(40, -110), new(-500, -50), new(20, 110), new(-460, 150)]);
    readonly Spots criticalSpots = new([new(0, 90), new(-460, 100), new(0, -90), new(-460, -40)]);
    readonly Spots shadowSpots = new([new(-490, -140), new(60, -200), new(-380, -210)]);

    HotfixDoubleHitNumItem? lastCombo;

    /// <summary>Builds the pools and starts loading their templates.</summary>
    /// <param name="instancePoolCapacity">How many numbers of each kind are kept.</param>
    public HotfixBattleNumComponent(int instancePoolCapacity)
    {
        var damageRoot = Root("Num Instances");
        shadows = new("ShadowNum", "ShadowDamageNum", Root("Shadow Num Instances"), instancePoolCapacity);
        damages = new("DamageNum", "DamageNumItem", damageRoot, instancePoolCapacity);
        combos = new("DoubleHit", "DoubleHitNumItem", Root("DoubleHit Num Instances"), instancePoolCapacity);
        crits = new("CritNum", "CritNumItem", damageRoot, instancePoolCapacity);
    }

    /// <summary>Shows the damage of a blow at a sorting order.</summary>
    public void ShowDamageItem(string num, bool crit, int sort) =>
        damages.Spawn()?.Init((crit ? criticalSpots : plainSpots).Next(), num, crit, sort);

    /// <summary>Shows the damage of a critical blow in critical time.</summary>
    public void ShowCritItem(string num) => crits.Spawn()?.Init(criticalSpots.Next(), num);

    /// <summary>Shows the damage of a blow of the hero's shadow.</summary>
    public void ShowShadowItem(string num) => shadows.Spawn()?.Init(shadowSpots.Next(), num);

    /// <summary>Shows how many taps have come in a row. Only the newest count is read, so the one before it gives way.</summary>
    public void ShowDoubleHitItem(int num)
    {
        lastCombo?.GiveWay();
        lastCombo = combos.Spawn();
        lastCombo?.Init(Field.Place(Constant.DataKey.DoubleHitPos) * Canvas.WorldUnit, num);
    }

    static Node Root(string name) => new(name, Stage.Root) { SortingOrder = HomeOrder };

    /// <summary>Canvas points that numbers take in turn, so that none lands on one that is still read.</summary>
    sealed class Spots(Vector2[] offsets)
    {
        static readonly Vector2 Jitter = new(22, 10);

        int next;

        public Vector2 Next()
        {
            next = (next + 1) % offsets.Length;
            return Field.Place(Constant.DataKey.BloodNumPos) * Canvas.WorldUnit + offsets[next] + Chance.Within(Jitter);
        }
    }
}
