namespace Tavoro.Hotfix;

/// <summary>What all boss fights show and sound alike: the entrance, the blows, the boss's temper, and either ending.</summary>
sealed class BossArena
{
    const int FightMusic = 2;
    const int RoarSound = 20178, FallSound = 20175;
    const int Trails = 4;
    const float HeroEntersBy = 420;

    /// <summary>Every so many blows one lands harder, and of these every third lands hardest.</summary>
    const int HardEach = 5, HardestEach = 15;

    const float ShakeSeconds = 0.2f;

    /// <summary>The boss rears up whenever it has lost another of so many parts of its health.</summary>
    const int Tempers = 3;

    /// <summary>The ways from the hero through the boss: both ends from where the blow lands, and how high the arc is beside its natural shape.</summary>
    static readonly (Vector2 From, Vector2 To, float Height)[] Strokes =
    [
        (new(-760, -470), new(240, -250), 2.5f),
        (new(-620, -200), new(340, 380), -1),
        (new(-700, -400), new(330, -120), 1.4f),
        (new(-420, -640), new(330, -20), 1.5f),
    ];

    /// <summary>What a plain, a hard and a hardest blow show, and how far they shake the boss.</summary>
    static readonly (int Effect, float Shake)[] Blows = [(BattleEffects.Blow, 0), (BattleEffects.StrongBlow, 7), (BattleEffects.MightyBlow, 14)];

    static readonly Vector2 BlowScatter = new(150, 90);

    /// <summary>Lifts the numbers over the boss's head.</summary>
    static readonly Vector2 NumberShift = new(0, 130);

    static readonly Color PlainLight = Color.Rgb(0x3a8cff), HeavyLight = Color.Rgb(0xffa62e);

    readonly Organism boss;
    readonly UIHero hero;
    readonly Node tapArea, target;
    readonly Animator banner;
    readonly Crescent[] trails;
    readonly Node? medal, prize;
    int blows, temper;

    /// <param name="scene">Holds the template FightEffects, the hero and the tap area.</param>
    /// <param name="clockFace">What beats in the last seconds.</param>
    public BossArena(Node scene, Node bossSlot, Node clockFace, string heroPath = "Hero", string tapPath = "Click")
    {
        (boss, hero) = (new(bossSlot), new(scene.Find(heroPath)));
        (tapArea, target) = (scene.Find(tapPath), scene.Find("Effects/Target"));
        banner = scene.Find("Effects/Banner").Add<Animator>();
        Clock = new(clockFace, scene.Find("Effects/Alarm"));
        (medal, prize) = (scene.TryFind("Medal"), scene.TryFind("Prize"));

        // Behind the hero, whose arm begins them.
        var sweeps = new Node("Sweeps", scene) { SiblingIndex = hero.Node.SiblingIndex };
        trails = [.. Enumerable.Range(0, Trails).Select(_ => new Node("Trail", sweeps).Add<Crescent>())];
        tapArea.Add<PointerArea>().Pressed += _ => Tapped?.Invoke();
    }

    /// <summary>Raised as the finger comes down, not when it lifts: a fight is a matter of timing.</summary>
    public event Action? Tapped;

    public FightClock Clock { get; }

    /// <summary>Whether the boss loses gold, which then bursts out under hard blows.</summary>
    public bool HasGold { get; init; }

    /// <summary>The name of a boss's model, if it has one.</summary>
    public static string NameOf(int modelId, string unnamed) =>
        HotfixGameEntry.DataTable.Find<GMModelInfo>(modelId)?.Name is [_, ..] name ? name : unnamed;

    /// <summary>Lets the boss leap up and the hero step in. A level stands at the boss's head.</summary>
    public void Enter(int modelId, string level = "")
    {
        SoundExtension.PlaySound(FightMusic);
        SoundExtension.PlaySound(BattleSound.BossIncoming);
        blows = 0;
        temper = 0;
        boss.Node.Nudge = Vector2.Zero;
        Clock.Reset();
        boss.SetData(modelId, isFront: true);
        medal?.Find<Image>("BossHead").Load(HeadOf(modelId));
        medal?.SetActive("Level", level.Length > 0);
        medal?.SetText("Level/Text", level);
        prize?.Active = true;
        boss.Animation?.Play("enter_boss", fadeInSeconds: 0);
        hero.SetData(UserDao.Instance.UserData.mRoleAniPartData, isFront: false);
        hero.Node.Nudge = new(-HeroEntersBy, 0);
        Tween.Start(hero.Node.Scope, 0.4f, part => hero.Node.Nudge = new((part - 1) * HeroEntersBy, 0)).Eased(Ease.OutCubic);
        banner.Play("fight_begins", fadeInSeconds: 0);
    }

