/*
 * Runs a game of boxing as a set of phases, with taps, steps and routines meeting in state, Swing
 * and process. Update moves the bag while it swings and ends the game when it hits the boxer, and
 * OnPointerDown gives a tap the meaning that the phase allows. A full bar starts ShowFinalAttack,
 * which goes through fever, charge and knockout and then calls LevelInit for the next level. The
 * score lasts across levels, while bar, combo and swing start anew with each.
 */
namespace Tavoro.Hotfix;

/// <summary>The phases of a boxing game.</summary>
enum BoxingState { Swinging, FeverStart, Fever, Charging, Knockout, Over }

/// <summary>The rules of boxing: hit the bag as it swings back, fill the bar, drum in the fever, knock it out, and again.</summary>
sealed partial class BoxingGameBattleForm : ActivityBase
{
    const int GoodScore = 15, PerfectScoreBase = 23, ScorePerGrade = 2, FeverScore = 3;

    /// <summary>Parts of the bar: what a hit adds, what a tap in the fever takes, and what a second of it takes.</summary>
    const float GoodPower = 0.15f, PerfectPower = 0.25f, FeverTapCost = 0.03f, FeverDrain = 0.25f;

    const float FeverStartSeconds = 0.4f, ChargeSeconds = 1.5f, SecondsUntilKO = 0.5f, KOSeconds = 2;

    /// <summary>In the fever a tap holds the bag between two angles for a moment; else it sinks back by a part each step.</summary>
    const float LeastPush = 4, MostPush = 10, PushGain = 0.05f, PushSeconds = 0.1f, SinkingPart = 0.06f;

    readonly BoxingGameForm mainForm;
    readonly BoxingRing ring;
    readonly GameResultPanel result;
    readonly Slider processSlider;
    int combo;
    /// <summary>
    /// Seconds for which the last fever tap still holds the bag up; ShowFinalAttack lets it sink
    /// once they have run out.
    /// </summary>
    float finalAttackShockTime;

    public BoxingGameBattleForm(Node node, BoxingGameForm mainForm) : base(node)
    {
        (this.mainForm, ring, result) = (mainForm, new(node, mainForm), new(node.Find("ResultNode"), mainForm));
        processSlider = node.Find<Slider>("Process");
        processSlider.Node.IgnoresPointer = true;
        node.Add<PointerArea>().Pressed += _ => OnPointerDown();
    }

    /// <summary>The knockouts so far.</summary>
    public int level { get; private set; }

    public int score
    {
        get;
        private set
        {
            field = value;
            Node.SetText("ScoreContent/Score", $"得分：{value}");
        }
    }

    /// <summary>The power bar, from 0 to 1.</summary>
    public float process { get; private set => processSlider.Value = field = value; }

    public BoxingState state { get; private set; }

    /// <summary>
    /// LevelInit puts a new swing here for each level, so a routine that outlives a level must read
    /// this property again rather than keep the object.
    /// </summary>
    public SandBagSwing Swing { get; private set; } = new(0);

