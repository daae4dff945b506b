namespace Tavoro.Hotfix;

/// <summary>What all boss fights show and sound alike: the entrance, the blows, the boss's temper, and either ending.</summary>
sealed class BossArena
{
    const int FightMusic = 2;
    const int RoarSound = 20178, FallSound = 20175, BossBlowSound = 20022;
    const int Trails = 3;
    const float HeroEntersBy = 420;

    /// <summary>The boss rears up whenever it has lost another of so many parts of its health.</summary>
    const int Tempers = 3;

    static readonly (float Tilt, bool FromRight)[] Strokes = [(24, false), (-28, true), (-10, false), (36, true)];
    static readonly Vector2 BlowScatter = new(170, 90);

    /// <summary>Lifts the numbers over the boss's head.</summary>
    static readonly Vector2 NumberShift = new(0, 130);

    static readonly Color PlainLight = Color.Rgb(0x58b4ff), HeavyLight = Color.Rgb(0xffa62e);

    readonly Organism boss;
    readonly UIHero hero;
    readonly Node tapArea, target;
    readonly Animator banner;
    readonly Crescent[] trails;
    int strokes, temper;

    /// <param name="scene">Holds the template FightEffects, the hero and the tap area.</param>
    /// <param name="clockFace">What beats in the last seconds.</param>
    public BossArena(Node scene, Node bossSlot, Node clockFace, string heroPath = "Hero", string tapPath = "Click")
    {
        (boss, hero) = (new(bossSlot), new(scene.Find(heroPath)));
        (tapArea, target) = (scene.Find(tapPath), scene.Find("Effects/Target"));
        banner = scene.Find("Effects/Banner").Add<Animator>();
        Clock = new(clockFace, scene.Find("Effects/Alarm"));
        trails = [.. Enumerable.Range(0, Trails).Select(_ => new Node("Trail", target).Add<Crescent>())];
        tapArea.Add<PointerArea>().Pressed += _ => Tapped?.Invoke();
    }

    /// <summary>Raised as the finger comes down, not when it lifts: a fight is a matter of timing.</summary>
    public event Action? Tapped;

    public FightClock Clock { get; }

    /// <summary>The name of a boss's model, if it has one.</summary>
    public static string NameOf(int modelId, string unnamed) =>
        HotfixGameEntry.DataTable.Find<GMModelInfo>(modelId)?.Name is [_, ..] name ? name : unnamed;

    /// <summary>Lets the boss come down and the hero step in.</summary>
    public void Enter(int modelId)
    {
        SceneMusic.TakeOver(FightMusic);
        SoundExtension.PlaySound(BattleSound.BossIncoming);
        (temper, boss.Node.Nudge) = (0, Vector2.Zero);
        Clock.Reset();
        boss.SetData(modelId, isFront: true);
        boss.Animation?.Play("enter_boss", fadeInSeconds: 0);
        hero.SetData(UserDao.Instance.UserData.mRoleAniPartData, isFront: false);
        hero.Node.Nudge = new(-HeroEntersBy, 0);
        Tween.Start(hero.Node.Scope, 0.4f, part => hero.Node.Nudge = new((part - 1) * HeroEntersBy, 0)).Eased(Ease.OutCubic);
        banner.Play("fight_begins", fadeInSeconds: 0);
    }

    /// <summary>Shows a blow of the hero, and the boss's flinch.</summary>
    public void Strike(bool isHeavy = false)
    {
        boss.PlayBeHurt();
        hero.PlayAttack();
        var (trail, (tilt, fromRight)) = (trails[strokes % Trails], Strokes[strokes++ % Strokes.Length]);
        var point = Chance.Within(BlowScatter);
        (trail.Node.LocalPosition, trail.Node.Rotation, trail.Node.Scale) = (point, tilt, new(fromRight ? -1 : 1, 1));
        trail.Color = isHeavy ? HeavyLight : PlainLight;
        trail.Play(delay: 0);
        FxDao.Instance.Play(target, isHeavy ? BattleEffects.CriticalBlow : BattleEffects.Blow, point, order: 0);
    }

    /// <summary>Floats the damage of a tap up, at a sorting order.</summary>
    public static void ShowDamage(string amount, int order) =>
        HotfixGameEntry.BattleNum.ShowDamageItem(amount, crit: false, order, NumberShift);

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
        FxDao.Instance.Play(target, BattleEffects.BossFall, order: 0)?.Node.Scale = new(1.6f);
        SoundExtension.PlaySound(FallSound);
        End();
    }

    /// <summary>The boss strikes back.</summary>
    public void Lose()
    {
        Rear(BossBlowSound);
        hero.PlayBeHurt();
        End();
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
