namespace Tavoro.Hotfix;

/// <summary>The rich texts in which the pet forms tell of properties and skills.</summary>
static class PetTexts
{
    /// <summary>The colour of what a meal has changed, and of the wait for an egg.</summary>
    public const string Highlight = "12810C";

    /// <summary>One line for each property.</summary>
    public static string Lines(IEnumerable<PropertyInfo> properties, bool isUp) =>
        string.Join('\n', properties.Select(property => TempPropertyDao.Instance.GetProTips(property.Id, property.Value, isUp)));

    /// <summary>One line for each property of a row of the pet table at a level.</summary>
    public static string Lines(GMPetInfo row, int level, bool isUp) => Lines(PetDao.PropertiesOf(row, level), isUp);

    /// <summary>The lines of a pet in battle, which end with its pace.</summary>
    public static string InBattle(GMPetInfo row, int level, bool isUp) =>
        $"{Lines(row, level, isUp)}\n宠物攻击速度 {$"{row.Speed}".WrapColor(ParamDao.Instance.GetProColor(isUp))}";

    /// <summary>What the skill of a row does; empty if it has none. The numbers that a meal changes stand out.</summary>
    public static string Skill(GMPetInfo row, bool isFed)
    {
        var text = PetDao.Instance.GetPetSkillInfoBySkillId(row.SkillId)?.SkillDes ?? "";
        foreach (var (i, number) in (isFed ? row.FeedSkillParam : row.SkillParam).Index())
        {
            var isChanged = number != row.SkillParam.ElementAtOrDefault(i);
            text = text.Replace($"{{{i}}}", isChanged ? $"{number}".WrapColor(Highlight) : $"{number}");
        }
        return text;
    }
}