    /// <summary>Shows a blow of the hero, the boss's flinch, and the damage at a sorting order if it is given.</summary>
    public void Strike(bool isHeavy = false, string damage = "", int order = 0)
    {
        blows++;
        var force = isHeavy || blows % HardestEach == 0 ? 2 : blows % HardEach == 0 ? 1 : 0;
        var point = target.Position + Chance.Within(BlowScatter);
        boss.PlayBeHurt();
        hero.PlayAttack();
        Sweep(point, force == 2 ? HeavyLight : PlainLight);
        FxDao.Instance.Play(target, Blows[force].Effect, order: 0)?.Node.Position = point;
        if (force > 0) boss.Node.Shake(Blows[force].Shake, ShakeSeconds);
        if (force > 0) SpillGold(point);
        if (damage.Length > 0) ShowDamage(damage, force, order);
    }

    /// <summary>Shows an effect where the finger is.</summary>
    public void MarkTap(int effectId) => FxDao.Instance.Play(tapArea, effectId, tapArea.ToLocal(Input.Position));

    /// <summary>Lets the boss answer to how much of its health is left, from 0 to 1.</summary>
    public void Provoke(double healthLeft)
    {
        var reached = (int)((1 - healthLeft) * Tempers);
        if (reached <= temper || healthLeft <= 0) return;

        temper = reached;
        Rear(RoarSound);
    }

    /// <summary>The boss falls.</summary>
    public void Win()
    {
        boss.PlayDead();
        prize?.Active = false;
        FxDao.Instance.Play(target, BattleEffects.BossFall, order: 0)?.Node.Scale = new(1.6f);
        SpillGold(target.Position);
        SoundExtension.PlaySound(FallSound);
        End();
    }

    /// <summary>The boss strikes back.</summary>
    public void Lose()
    {
        Rear(BattleSound.BossBlow);
        hero.PlayBeHurt();
        End();
    }

    static void ShowDamage(string damage, int force, int order)
    {
        if (force == 0) HotfixGameEntry.BattleNum.ShowDamageItem(damage, crit: false, order, NumberShift);
        else HotfixGameEntry.BattleNum.ShowHardBlowItem(damage, isHardest: force == 2, order, NumberShift);
    }

    /// <summary>The head that goes with a boss's picture: a giant's has the name of its figure.</summary>
    static string HeadOf(int modelId) => HotfixGameEntry.DataTable.Find<GMModelInfo>(modelId)?.FrontAssetsPath switch
    {
        null => "",
        "Scene/battle-boss" => "Head/boss-inferno",
        var picture => picture.Replace("Scene/giant-", "Head/boss-"),
    };

    /// <summary>Draws the light of a stroke from the hero through a canvas point.</summary>
    void Sweep(Vector2 point, Color light)
    {
        var (trail, (from, to, height)) = (trails[blows % Trails], Strokes[blows % Strokes.Length]);
        var way = to - from;
        var scale = new Vector2(1, height) * way.Length() / Crescent.Span;
        var up = Vector2.Normalize(new(-way.Y, way.X));
        trail.Node.Scale = scale;
        trail.Node.Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
        trail.Node.Position = point + (from + to) / 2 + up * Crescent.EndDepth * scale.Y;
        trail.Color = light;
        trail.Play(delay: 0);
    }

    void SpillGold(Vector2 point)
    {
        if (HasGold) FxDao.Instance.Play(target, BattleEffects.BossGold, order: 0)?.Node.Position = point;
    }

    void Rear(int soundId)
    {
        boss.Play("attack_roar", force: true);
        boss.Node.Shake(18, 0.6f);
        SoundExtension.PlaySound(soundId);
    }

    void End()
    {
        hero.HideInbornGas();
        Clock.Reset();
    }
}
