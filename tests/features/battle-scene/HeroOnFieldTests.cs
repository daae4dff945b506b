/*
 * Checks the hero on the battle field: his place and size, the damage of taps, skill and automatic
 * blows, the numbers that float up, and the parts he wears. Most damage tests give the enemy a
 * known amount of hit points with Toughen and compare LostSince with multiples of TapDamage. That
 * holds only without critical hits, which is why they first grant -100 to Crit. Tests of parts
 * read the loaded HeroPiece entities through Worn, which returns those of a shadow as well.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class HeroOnFieldTests : IDisposable
{
    const string Numbers = "Num Instances";

    readonly Battlefield scene = new();

    Game Game => scene.Game;

    BattleDao Dao => scene.Dao;

    /// <summary>
    /// Worked out anew at each use from the hero's present power, without critical hits.
    /// </summary>
    int TapDamage => Whole(Dao.HeroNowHurt());

    [Fact]
    public void The_hero_fills_the_field_until_his_first_mercenary_stands_beside_him()
    {
        var hero = Assert.Single(scene.All<HeroEntiy>()).Node;
        Assert.True(hero.Scale.X > 1);

        // The hire is only pretended to the game, so this count may differ from the server's.
        Game.MayDiffer(TaskEvent.MercenariesHired);
        Game.Pretend(Constant.SocketKey.Command_MercenaryUpgradeLevel, new UpgradeLevelRecData { mConfigId = 1, mLevel = 1 });
        Game.Wait(1);

        Assert.Single(scene.All<MercenaryBaseEntiy>());
        Assert.Equal((Vector2.One, Field.Place(Constant.DataKey.RolePos)), (hero.Scale, hero.WorldPosition));
    }

    [Fact]
    public void Every_tap_hurts_sounds_and_floats_the_damage_that_it_did()
    {
        scene.Grant((EnumPropertyType.Crit, 40));
        UserDao.Instance.UserData.mRoleLevel = 25;
        // Works the hero's damage out again for the level that was just written.
        Dao.CalHeroDps(25, tryCal: false);
        scene.Toughen();
        List<Voice> voices = [];
        Sound.Started += voices.Add;

        HashSet<string> looks = [];
        for (var tap = 1; tap <= 40; tap++)
        {
            // Taken before each tap, so that both checks concern this one blow.
            var (before, heard) = (Dao.BattleEnemyHp, voices.Count);
            scene.Tap();

            // The last one is the newest, as Floating returns the oldest first.
            var number = scene.Floating(Numbers)[^1];
            // The node's name tells whether the blow was critical and the multiplier applies. The
            // number must then match both the rule and the hit points really lost.
            var hurt = Dao.HeroNowHurt() * (number.Node.Name == "CritText" ? Dao.GetHeroCirtDamage(false) : BigNum.one);
            Assert.Equal(hurt.Show(isCurrency: true), number.Value);
            Assert.Equal($"{LostSince(before)}", number.Value);
            // The combo counts on with each tap, and a new count replaces the old text.
            Assert.Equal($"连击 {tap}", Assert.Single(scene.Floating("DoubleHit Num Instances")).Value);
            Assert.True(voices.Count > heard);
            looks.Add(number.Node.Name);
        }

        // Both looks must have come up. At a chance of 40 percent, 40 taps without a critical hit
        // are rarer than one in a hundred million.
        Assert.Equal(["CritText", "Text"], looks.Order());
        Game.Wait(1);
        Assert.Empty(scene.Floating(Numbers));
    }

    [Fact]
    public void Fast_blows_all_count_but_only_a_few_show_and_none_on_top_of_another()
    {
        scene.Grant((EnumPropertyType.Crit, -100));
        var before = scene.Toughen();

        for (var step = 0; step < 36; step++)
        {
            // Fires the attack directly, one for each step, which is faster than scene.Tap with
            // its wait of 0.2 seconds.
            GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.Attack));
            Game.Step();
        }

        Assert.Equal(36 * TapDamage, LostSince(before));
        var places = scene.Floating(Numbers).ConvertAll(text => text.Node.Position);
        Assert.InRange(places.Count, 5, ParamDao.Instance.DamageNumLimit);
        // Of the five newest, each finds itself at distance 0, so another one nearer than 70
        // breaks the Single.
        var newest = places[^5..];
        Assert.All(newest, place => Assert.Single(newest, other => Vector2.Distance(place, other) < 70));
    }

    [Fact]
    public void With_numbers_switched_off_blows_and_gold_still_count()
    {
        // True switches the numbers off.
        SocialDao.Instance.SwitchValues[Constant.Setting.HurtValue] = true;
        scene.Kill();
        Assert.Empty(scene.Floating(Numbers));

        // Nobody taps the gold. It pays by itself, and that too must show no number.
        Game.Until(() => UserDao.Instance.Money > BigNum.zero);
        Game.Settle();
        Assert.Empty(scene.Floating("GoldNumNode"));
    }

    [Fact]
    public void The_skill_strikes_once_at_its_frame_and_no_tap_counts_until_it_is_over()
    {
        scene.Grant((EnumPropertyType.Shengji, 5000), (EnumPropertyType.Crit, -100));
        var before = scene.Toughen();
        // The fraction is cut after the multiplication, since cutting the tap damage first could
        // give a smaller result.
        var skill = Whole(Dao.HeroNowHurt() * TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.Shengji));

        scene.Fire(HeroEventType.SkillAttack);
        scene.Tap();
        // Neither the skill nor the tap has hurt the enemy yet. The next check shows that the tap
        // was dropped and not merely put off.
        Assert.Equal(before, Dao.BattleEnemyHp);

        Game.Wait(1);
        Assert.Equal(skill, LostSince(before));
        scene.Tap();
        Assert.Equal(skill + TapDamage, LostSince(before));
    }

    /// <summary>
    /// Nine blows in 1.9 seconds fit one every 0.2 seconds, with the ninth at 1.8. The last source
    /// must deal none at all in that time.
    /// </summary>
    [Theory]
    [InlineData(HeroEventType.FireFlyPigAutoAttack, 9)]
    [InlineData(HeroEventType.FireSSkillAttack, 9)]
    [InlineData(HeroEventType.FireAutoAttack, 0)]
    public void Automatic_blows_keep_their_rate_and_do_not_outlive_the_body_that_was_told(HeroEventType source, int blows)
    {
        scene.Grant((EnumPropertyType.Crit, -100));
        var before = scene.Toughen();
        scene.Fire(source, true);
        Game.Wait(1.9);
        Assert.Equal(blows * TapDamage, LostSince(before));

        // The same body comes back from the pool, and nobody has said "off".
        var body = Assert.Single(scene.All<HeroBodyEntiy>());
        scene.Fire(HeroEventType.HideHero);
        HotfixGameEntry.Procedure.GetProcedure<ProcedureHotfixMain>()!.StartGame(GameMode.Arcade);
        scene.Fire(BattleEventType.InitRole);
        // A new baseline for the second life of the body, in which a whole second must pass
        // without a blow.
        before = scene.Toughen();
        Game.Wait(1);
        // Proves that the pool returned the same object, without which the check of its leftover
        // state would mean nothing.
        Assert.Same(body, Assert.Single(scene.All<HeroBodyEntiy>()));
        Assert.Equal(before, Dao.BattleEnemyHp);
    }

    [Fact]
    public void A_new_look_replaces_only_the_parts_that_differ_on_hero_and_shadow_alike()
    {
        const int Bow = 60011, Gown = 60012;
        scene.Fire(BattleEventType.FireShadowAttack);
        // Remembers the ids of the loaded heads. Equal ids after the change show that the
        // untouched part was not loaded anew.
        var heads = Worn(HeroPart.Head).ConvertAll(head => head.Data.Id);
        var look = UserDao.Instance.Parts;
        look.mWeapon = Bow;
        look.mBody = Gown;

        scene.Fire(HeroEventType.ChangePart, look);

        // Two of each, one on the hero and one on his shadow.
        Assert.Equal([Bow, Bow], Worn(HeroPart.Weapon).Select(weapon => weapon.Data.PartId));
        Assert.Equal([Gown, Gown], Worn(HeroPart.Body).Select(body => body.Data.PartId));
        Assert.Equal(heads, Worn(HeroPart.Head).Select(head => head.Data.Id));
        // The hero alone wears this part.
        Assert.False(Assert.Single(Worn(HeroPart.InbornGas)).Data.IsShadow);

        scene.Fire(BattleEventType.StopShadowAttack);
        // Compares number and flags at once: exactly PartCount pieces are left, and none belongs
        // to a shadow.
        Assert.Equal(Enumerable.Repeat(false, RoleAniPartData.PartCount), scene.All<HeroPiece>().Select(piece => piece.Data.IsShadow));
    }

    [Fact]
    public void The_weapon_sweeps_through_the_enemy_and_returns_to_the_hero()
    {
        var blade = Assert.Single(Worn(HeroPart.Weapon)).Node.GetInChildren<FlyingBlade>()!.Node.Find("Blade");
        // Read before the blow, as the place to which the blade has to return.
        var rest = blade.WorldPosition;
        scene.Toughen();

        // Taps the device directly, because scene.Tap would wait 0.2 seconds and could miss the
        // moment at which the blade meets the target.
        Game.Device.Tap(Battlefield.BareGround);
        Game.Until(() => Vector2.Distance(blade.WorldPosition, Field.Target) < 1.5f, seconds: 0.2);

        Game.Wait(1);
        Assert.InRange(Vector2.Distance(blade.WorldPosition, rest), 0, 0.25f);
    }

    [Fact]
    public void A_part_that_has_loaded_after_its_hero_has_left_stays_away()
    {
        UserDao.Instance.Parts.mBody = 60012;
        GMNotification.FireNow(this, HeroEventArgs.Create(HeroEventType.ChangePart, UserDao.Instance.Parts));
        // Sent with no step in between, so the hero leaves while his new body is still loading.
        // Settle then lets the load finish.
        GMNotification.FireNow(this, HeroEventArgs.Create(HeroEventType.HideHero));
        Game.Settle();

        Assert.Empty(scene.All<HeroPiece>());
    }

    public void Dispose() => scene.Dispose();

    /// <summary>The rules cut the fraction off small damage.</summary>
    static int Whole(BigNum damage) => (int)MathF.Floor((float)damage);

    /// <summary>
    /// Counts from the given hit points, so calling Toughen in between makes the earlier value
    /// useless.
    /// </summary>
    int LostSince(BigNum hp) => (int)(hp - Dao.BattleEnemyHp);

    List<HeroPiece> Worn(HeroPart part) => scene.All<HeroPiece>().FindAll(piece => piece.Data.Part == part);
}
