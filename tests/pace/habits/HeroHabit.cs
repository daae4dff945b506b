namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Gives the hero and the active skills their share of the gold, and uses every skill that is ready.</summary>
sealed class HeroHabit() : Habit(seconds: Often)
{
    const float LevelShare = 0.4f, SkillShare = 0.3f;

    /// <summary>The stage at which the game first speaks of the relive, which asks for a level of the hero.</summary>
    const int FirstReliveStage = 100;

    static bool IsBeforeFirstRelive => Battle.mBattleData is { mReliveNum: 0, mMapLevel: >= FirstReliveStage }
        && User.UserData.mRoleLevel < ParamDao.Instance.HeroReliveLevel;

    protected override void Act()
    {
        BuySkills();
        BuyLevels();
        UseSkills();
    }

    void BuySkills()
    {
        foreach (var skill in Battle.SkillItemDatas.Where(skill => User.UserData.mRoleLevel >= Battle.SkillUnlockByID(skill.mID)).ToList())
        {
            var isCheap = skill.mLevel < ParamDao.Instance.SkillMaxLevel
                && Battle.SkillUpgradeCost(skill.mID, skill.mLevel, 1) <= User.Money * (skill.mLevel == 0 ? 1 : SkillShare);
            if (isCheap) Do(() => Battle.SkillUpgrade(skill.mID, 1));
        }
    }

    void BuyLevels()
    {
        var isAlone = !IsOpen(EnumSystemId.Mercenary) || IsAskedFor(TaskEvent.HeroLevel) || IsBeforeFirstRelive;
        var gold = User.Money * (isAlone ? 1 : LevelShare);
        var (level, most) = (User.UserData.mRoleLevel, ParamDao.Instance.HeroMaxLevel);
        BindUserDao.CanUpgradeLevel(true, level, most, gold.Key, gold.JingDu, out var count, out _, out _);
        if (count > 0) Do(() => User.UpgradeLevel(count));
    }

    // The MP is saved for a skill that the main task names.
    void UseSkills()
    {
        var numbers = Enumerable.Range(1, Battle.SkillItemDatas.Count).Reverse().ToList();
        var asked = numbers.FindAll(number => IsAskedFor(TaskEvent.Skill1Used + number - 1));
        foreach (var number in asked is [] ? numbers : asked)
        {
            var button = Game.Form(UIFormId.HomeForm).Node.Find<Button>($"BottomNode/SkillNode/SkillItemForm{number}/Button");
            if (button is { Interactable: true, Node.ActiveInTree: true }) Game.Device.Tap(button.Node);
        }
    }
}
