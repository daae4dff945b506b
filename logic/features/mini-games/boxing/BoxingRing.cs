/*
 * Shows and sounds what the battle form decides, and keeps no score or rules itself. ShowCharacter
 * picks the boxer and bag of a level and must come before the blows of that level, since the other
 * methods act on the pair it leaves in boxer and sandBag. Follow copies the swing to the screen
 * and remembers the side, and the Show methods play single moments. The knockout runs on from the
 * boxer's frame events, and a bag that has finished reeling goes back to waiting by its own event.
 */
namespace Tavoro.Hotfix;

/// <summary>What is seen and heard of a boxing game: the boxer and the bag of each level, their animations, effects and shakes.</summary>
sealed class BoxingRing
{
    const int KOSound = 14101, ChargeSound = 14102, MissSound = 14104, StaggerSound = 14105, FallSound = 14106;

    /// <summary>The first boxer's blows; each further boxer's lie ten higher.</summary>
    const int LightHitSound = 14111, OtherLightHitSound = 14112, HeavyHitSound = 14113, FinalHitSound = 14114, SoundsPerBoxer = 10;

    /// <summary>The boxer who knows only two blows.</summary>
    const int TwoFistedBoxer = 2;

    const float SecondsUntilIdle = 0.75f, BoxerShakeSeconds = 0.2f, BoxerShakeReach = 30, ComboSeconds = 0.5f, ComboSwell = 0.1f;

    const string FeverGlow = "Process/eff_minigame_nuqi_glow/glow", ChargeEffect = "EffectNode/eff_minigame_xuli/ci";

    /// <summary>Places with the boxer on the left, in canvas units.</summary>
    static readonly Vector2 BoxerPlace = new(-300, -425), FeverHintPlace = new(200, -600), AboveBoxer = new(0, 270);

    /// <summary>Where blows land, from the head of the post, and how far they scatter.</summary>
    static readonly Vector2 HitPoint = new(-70, -420), HitScatter = new(14, 28);

    readonly Node page, boxerNode, sandBagNode;
    readonly GameCenterEntryBaseForm mainForm;
    readonly Text comboText;
    readonly Animator[] boxerList, sandBagList;
    Animator boxer, sandBag;
    Job? boxerWait, comboPulse;
    int boxerId, lastFeverHit, away = 1;
    bool isBeaten;

    public BoxingRing(Node page, GameCenterEntryBaseForm mainForm)
    {
        (this.page, this.mainForm, comboText) = (page, mainForm, page.Find<Text>("Combo/ComboNum"));
        (boxerNode, sandBagNode) = (page.Find("CharacterNode/Boxer"), page.Find("CharacterNode/SandBag"));
        (boxerList, sandBagList) = (Roles(boxerNode), Roles(sandBagNode));
        (boxer, sandBag) = (boxerList[0], sandBagList[0]);
        foreach (var role in boxerList) role.FrameEvent += BoxerAnimEventHandler;
        foreach (var role in sandBagList) role.Completed += SandBagAnimEventHandler;

        var font = AssetUtility.GetBitmapFontAsset("MiniGameFont/BoxingGameFont");
        GameEntry.Resource.LoadAsset<BitmapFont>(font, loaded => comboText.BitmapFont = loaded,
            failure => GMDebug.LogError($"Can not load Font '{font}' with error message '{failure.Message}'."));
    }

    /// <summary>
    /// Looked up beside the current boxer at each use, so it changes along with him.
    /// </summary>
    Animator Glove => boxer.Node.Parent!.Find<Animator>("Glove");

    /// <summary>Brings on the pair of a level, and clears away what the level before has left.</summary>
    public void ShowCharacter(int level)
    {
        // Boxers and bags wrap round separately, each by the length of its own list. The index
        // also picks the sounds and the hit effect.
        boxerId = level % boxerList.Length;
        isBeaten = false;
        boxer = boxerList[boxerId];
        sandBag = sandBagList[level % sandBagList.Length];
        // The parent is switched rather than the role, because it holds the glove too.
        foreach (var role in boxerList.Concat(sandBagList)) role.Node.Parent!.Active = role == boxer || role == sandBag;
        foreach (var role in (Animator[])[boxer, Glove, sandBag]) role.Stop();
        foreach (var path in (string[])["FinalAttackHint", "KOHint", "Combo", "Perfect", FeverGlow, ChargeEffect])
            page.SetActive(path, false);
        PlayBoxer("wait_1");
        sandBag.Play("wait_1");
        sandBagNode.Pulse(0.15f, ComboSeconds);
    }

