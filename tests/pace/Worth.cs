namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.EnumPropertyType;

/// <summary>How a sensible player compares powers.</summary>
static class Worth
{
    /// <summary>The weight of a power that fells no boss.</summary>
    const double Sideline = 0.1;

    /// <summary>A power that serves only the mercenaries, or only the pet, counts half.</summary>
    static readonly Dictionary<EnumPropertyType, double> Weights = new()
    {
        [AllAttack] = 1, [BossHurtAddRoi] = 1, [AllGoldAdd] = 0.75, [BossGoldAdd] = 0.5,
        [AllMercenaryAttack] = 0.5, [ClickAttack] = 0.5, [PetDamage] = 0.5,
    };

    /// <summary>The decades by which a factor on a property tells against a boss.</summary>
    public static double Of(int property, BigNum factor) =>
        Weights.GetValueOrDefault((EnumPropertyType)property, Sideline) * BigNum.Log(factor, 10);
}