    /// <summary>The tutorial holds the bag still.</summary>
    public bool Pause { get; private set; }

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        level = 0;
        score = 0;
        Node.SetActive("ScoreContent", true);
        // Clears Pause as well, without which Update would leave the bag standing.
        ShowGuide(false);
        LevelInit();
        if (mainForm.NeedGuide) Routines.Start(Scope, Guide());
    }

    public override void CloseForm()
    {
        base.CloseForm();
        result.Hide();
    }

    public override void Update()
    {
        if (state == BoxingState.Swinging && !Pause)
        {
            Swing.CheckNextAngle(Time.Delta);
            if (Swing.CheckHit() == SandBagSwing.HitsBoxer) Routines.Start(Scope, ShowResult());
        }
        ring.Follow(Swing);
    }

    protected override void AddEvent() => result.Listen(Events);

    void LevelInit()
    {
        state = BoxingState.Swinging;
        Swing = new(level);
        process = 0;
        combo = 0;
        ring.ShowCharacter(level);
        ring.Follow(Swing);
        Routines.Start(Scope, ControlHint());
    }

    void OnPointerDown()
    {
        if (state == BoxingState.Swinging && Swing.canHit) Strike(Swing.CheckHit());
        else if (state == BoxingState.Fever) StrikeInFever();
        else if (state == BoxingState.Over) result.Tap();
    }

    void Strike(int hitLevel)
    {
        if (hitLevel >= SandBagSwing.Good)
        {
            Attack(hitLevel);
        }
        else if (hitLevel == SandBagSwing.OutOfReach && Swing.RelativeAngle < SandBagSwing.earlyAngle)
        {
            // A tap that comes too early costs the player this chance: OnPointerDown ignores
            // further taps while canHit is false. A tap that is neither good nor this early
            // changes nothing.
            Swing.canHit = false;
            ring.ShowMiss();
            GMDebug.Log("Miss Hit");
        }
    }

    void Attack(int hitLevel)
    {
        var isPerfect = hitLevel > SandBagSwing.Good;
        Swing.Hit();
        score += isPerfect ? PerfectScoreBase + ScorePerGrade * hitLevel : GoodScore;
        process += isPerfect ? PerfectPower : GoodPower;
        ring.Follow(Swing);

        // Five good hits and a perfect one make exactly 1, which floats need not agree on.
        if (MathF.Round(process, 3) >= 1) Routines.Start(Scope, ShowFinalAttack());
        else ring.ShowHit(isPerfect);
    }

    void StrikeInFever()
    {
        process -= FeverTapCost;
        score += FeverScore;
        finalAttackShockTime = PushSeconds;
        // The push starts from 4 at least and goes a twentieth of the way to 10, so a bag at rest
        // moves to 4.3, and a tap at 4.3 brings it to 4.585. Quick taps thus lift it ever more
        // slowly.
        Swing.RelativeAngle = float.Lerp(Math.Max(LeastPush, Swing.RelativeAngle), MostPush, PushGain);
        ring.Follow(Swing);
        ring.ShowFeverHit(++combo);
    }

    IEnumerator<Wait> ShowFinalAttack()
    {
        state = BoxingState.FeverStart;
        process = 1;
        Swing.angle = 0;
        finalAttackShockTime = 0;
        ring.ShowFeverStart();
        yield return Wait.Seconds(FeverStartSeconds);

        // Left alone, a full bar lasts 1 / 0.25 = 4 seconds, and each tap shortens that by 0.03 /
        // 0.25 = 0.12. A tap may take the bar below zero, so it is set to 0 after the loop.
        for (state = BoxingState.Fever; process > 0; process -= FeverDrain * Time.Delta)
        {
            if (finalAttackShockTime > 0) finalAttackShockTime -= Time.Delta;
            else Sink();
            yield return Wait.NextFrame;
        }

        state = BoxingState.Charging;
        process = 0;
        ring.ShowCharge();
        yield return Wait.For(Timers.After(Scope, ChargeSeconds, null, onStep: _ => Sink()));

        state = BoxingState.Knockout;
        Swing.angle = 0;
        ring.ShowFinalBlow();
        yield return Wait.Seconds(SecondsUntilKO);
        ring.ShowKnockout();
        yield return Wait.Seconds(KOSeconds);
        level++;
        LevelInit();
    }

    /// <summary>
    /// Takes 6% of what is left at each step, whatever its length: 10 becomes 9.4, then 8.836.
    /// </summary>
    void Sink() => Swing.angle = float.Lerp(Swing.angle, 0, SinkingPart);

    IEnumerator<Wait> ShowResult()
    {
        var face = level switch { < 3 => 1, < 6 => 2, _ => 3 };
        Node.SetImage("ResultNode/FlagContent/ResultEmoji", $"MiniGame_BoxingGame/mini_tx_touxiang_0{face}");
        // If canHit is still set, no early tap was spent and the text blames slowness; otherwise
        // it says that the tap came too soon.
        Node.SetText("ResultNode/FlagContent/ResultText", Swing.canHit ? "反应慢半拍" : "按早了!");
        // Set before the first wait, so that Update stops moving the bag and taps go to the result
        // panel while the defeat plays.
        state = BoxingState.Over;
        result.Report(score);
        yield return Wait.For(Routines.Start(Scope, ring.Defeat(Swing)));
        Node.SetActive("ScoreContent", false);
        result.Show();
    }
}