    /// <summary>Draws the bag at its angle, and the boxer on his side.</summary>
    public void Follow(SandBagSwing swing)
    {
        // Kept for the effects that Sided places later, so a caller draws the swing first, as
        // Attack does before ShowHit.
        away = swing.Away;
        sandBagNode.Rotation = swing.angle;
        boxerNode.AnchoredPosition = Sided(BoxerPlace);
        boxerNode.Scale = sandBag.Node.Parent!.Scale = Sided(Vector2.One);
        // Lit while a tap would score, by the same test that Strike uses.
        boxerNode.SetActive("Reach", !isBeaten && swing.canHit && swing.CheckHit() >= SandBagSwing.Good);
    }

    /// <summary>Stills the pair and lifts it between a layer's shade and its words; null puts it back.</summary>
    public void Spotlight(Node? layer)
    {
        // The order sets who lies on top. In a layer of shade and words, the boxer joins as third
        // child and takes index 1, then the bag joins as fourth and takes index 2, which leaves
        // the words last.
        foreach (var fighter in layer is null ? (Node[])[sandBagNode, boxerNode] : [boxerNode, sandBagNode])
        {
            fighter.SetParent(layer ?? page.Find("CharacterNode"));
            if (layer != null) fighter.SiblingIndex = layer.Children.Count - 2;
        }
        if (layer is null) return;
        foreach (var role in (Animator[])[boxer, Glove, sandBag]) role.Freeze();
    }

    public void ShowMiss()
    {
        SoundExtension.PlaySound(MissSound);
        // Moves the glove alone; the boxer keeps his animation, and a pending return to waiting is
        // not called off.
        Glove.Play("attack_1");
    }

    public void ShowHit(bool isPerfect)
    {
        Punch(Chance.OneOf([1, 2]));
        if (isPerfect) Praise();
        else ShakeBoxer();
        LandBlow(isPerfect ? HeavyHitSound : LightHit);
    }

    public void ShowFeverStart()
    {
        Punch(lastFeverHit = 2);
        sandBag.Play("wait_1", times: 1);
        PlayHitSound(LightHit);
        Play("EffectNode/eff_shanping", boxerNode.ToCanvas(AboveBoxer));
        Play(FeverGlow);
        page.Find("FinalAttackHint").AnchoredPosition = Sided(FeverHintPlace);
        page.SetActive("FinalAttackHint", true);
    }

    public void ShowFeverHit(int combo)
    {
        var choice = boxerId == TwoFistedBoxer ? 1 : Chance.OneOf([1, 2]);
        // Picks a blow other than the last: after 2, a choice of 1 stays 1 and a choice of 2
        // becomes 3. The two-fisted boxer's choice is fixed at 1, so he alternates 2, 1, 2,
        // starting from the 2 that ShowFeverStart sets.
        Punch(lastFeverHit = choice >= lastFeverHit ? choice + 1 : choice);
        GameEntry.Platform.Vibrate(3);
        mainForm.DoShakeScreen(0.1f, 0.5f, 10);
        LandBlow(LightHit);

        var display = comboText.Node.Parent!;
        display.Active = true;
        comboText.Value = $"x{combo}";
        // Stops the pulse of the tap before, or two tweens would set the same Swell.
        comboPulse?.Cancel();
        // Swells to 1.1 within 0.1 seconds and is back at 1 after 0.5. The tween is linear because
        // Pulse already bends the curve.
        comboPulse = Tween.Start(display.Scope, ComboSeconds, part => display.Swell = 1 + ComboSwell * Pulse(part)).Eased(Ease.Linear);
    }

    public void ShowCharge()
    {
        PlayBoxer("xuli_1");
        Play(ChargeEffect, boxerNode.ToCanvas(AboveBoxer));
        SoundExtension.PlaySound(ChargeSound);
        page.SetActive("FinalAttackHint", false);
    }

    public void ShowFinalBlow()
    {
        page.SetActive(ChargeEffect, false);
        // While this animation is current, BoxerAnimEventHandler answers its frame events with the
        // blows.
        PlayBoxer("skill_1");
        ShakeHard(vibration: 10);
    }

    public void ShowKnockout()
    {
        page.SetActive("KOHint", true);
        page.Find("KOHint").Pulse(0.5f, ComboSeconds);
        page.SetActive(FeverGlow, false);
        SoundExtension.PlaySound(KOSound);
    }

