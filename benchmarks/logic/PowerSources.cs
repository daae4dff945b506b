namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.EnumPropertyType;

/// <summary>Where the player's power comes from, for whoever tunes the tables: a decade of damage is worth some sixty stages.</summary>
static class PowerSources
{
    /// <summary>Gold buys about this many decades of damage for each of its own.</summary>
    const float GoldWeight = 0.75f;

    /// <summary>How much of each property reaches a mercenary; a trade's counts a third.</summary>
    static readonly Dictionary<EnumPropertyType, float> OfCrew = new()
    {
        [AllAttack] = 1, [AllMercenaryAttack] = 1, [MercenaryEquipMultiple] = 1, [AllGoldAdd] = GoldWeight,
        [WarriorAttack] = 1 / 3f, [ArcherAttack] = 1 / 3f, [ArchmageAttack] = 1 / 3f,
    };

    static readonly Dictionary<EnumPropertyType, float> OfPet = new()
    {
        [AllAttack] = 1, [ClickAttack] = 1, [PetDamage] = 1, [AllGoldAdd] = GoldWeight,
    };

    /// <summary>The decades by which each source raises the mercenaries and the pet, and how far the pet is ahead of them.</summary>
    public static string Describe()
    {
        var (crew, pet) = (MercenaryDao.Instance, PetDao.Instance.PetDps);
        var strongest = crew.Mercenaries.MaxBy(one => Decades(one.HasEquipMultipleSumDps))!.mConfigId;
        var arms = MercenaryEquipDao.Instance.GetEquipMultipleByConfigId(strongest)
            * MercenaryGodEquipDao.Instance.GetEquipMultipleByConfigId(strongest);
        var lead = (int)MathF.Round(Decades(pet) - Decades(crew.HasEquipMultipleSumDps));
        var growth = Decades(pet) - Decades(BattleDao.Instance.HeroDps * TempPropertyDao.Instance.GetTempPropertyValueByID(PetDamage));
        return $"crew: arms of {strongest} {Decades(arms):0}{List(OfCrew)}; pet ({lead:+0;-0}): level {growth:0}{List(OfPet)}";
    }

    static string List(Dictionary<EnumPropertyType, float> weights) => string.Concat(weights
        .SelectMany(weight => TempPropertyDao.Instance.GetAllSystemProperty((int)weight.Key)
            .Select(source => (source.Key, Decades: weight.Value * Decades(source.Value[0].Value))))
        .GroupBy(part => part.Key, (source, parts) => (Source: source, Decades: parts.Sum(part => part.Decades)))
        .Where(part => part.Decades >= 1)
        .Select(part => $", {part.Source} {part.Decades:0}"));

    static float Decades(BigNum factor) => BigNum.Log(BigNum.Max(factor, BigNum.one), 10);
}
