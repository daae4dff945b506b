using Tavoro.Tests;

namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

/// <summary>Sends only pets into battle that take a share of their enemy's life.</summary>
sealed class ExecutingPetHabit : PetHabit
{
    protected override bool IsFighter(PetItemData pet) =>
        Store.GetGMPetInfoByRaceID(pet.mID) is { SkillId: > 0 } row
        && HotfixGameEntry.DataTable.Find<GMPetSkillInfo>(row.SkillId) is { SkillType: (int)EnumPetSkillType.ExecuteKill };
}
