namespace Tavoro.Hotfix;

/// <summary>What a pet's skill does.</summary>
public enum EnumPetSkillType { PassiveSkill, SpeedAtk, PowerAtk, ExecuteKill }

/// <summary>The active skill of the battle pet.</summary>
/// <param name="mAtkCount">The blows from one roll to the next.</param>
/// <param name="mPercent">The chance of a roll.</param>
/// <param name="mValue">The factor of the pace or of the blow, or the percent of the enemy's hit points that it takes.</param>
/// <param name="mDuration">The seconds that a burst of speed lasts.</param>
/// <param name="mCD">The seconds after that burst in which nothing is rolled.</param>
public sealed record PetSkillData(
    EnumPetSkillType mSkillType, int mAtkCount, float mPercent, int mValue, float mDuration = 0, float mCD = 0)
{
    /// <summary>The skill of a type with the numbers of a pet's row; null for one that is not active.</summary>
    public static PetSkillData? Of(EnumPetSkillType type, float[] numbers) => (type, numbers) switch
    {
        (EnumPetSkillType.SpeedAtk, [var blows, var chance, var factor, var seconds, var rest, ..]) =>
            new(type, (int)blows, chance, (int)factor, seconds, rest),
        (EnumPetSkillType.PowerAtk or EnumPetSkillType.ExecuteKill, [var blows, var chance, var strength, ..]) =>
            new(type, (int)blows, chance, (int)strength),
        _ => null,
    };
}
