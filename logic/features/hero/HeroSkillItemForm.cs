namespace Tavoro.Hotfix;

/// <summary>The button of an active skill on the home screen. No skill can be learned yet, so it only knows when to stay away.</summary>
sealed class HeroSkillItemForm(Node node, int skillId) : ItemRender(node)
{
    public int SkillId => skillId;

    /// <summary>Binds the button to its skill; one that is not learned has no button.</summary>
    public void Init(GMHeroSkillInfo info) => Node.Active = BattleDao.Instance.GetHeroSkillData(info.Id) is { mLevel: > 0 };
}