    /// <summary>The boxer is hit: he staggers while the bag gloats, or he goes down.</summary>
    public IEnumerator<Wait> Defeat(SandBagSwing swing)
    {
        // Keeps the Reach mark dark, since the form goes on calling Follow after the game is over.
        isBeaten = true;
        var staggers = Chance.OneOf([true, false]);
        SoundExtension.PlaySound(staggers ? StaggerSound : FallSound);
        PlayBoxer(staggers ? "die_2" : "die_1");
        sandBag.Play("wait_1");
        // The form waits for this routine before it shows the result: 1.5 seconds when he
        // staggers, 1.3 when he falls.
        if (staggers)
        {
            ShakeBoxer();
            yield return Wait.Seconds(0.5f);
            sandBag.Play("Victory_1", times: 1);
            swing.angle = 0;
            yield return Wait.Seconds(1);
        }
        else
        {
            yield return Wait.Seconds(1.3f);
            PlayBoxer("dengtui_1");
        }
    }

    static int LightHit => Chance.OneOf([LightHitSound, OtherLightHitSound]);

    static Animator[] Roles(Node parent) => [.. parent.GetAllInChildren<Animator>().Where(animator => animator.Node.Name == "Role")];

    // Up quickly in the first fifth, then down along a quarter circle.
    static float Pulse(float part) => part < 0.2f ? Ease.OutSine.At(part / 0.2f) : 1 - MathF.Sqrt(1 - MathF.Pow((1 - part) / 0.8f, 2));

    /// <summary>
    /// Mirrors a place by its X: with away at -1, the boxer's -300 becomes 300 and his height
    /// stays.
    /// </summary>
    Vector2 Sided(Vector2 place) => place with { X = place.X * away };

    void PlayBoxer(string animation)
    {
        // A return to waiting that is still due from an earlier punch would cut this animation
        // short.
        boxerWait?.Cancel();
        boxer.Play(animation);
        Glove.Play(animation);
    }

    void Punch(int number)
    {
        PlayBoxer($"attack_{number}");
        // Set after PlayBoxer, which cancels whatever boxerWait holds.
        boxerWait = Timers.After(page.Scope, SecondsUntilIdle, () => PlayBoxer("wait_1"));
    }

    void LandBlow(int sound)
    {
        sandBag.Play($"unattack_{Chance.OneOf([1, 2])}");
        Play($"EffectNode/eff_minigame_hit0{boxerId + 1}/ci", sandBagNode.ToCanvas(Sided(HitPoint) + Chance.Within(HitScatter)));
        PlayHitSound(sound);
    }

    /// <summary>
    /// The third boxer, with index 2, turns 14111 into 14131.
    /// </summary>
    void PlayHitSound(int sound) => SoundExtension.PlaySound(sound + SoundsPerBoxer * boxerId);

    void Play(string effectPath, Vector2? point = null)
    {
        var effect = page.Find<Effect>(effectPath);
        effect.Node.Active = true;
        effect.Node.Position = point ?? effect.Node.Position;
        effect.Play();
    }

    void Praise()
    {
        page.SetActive("Perfect", true);
        page.Find<Animator>("Perfect").Play("float", fadeInSeconds: 0);
        ShakeHard(vibration: 6);
    }

    void ShakeHard(int vibration)
    {
        GameEntry.Platform.Vibrate(vibration);
        mainForm.DoShakeScreen(0.2f, 1, 20);
    }

    void ShakeBoxer()
    {
        var character = boxer.Node.Parent!;
        Tween.Start(character.Scope, BoxerShakeSeconds, part => character.Nudge = new(ScreenShake.Swing(part) * BoxerShakeReach, 0))
            .Eased(Ease.Linear);
    }

    // The knockout's frame events: a flurry, and then the blow that sends the bag away.
    void BoxerAnimEventHandler(string name)
    {
        // Frame events of other animations end here, so ordinary punches do not set off the
        // knockout's blows.
        if (boxer.Current != "skill_1") return;
        ShakeHard(vibration: 10);
        if (name.StartsWith("attack", StringComparison.Ordinal))
        {
            LandBlow(LightHit);
            return;
        }
        // Any event whose name does not start with "attack" counts as the final blow.
        sandBag.Play("die_1");
        PlayHitSound(FinalHitSound);
        Play("EffectNode/eff_minigame_hit_final/ci", boxer.Node.Parent!.Find("FinalHitPoint").Position);
    }

    void SandBagAnimEventHandler(string animation)
    {
        // Other animations are left as they end, so a bag that was knocked out is not set waiting
        // again until ShowCharacter does so.
        if (animation.StartsWith("unattack_", StringComparison.Ordinal)) sandBag.Play("wait_1");
    }
}
