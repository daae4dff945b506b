namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Relives near the record when the run has stalled or the main task says so, and joins the league by it.</summary>
sealed class ReliveHabit() : Habit(seconds: 30)
{
    /// <summary>A run has stalled when this many looks have not seen this many stages.</summary>
    const int Looks = 8, FewestStages = 6;

    const double NearTheRecord = 0.95;

    readonly Queue<int> stages = [];

    public override void Wake()
    {
        base.Wake();
        stages.Clear();
    }

    protected override void Act()
    {
        var stage = Battle.mBattleData.mMapLevel;
        stages.Enqueue(stage);
        var hasStalled = stages.Count > Looks && stage - stages.Dequeue() < FewestStages;
        var isAsked = IsAskedFor(TaskEvent.Relives) || IsAskedFor(TaskEvent.LeagueRelives);
        var isDue = hasStalled || (isAsked && stage >= HighestStage * NearTheRecord);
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
