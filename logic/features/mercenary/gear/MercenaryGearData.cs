namespace Tavoro.Hotfix;

/// <summary>A piece of a mercenary's equipment, of either kind. The fields are what the server sends.</summary>
public abstract class MercenaryGearData
{
    /// <summary>The mercenary who wears it.</summary>
    public int mConfigId;

    /// <summary>0 while it is locked.</summary>
    public int mLevel;

    /// <summary>The level; setting it also works out <see cref="mMultiple"/>.</summary>
    public int Level
    {
        get => mLevel;
        set
        {
            mLevel = value;
            mMultiple = MercenaryEquipDao.GetEquipMultipleByLevel(value);
        }
    }

    /// <summary>Its factor on the damage of its own mercenary.</summary>
    public BigNum mMultiple { get; private set; } = BigNum.one;

    /// <summary>Whether it is the one that its page shows.</summary>
    public bool isSelect { get; set; }

    public abstract string Icon { get; }

    /// <summary>The diamonds that bring it to level 1.</summary>
    public abstract int UnlockCost { get; }

    /// <summary>What it gives at a level, one line of rich text for each factor.</summary>
    public virtual string[] Describe(int level, bool isUp) =>
        [MercenaryTexts.Property(EnumPropertyType.MercenaryEquipDps, MercenaryEquipDao.GetEquipMultipleByLevel(level), isUp)];
}

/// <summary>A mercenary's arms.</summary>
public sealed class MercenaryEquipData : MercenaryGearData
{
    public GMMercenaryEquipInfo Info { get; init; } = null!;

    public override string Icon => Info.Icon;

    public override int UnlockCost => Info.UnlockCost;
}

/// <summary>A mercenary's relic, which also strengthens all the others.</summary>
public sealed class MercenaryGodEquipData : MercenaryGearData
{
    public GMMercenaryGodEquipInfo Info { get; init; } = null!;

    /// <summary>Its factor on the damage of all mercenaries.</summary>
    public BigNum mAllMultiple => MercenaryGodEquipDao.GetAllMultiple(Level);

    public override string Icon => Info.Icon;

    public override int UnlockCost => Info.UnlockCost;

    public override string[] Describe(int level, bool isUp) =>
    [
        .. base.Describe(level, isUp),
        MercenaryTexts.Property(EnumPropertyType.MercenaryEquipMultiple, MercenaryGodEquipDao.GetAllMultiple(level), isUp),
    ];
}
