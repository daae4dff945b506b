/*
 * Checks what the player sees of boss fights: health bars, floating numbers, combo texts and
 * reward cells. Layouts are put under Stage.Root and given data, and the resulting texts and
 * images are read back. Showing searches the whole stage for visible text, so a number must be
 * gone before the same words are used again.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class BossDisplayTests
{
    [Fact]
    public void The_stack_of_bars_shows_whole_percents_and_the_rest_of_one()
    {
        using var logic = new StagedLogic();
        var node = Layouts.Instantiate("FieldBoss/FieldBossBattleForm", Stage.Root).Find("ContentNode/BossHpBg/BossHp");
        var bar = new BossHp(node);
        bar.SetData("", 1000, 1000, autoPlay: false, isHundred: true);

        // With a maximum of 1000 in a hundred bars, one bar is worth 10. Health 570 is 57 whole
        // bars with nothing over; 5 is no whole bar and half of one, and no further bar shows
        // behind it.
        foreach (var (health, count, fill, hasGround) in new[] { (1000, "X100", 0, true), (570, "X57", 0, true), (5, "X0", 0.5f, false) })
        {
            bar.UpdateHp(health, IsHundred: true);
            var (top, ground) = (node.Find<Image>("HpBar/Fill Area/Fill"), node.Find<Image>("HpBar/FillBg"));
            Assert.Equal((count, fill, hasGround), (node.Find<Text>("HpBar/Hp").Value, top.Fill, ground.Alpha > 0));
        }
    }

    [Fact]
    public void Floating_numbers_show_for_a_second_and_their_nodes_are_used_again()
    {
        using var game = Game.LoggedIn();
        var golds = new UIItemPool(Stage.Root, _ => Layouts.Instantiate("Home/GoldNum"));
        // The gold number is given its pool as well, so that it can hand its node back when its
        // time is up.
        Action<string>[] kinds =
        [
            text => new GoldNumItem(golds.CreateItem(GoldNumItem.PoolName, Stage.Root), golds).Init(text, Vector2.One),
            text => NumDao.Instance.Show(EnumNum.WorldBossGood, Vector2.One, text),
            text => GameEntry.BloodNum.ShowBloodNum(text, crit: true, layerNum: 5),
            text => GameEntry.ShadowNum.ShowShadowNum(text, crit: false),
        ];
        foreach (var show in kinds)
        {
            show("first");
            var label = Assert.Single(Showing("first"));
            game.Wait(1.05);
            Assert.Empty(Showing("first"));
            show("second");
            // The same label object must return with the new text, which shows that its node was
            // reused and not built again.
            Assert.Same(label, Assert.Single(Showing("second")));
            // Lets the second number vanish too, since the next kind shows the same two words on
            // the same stage.
            game.Wait(1.05);
        }
    }

    [Fact]
    public void A_combo_and_a_big_damage_are_put_into_words_and_the_enemies_hear_of_the_damage()
    {
        using var game = Game.LoggedIn();
        List<object?> heard = [];
        // Subscribed before the damage is shown, because an event that has already been raised
        // would not be heard.
        GameEntryBase.Event.Subscribe(Tavoro.EnemyEventArgs.EventId, (_, args) => heard.Add(((Tavoro.EnemyEventArgs)args).UserData));

        GameEntry.DoubleHitNum.ShowDoubleHitNum(7);
        new Node("Hp", Stage.Root).Add<HpTxtShow>().SetData(new(4.5f, 2));
        game.Settle();

        Assert.Single(Showing("连击 7"));
        // The pair (4.5, 2) stands for 4.5 * 10^2, which is written out as 450.
        Assert.Single(Showing("450"));
        Assert.Equal(new BindBigNum(4.5f, 2), Assert.Single(heard));
    }

    [Fact]
    public void A_reward_shows_its_count_or_without_one_what_the_guild_s_boss_is_worth()
    {
        using var game = Game.LoggedIn();
        var cell = Layouts.Instantiate("FieldBoss/FieldBossRewardItem", Stage.Root);
        var guild = UnionDao.Instance.mUnionData;
        // Set by hand, so that the text for a count of zero does not depend on the guild data of
        // the login.
        guild.mUnionAltarLevel = 3;
        guild.mActivity = 9;
        guild.mActivityMain = 5;

        // Both rounds use the same cell, so the second also shows that a count of 0 replaces the
        // earlier X12.
        foreach (var (count, text) in new[] { (12, "X12"), (0, "34") })
        {
            new FieldBossRewardItem(cell).SetData(new(0, (int)ArticleType.Diamond, count));
            Assert.Equal(text, cell.Find<Text>("Text").Value);
        }
    }

    /// <summary>
    /// Hidden labels are left out, since a node that waits for reuse may still hold its old text.
    /// </summary>
    static IEnumerable<Text> Showing(string value) =>
        Stage.Root.GetAllInChildren<Text>().Where(text => text.Node.ActiveInTree && text.Value == value);
}
