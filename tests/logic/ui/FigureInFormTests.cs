/*
 * Checks the animated models, the dressed hero and the effects that a mask hosts, on nodes taken
 * from a real form layout or made by hand. Tests set data on the wrapper object (Organism, UIHero
 * or UIMask), let staged time pass or call its update, and read the result from animation names or
 * from the figures that Shown finds below the hero node.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Models, heroes and hosted effects in forms.</summary>
public sealed class FigureInFormTests : IDisposable
{
    const int Boss = 50001, Mercenary = 5001, Upgrade = 12404;

    readonly StagedLogic logic = new();
    readonly Node hero = Layouts.Instantiate("Common/OrganismForm", Stage.Root).Find("Main/Organism/Organism/HeroFront");

    public void Dispose() => logic.Dispose();

    [Fact]
    public void A_busy_model_refuses_attacks_but_counts_them_and_idles_again_unless_it_is_dead()
    {
        var model = new Organism(hero.Find("Body"));
        model.SetData(Boss, isFront: true);

        // Only the first attack is played, but the two refused ones move the count on, so the next
        // accepted attack is attack_4.
        Assert.Equal([true, false, false], Enumerable.Range(0, 3).Select(_ => model.PlayAttack(defaultAttack: false, must: false)));
        Assert.Equal("attack_1", model.lastAnimationName);
        logic.Wait(1);
        Assert.Equal("wait_1", model.lastAnimationName);
        model.PlayAttack(defaultAttack: false, must: false);
        Assert.Equal("attack_4", model.lastAnimationName);

        // Waits as long as the attack did above, but the model must not go back to idling.
        model.PlayDead();
        logic.Wait(1);
        Assert.Equal("dead_1", model.lastAnimationName);
    }

    [Fact]
    public void A_slot_shows_the_model_that_was_asked_for_last()
    {
        var model = new Organism(hero.Find("Body"));
        model.SetData(Boss, isFront: true);
        // Asked for with no step in between, so the first model must not turn up beside or instead
        // of the second.
        model.SetData(Mercenary, isFront: true);
        Assert.Equal(["Figure/merc-pitchfork"], Shown());

        model.SetData(0, isFront: true);
        Assert.Empty(Shown());
    }

    [Fact]
    public void A_hero_wears_the_first_days_parts_where_none_is_chosen_and_strikes_no_faster_than_in_battle()
    {
        var figure = new UIHero(hero);
        // Only the body is given; the blade comes from the default parts.
        figure.SetData(new() { mBody = 60012 }, isFront: true);
        Assert.Equal(["Piece/blade", "Figure/merc-jade-wing"], Shown());

        var body = hero.Find("Body").GetInChildren<Animator>()!;
        figure.PlayAttack();
        // Too soon after the first, so it is dropped. Unlike the model's refused attacks it is not
        // counted either: the next one is attack_2, not attack_3.
        figure.PlayAttack();
        Assert.Equal("attack_1", body.Current);
        // One step beyond the interval, so that the comparison does not hang on rounding.
        logic.Wait(ParamDao.Instance.HeroAttackAnimInterval + Time.RealDelta);
        figure.PlayAttack();
        Assert.Equal("attack_2", body.Current);
    }

    [Fact]
    public void A_mask_keeps_one_effect_on_its_target_and_gives_it_back_to_the_pool()
    {
        var (host, row) = (new Node("Mask", Stage.Root), new Node("Row", Stage.Root));
        var mask = new UIMask(host);
        // Adding the same effect to the same target again gives the same result and makes no
        // second effect.
        Assert.Equal(mask.AddFx(row, Upgrade), mask.AddFx(row, Upgrade));
        var effect = Assert.Single(host.GetAllInChildren<Effect>()).Node;

        row.Position = new(40, 300);
        // The effect is no child of its target, so position and visibility are carried over only
        // by this call.
        mask.Update();
        Assert.Equal(row.Position, effect.Position);
        row.Active = false;
        mask.Update();
        Assert.False(effect.ActiveInTree);

        mask.ClearFx();
        Assert.Equal((0, "FxRoot"), (host.Children.Count, effect.Parent?.Name));
    }

    /// <summary>
    /// Counts only figures that are visible and have a picture, so cleared or hidden slots do not
    /// show up. Evaluated at each use.
    /// </summary>
    IEnumerable<string> Shown() => hero.GetAllInChildren<Figure>()
        .Where(figure => figure is { Node.ActiveInTree: true, Sprite: not null })
        .Select(figure => figure.Sprite!.Name);
}
