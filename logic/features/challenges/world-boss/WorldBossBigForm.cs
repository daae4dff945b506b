/*
 * Puts the sealing on screen and reports it. OnOpen empties Boss.BattleData and hands it to a new
 * SealingFight, so fight, damage text and final report share one object. While status is Start,
 * each frame steps the fight, moves the bar and runs the clock down, and taps reach the fight
 * through OnTap. When the clock is out, TimeOut stops the fight and sends the report; the server's
 * verdict comes back as WorldBossEnd and leads through ShowResult to CountUp.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The sealing: shows a <see cref="SealingFight"/>, and then counts up the score that it has earned.</summary>
public sealed class WorldBossBigForm : BossFightForm
{
    const int BonusTapEffect = 303;
    const float CountSeconds = 0.5f;

    /// <summary>Both by the grade of the last strike.</summary>
    static readonly int[] TapEffects = [300, 301, 302];
    /// <summary>
    /// The order must be that of StrikeGrade, Inner to Outside, because the grade is cast straight
    /// to an index.
    /// </summary>
    static readonly EnumNum[] Numbers = [EnumNum.WorldBossPrefect, EnumNum.WorldBossGood, EnumNum.WorldBossBad];

    /// <summary>World units from "Num": numbers take these in turn, so that none lands on one that is still read.</summary>
    static readonly Vector2[] NumberSpots = [new(0, 0), new(-3.2f, -1.5f), new(3.2f, -1.7f), new(-3.1f, 0.7f), new(3.2f, 0.5f)];

    readonly SealingBar bar;
    readonly Text damageText, timeText, scoreText;
    readonly Slider timeBar;
    SealingFight fight = null!;
    float currChallengeTime;
    /// <summary>
    /// Only picks the spot of the next number: with five spots, the sixth strike lands where the
    /// first did.
    /// </summary>
    int strikes;
    long score;

    public WorldBossBigForm(Node root) : base(root, "Damage/Time/Icon")
    {
        bar = new(Scene.Find("CTRL"), Scene.Find("Hero/Fx"));
        (damageText, timeText) = (Scene.Find<Text>("Damage/Bg/Text"), Scene.Find<Text>("Damage/Time/Icon/Text"));
        (timeBar, scoreText) = (Scene.Find<Slider>("Damage/Time"), Panel.Find<Text>("Score/Score/Have/Num"));
    }

    static WorldBossDao Boss => WorldBossDao.Instance;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<GMWorldBossData.RecEndData>(EventId_WorldBoss, WorldBossEnd, ShowResult);
        Boss.BattleData.Reset();
        // Boss.Powers works out a new array here, so a change in the player's articles does not
        // reach a fight that has begun.
        var rules = new SealingRules(ParamDao.Instance, Boss.Powers);
        fight = new(rules, Boss.BattleData);
        currChallengeTime = ParamDao.Instance.WorldBossBigChallengeTime;
        damageText.Value = "0";
        Arena.Enter(Boss.ModelId[0]);
        bar.Begin(rules, fight);
        ShowTime();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (status != EnumBossBattleStatus.Start) return;

        if (fight.Step(elapseSeconds) is { } hit) ShowStrike(hit);
        bar.Follow(fight);
        currChallengeTime = FightClock.AfterStep(currChallengeTime);
        ShowTime();
        // Runs once for a fight, since TimeOut leaves the Start status that the first line asks
        // for.
        if (currChallengeTime <= 0) TimeOut();
    }

    protected override void OnTap()
    {
        // Comes first, so that the effect below is chosen by the state that this tap has left.
        fight.Tap();
        bar.Kick();
        Arena.MarkTap(fight.IsMultiple ? BonusTapEffect : TapEffects[(int)fight.LastGrade]);
    }

    protected override void OnLeft(bool hadResult) => ReturnTo(new(UIFormId.WorldBoss));

    void ShowStrike(int hit)
    {
        var place = Scene.Find("Num").WorldPosition + NumberSpots[strikes++ % NumberSpots.Length];
        NumDao.Instance.Show(Numbers[(int)fight.LastGrade], place, $"{hit}");
        damageText.Value = $"伤害值：{Boss.BattleData.mDamage}";
        bar.ShowStrike(fight);
        Arena.Strike(isHeavy: fight.IsMultiple);
    }

    void ShowTime()
    {
        timeBar.Value = currChallengeTime / ParamDao.Instance.WorldBossBigChallengeTime;
        timeText.Value = $"{FightClock.WholeSeconds(currChallengeTime)}s";
        Arena.Clock.Show(currChallengeTime);
        Arena.Provoke(timeBar.Value);
    }

    /// <summary>
    /// Stop is set before the report goes out, as ShowResult turns down a verdict in any other
    /// status. The score is read before sending too, so that the count starts from what was held
    /// without this fight's credits.
    /// </summary>
    void TimeOut()
    {
        status = EnumBossBattleStatus.Stop;
        score = (long)ArticleDao.Instance.GetArticleCount(ArticleType.WorldBossScore);
        bar.End();
        Arena.Win();
        Boss.ReqEnd();
    }

    void ShowResult(GMWorldBossData.RecEndData verdict)
    {
        if (status != EnumBossBattleStatus.Stop) return;

        var (report, lines) = (Boss.BattleData, Panel.Find("Score/Statistics").Children);
        // Figures and credits meet the panel's lines by position, so their order must be that of
        // the children. The fourth line, for failed strikes, has no credit.
        int[] figures = [report.mDamage, report.mComboAttack, report.mPerfectAttack, report.mFailAttack];
        int[] credits = [verdict.mDamageScore, verdict.mComboAttackScore, verdict.mPerfectAttackScore];
        foreach (var (line, figure) in lines.Zip(figures)) line.SetText("Num", $"{figure}");
        foreach (var line in lines.Take(credits.Length)) line.SetText("Add/Num", "0");
        scoreText.Value = $"{score}";
        ShowPanel(isWin: true);
        StartRoutine(CountUp(lines.Zip(credits)));
    }

    /// <summary>
    /// Counts each credit first on its own line and then onto the total. From 500, credits of 30, 0
    /// and 10 bring the total to 530 and then 540; the zero is passed over without a wait or a
    /// sound.
    /// </summary>
    IEnumerator<Wait> CountUp(IEnumerable<(Node Line, int Credit)> lines)
    {
        yield return Wait.Seconds(1);
        foreach (var (line, credit) in lines.Where(entry => entry.Credit > 0))
        {
            yield return Wait.For(Count(line.Find<Text>("Add/Num"), 0, credit));
            SoundExtension.PlaySound(UiSound.Coins);
            yield return Wait.For(Count(scoreText, score, credit));
            score += credit;
        }

        ClickMask.Active = false;
    }

    /// <summary>
    /// Shows from plus the elapsed part of amount: from 500 with 30 to add, halfway reads 515. The
    /// double keeps big amounts exact, where a float loses whole numbers above 16,777,216.
    /// </summary>
    Tween Count(Text text, long from, int amount) =>
        Tween.Start(Scope, CountSeconds, part => text.Value = $"{from + (long)((double)part * amount)}").Eased(Ease.Linear);
}
