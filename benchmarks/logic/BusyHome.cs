namespace Tavoro.Benchmarks;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>The home screen with everything on.</summary>
static class BusyHome
{
    /// <summary>Starts every skill and super skill. No button keeps the skills' time, so they never end.</summary>
    public static void StartAllSkills(IPlayedGame game)
    {
        var battle = BattleDao.Instance;
        int[] superSkills = [.. battle.SSkillItemDatas.Select(skill => skill.mID)];
        game.OnServer(player => Array.ForEach(superSkills, id => Inventory.Give(player, id, 1)));
        foreach (var id in superSkills) battle.UseSSKill(id, BattleDao.UseOwned);
        foreach (var skill in Enum.GetValues<HeroSkillType>()) battle.FireHeroSkill((int)skill);
        game.Settle();
    }

    /// <summary>What is at work, to be printed beside a figure.</summary>
    public static string Describe()
    {
        var battle = BattleDao.Instance;
        return $"{battle.ActiveSkillNum} skills, {battle.SSkillItemDatas.Count(skill => battle.CheckSSkillWork(skill.mID))} super skills";
    }
}
