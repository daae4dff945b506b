using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>What all lists of tasks do alike.</summary>
public static class TaskLists
{
    /// <summary>In place of a skill's id: whichever is ready.</summary>
    public const int AnySkill = 0;

    /// <summary>The colour in which the outcome of a claim is logged.</summary>
    public const string LogColor = "FFCC00";

    /// <summary>The place of a state in a list: what can be claimed comes first, what is claimed last.</summary>
    public static int RankOf(ClaimState state) => state switch
    {
        ClaimState.Claimable => 0,
        ClaimState.Waiting => 1,
        _ => 2,
    };

    /// <summary>Puts a record in the place of the first with its id, and says whether there was one.</summary>
    public static bool Replace(this List<ItemTaskEventInfo> tasks, ItemTaskEventInfo record)
    {
        var place = tasks.FindIndex(task => task.mId == record.mId);
        if (place >= 0) tasks[place] = record;
        return place >= 0;
    }

    /// <summary>Sorts a list in place by the states of its tasks; those of one state keep their order.</summary>
    public static List<ItemTaskEventInfo> SortBy(this List<ItemTaskEventInfo> tasks, Func<ItemTaskEventInfo, ClaimState> stateOf)
    {
        var sorted = tasks.OrderBy(task => RankOf(stateOf(task))).ToArray();
        tasks.Clear();
        tasks.AddRange(sorted);
        return tasks;
    }

    /// <summary>Follows a task's go button to where it is done, and says whether that was open.</summary>
    public static bool GoThere(this ItemTaskEventInfo task, UIFormId? insteadOf = null)
    {
        var (form, row) = task.Place();
        var isOpen = UiManager.Instance.OnGotoForm(form, (EnumSystemId)task.mCorrespondingSubpage, row, insteadOf: insteadOf);
        if (form == UIFormId.HomeForm && row != null) GMNotification.Push(task, EventId_Home, HomePointAtSkill, row);
        return isOpen;
    }

    /// <summary>The form where a task is done, and there the skill or mercenary to buy, or on the home screen the skill to use.</summary>
    public static (UIFormId Form, int? Row) Place(this ItemTaskEventInfo task)
    {
        var form = (UIFormId)task.mCorrespondingView;
        return (form, task.Progress.mEventId) switch
        {
            (UIFormId.HeroForm, >= TaskEvent.Skill1Used and <= TaskEvent.Skill6Used and var used) =>
                PlaceOf(HeroSkillType.HeroSkill1 + used - TaskEvent.Skill1Used),
            (UIFormId.HeroForm, TaskEvent.AnySkillUsed) =>
                Battle.SkillItemDatas.Exists(skill => skill.mUnlock) ? (UIFormId.HomeForm, AnySkill) : PlaceOf(HeroSkillType.HeroSkill1),
            (UIFormId.HeroForm, TaskEvent.SkillsLearned) => (form, Battle.SkillItemDatas.Find(skill => skill.mLevel == 0)?.mID),
            (UIFormId.HeroForm, TaskEvent.AnySuperSkillUsed) => (form, Battle.SSkillItemDatas.FirstOrDefault()?.mID),
            (UIFormId.MercenaryForm, TaskEvent.MercenariesHired) => (form, MercenaryDao.Instance.NextToHire?.mConfigId),
            _ => (form, null),
        };
    }

    static BattleDao Battle => BattleDao.Instance;

    // A learned skill is used on the home screen, where a panel would cover it.
    static (UIFormId Form, int? Row) PlaceOf(HeroSkillType skill) =>
        (Battle.IsSkillUnlock(skill) ? UIFormId.HomeForm : UIFormId.HeroForm, (int)skill);
}
