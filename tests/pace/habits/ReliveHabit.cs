namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Relives near the record when the run has stalled or the main task says so, and joins the league by it.</summary>
sealed class ReliveHabit() : Habit(seconds: 30)
{
    /// <summary>A run has stalled when this many looks have not seen this many stages.</summary>
    const int Looks = 8, FewestStages = 6;

    /// <summary>The patience at the record, while the main task asks for a higher stage.</summary>
    const int PatientLooks = 24;

    const double NearTheRecord = 0.95;

    readonly List<int> stages = [];

    /// <summary>Half of the patience is left for what the night has earned.</summary>
    public override void Wake()
    {
        base.Wake();
        stages.RemoveRange(0, Math.Max(0, stages.Count - Looks / 2));
    }

    protected override void Act()
    {
        var stage = Battle.mBattleData.mMapLevel;
        var isNearTheRecord = stage >= HighestStage * NearTheRecord;
        var looks = isNearTheRecord && IsAskedFor(TaskEvent.HighestStage) ? PatientLooks : Looks;
        var hasStalled = stages.Count >= looks && stage - stages[^looks] < FewestStages;
        stages.Add(stage);
        var isAsked = IsAskedFor(TaskEvent.Relives) || IsAskedFor(TaskEvent.LeagueRelives) || DivineHabit.AwaitsDust;
        var isDue = hasStalled || (isAsked && isNearTheRecord);
        if (isDue && User.UserData.mRoleLevel >= ParamDao.Instance.HeroReliveLevel) Relive();
    }

    void Relive()
    {
        var league = CrossServerLeagueDao.Instance;
        Do(league.ReqInfo);
        league.IsEnter = IsOpen(EnumSystemId.CrossServerLeague) && league.Status == EnumCrossServerLeagueStatus.NoJoin;
        Battle.GetHeroReliveData();
        league.IsEnter = false;
        Do(Battle.HeroRelive);
        Game.Wait(5);
        Game.Form(UIFormId.HomeForm);
        stages.Clear();
    }
}
