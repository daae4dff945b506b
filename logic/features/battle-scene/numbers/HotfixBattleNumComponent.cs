namespace Tavoro.Hotfix;

/// <summary>The numbers that float up from the battle. It shows each one that it is asked for, for a second.</summary>
public sealed class HotfixBattleNumComponent
{
    /// <summary>The sorting order of the numbers of the home screen's battle.</summary>
    public const int HomeOrder = 90;

    readonly NumberPool<HotfixShadowNumItem> shadows;
    readonly NumberPool<HotfixDamageNumItem> damages;
    readonly NumberPool<HotfixHardBlowNumItem> hardBlows;
    readonly NumberPool<HotfixDoubleHitNumItem> combos;
    readonly NumberPool<HotfixCritNumItem> crits;

    /// <summary>
    /// From the anchor at the enemy's right shoulder: three to either side of it, clear of its face and of the side buttons.
    /// Numbers of all kinds take them in turn, so that none lands on one that is still read.
    /// </summary>
    static readonly Vector2[] Spots = [new(10, 0), new(-395, 115), new(0, -150), new(-490, -20), new(0, 150), new(-480, -165)];

    static readonly Vector2 Jitter = new(14, 8), HardestShift = new(-90, 60);

    readonly Node damageRoot = Root("Num Instances"), shadowRoot = Root("Shadow Num Instances"), comboRoot = Root("DoubleHit Num Instances");

    int lastSpot;
    HotfixDoubleHitNumItem? lastCombo;

    /// <summary>Builds the pools and starts loading their templates.</summary>
    /// <param name="instancePoolCapacity">How many numbers of each kind are kept.</param>
    public HotfixBattleNumComponent(int instancePoolCapacity)
    {
        shadows = new("ShadowNum", "ShadowDamageNum", shadowRoot, instancePoolCapacity);
        damages = new("DamageNum", "DamageNumItem", damageRoot, instancePoolCapacity);
        hardBlows = new("HardBlowNum", "HardBlowNumItem", damageRoot, instancePoolCapacity);
        combos = new("DoubleHit", "DoubleHitNumItem", comboRoot, instancePoolCapacity);
        crits = new("CritNum", "CritNumItem", damageRoot, instancePoolCapacity);
    }

    /// <summary>Shows the damage of a blow at a sorting order, <paramref name="shift"/> away from its place at home.</summary>
    public void ShowDamageItem(string num, bool crit, int sort, Vector2 shift = default) =>
        damages.Spawn()?.Init(NextSpot() + shift, num, crit, sort);

    /// <summary>Shows the damage of a hard blow on a boss that fills the screen. It is no critical one, and only looks larger.</summary>
    public void ShowHardBlowItem(string num, bool isHardest, int sort, Vector2 shift) =>
        hardBlows.Spawn()?.Init((isHardest ? Anchor + HardestShift : NextSpot()) + shift, num, isHardest, sort);

    /// <summary>Shows the damage of a critical blow in critical time.</summary>
    public void ShowCritItem(string num) => crits.Spawn()?.Init(NextSpot(), num);

    /// <summary>Shows the damage of a blow of the hero's shadow.</summary>
    public void ShowShadowItem(string num) => shadows.Spawn()?.Init(NextSpot(), num);

    /// <summary>Shows how many taps have come in a row. Only the newest count is read, so the one before it gives way.</summary>
    public void ShowDoubleHitItem(int num)
    {
        lastCombo?.GiveWay();
        lastCombo = combos.Spawn();
        lastCombo?.Init(Field.Place(Constant.DataKey.DoubleHitPos) * Canvas.WorldUnit, num);
    }

    /// <summary>Takes all numbers off the screen, as the battle that they tell of is over.</summary>
    public void Clear()
    {
        foreach (var root in (Node[])[damageRoot, shadowRoot, comboRoot])
            foreach (var number in root.GetAllInChildren<BattleBaseNumItem>()) number.GiveWay();
    }

    static Vector2 Anchor => Field.Place(Constant.DataKey.BloodNumPos) * Canvas.WorldUnit;

    static Node Root(string name) => new(name, Stage.Root) { SortingOrder = HomeOrder };

    Vector2 NextSpot()
    {
        lastSpot = (lastSpot + 1) % Spots.Length;
        return Anchor + Spots[lastSpot] + Chance.Within(Jitter);
    }
}
