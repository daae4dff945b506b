namespace Tavoro.Hotfix;

// The records of the hero's skills, as far as the battle reads them.
public sealed partial class BattleDao
{
    /// <summary>The active skills that are running.</summary>
    public int ActiveSkillNum { get => totals.ActiveSkillNum; set => totals.ActiveSkillNum = value; }

    public List<SkillItemData> SkillItemDatas => mBattleData.mSkillItemDatas;

    public List<SSkillItemData> SSkillItemDatas => mBattleData.mSSkillItemDatas;

    /// <summary>The record of an active skill, or null.</summary>
    public SkillItemData? GetHeroSkillData(int id)
    {
        // A plain loop: every tap asks, and a search with a closure would allocate.
        foreach (var skill in SkillItemDatas)
        {
            if (skill.mID == id) return skill;
        }

        return null;
    }

    /// <summary>Whether an active skill is running.</summary>
    public bool GetHeroSkillState(int id) => GetHeroSkillData(id) is { mIsStart: true };

    /// <summary>Whether a super skill is running.</summary>
    public bool CheckSSkillWork(int id) => FindSSkill(id) is { mState: SSkillItemData.Running };

    SSkillItemData? FindSSkill(int id) => SSkillItemDatas.Find(skill => skill.mID == id);

    void RecountSSkill(int articleId) => FindSSkill(articleId)?.mNum = (int)ArticleDao.Instance.GetArticleCount(articleId);

    /// <summary>No active skill outlasts its record, whatever the next one says: nothing would ever stop it.</summary>
    void StopSkills()
    {
        ActiveSkillNum = 0;
        foreach (var skill in SkillItemDatas) skill.mIsStart = false;
    }
}
