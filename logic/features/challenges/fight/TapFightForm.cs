namespace Tavoro.Hotfix;

/// <summary>A boss is tapped down against the clock; the server grades the taps and the time that they took.</summary>
public abstract class TapFightForm : BossFightForm
{
    const int BoxEffect = 51, TapEffect = 302;
    const float GuardSeconds = 1;

    /// <summary>The letters of the grades of a win, the best first.</summary>
    const string Grades = "SAB";

    readonly BossHp hp;
    readonly Throttle clickInterval = new(ParamDao.Instance.HeroClickInterval);
    int attack, currHp, maxHp;

    protected TapFightForm(Node root) : base(root, "HpRoot/BossHp/HpBar/TimeBar") =>
        hp = new(Scene.Find("HpRoot/BossHp")) { timeOutCallback = TimeOutCallback };

    /// <summary>The damage of a tap.</summary>
    protected static int Attack => BattleDao.Instance.mBattleData.mMaxMapLevel;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        FxDao.Instance.Play(Panel.Find("BoxRoot/Box"), BoxEffect, order: 0, autoRecycle: false);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        hp.Update();
        if (status == EnumBossBattleStatus.Start) Arena.Clock.Show(hp.data.NowTime);
    }

    /// <summary>Counts a tap that has landed.</summary>
    protected abstract void CountTap();

    /// <summary>Tells the server that the fight is over, after so many seconds on the player's clock.</summary>
    protected abstract void Report(float seconds);

    protected void Begin(int modelId, int health, int seconds, string level = "")
    {
        attack = Attack;
        currHp = health;
        maxHp = health;
        clickInterval.Open();
        hp.SetData(BossArena.NameOf(modelId, "Boss"), health, health, seconds, seconds, autoPlay: true, isHundred: false);
        Arena.Enter(modelId, level);
    }

    /// <summary>Shows the server's verdict: 1 to 3 is a win.</summary>
    protected void ShowResult(int grade)
    {
        if (status != EnumBossBattleStatus.Stop) return;

        var isWin = grade >= 1 && grade <= Grades.Length;
        Panel.SetActive("Score/Win", isWin);
        Panel.SetActive("BoxRoot", isWin);
        Panel.SetActive("Score/Fail", !isWin);
        if (isWin)
        {
            var badge = ParamDao.Instance.GetDragonTowerBattleScoreStr(grade - 1);
            UIUtils.ReplaceImageInAtlas(Panel.Find("Score/Win/Icon"), badge, setNativeSize: true);
            Panel.SetText("Score/Win/Icon/Text", $"{Grades[grade - 1]}");
        }

        ShowPanel(isWin);
        Timers.After(Scope, GuardSeconds, () => ClickMask.Active = false);
    }

    protected override void OnTap()
    {
        Arena.MarkTap(TapEffect);
        if (!clickInterval.TryPass()) return;

        CountTap();
        currHp = Math.Max(0, currHp - attack);
        hp.UpdateHp(currHp, IsHundred: false);
        Arena.Strike(isHeavy: currHp == 0, $"{attack}", Layers.FightNumbers);
        if (currHp > 0) Arena.Provoke((double)currHp / maxHp);
        else Finish(Arena.Win);
    }

    void TimeOutCallback()
    {
        if (status == EnumBossBattleStatus.Start) Finish(Arena.Lose);
    }

    void Finish(Action ending)
    {
        status = EnumBossBattleStatus.Stop;
        hp.Stop();
        ending();
        Report(hp.data.MaxTime - hp.data.NowTime);
    }
}
