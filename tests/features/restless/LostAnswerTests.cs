/*
 * Checks that the client catches up when the server has carried out a command but its answer is
 * lost with the link. A test sends its command first and calls Game.LoseAnswers straight after it,
 * then waits with Until for the result to show after the reconnection. One test cuts the link
 * before the command instead. The other cases check that a late answer neither undoes a newer
 * choice nor lengthens a skill.
 */
using Tavoro.Driver;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>The server has done its part, and the link dies with the news in it.</summary>
public sealed class LostAnswerTests : IDisposable
{
    const int Frame = 7, Mercenary = 1;

    /// <summary>
    /// Each deed is paired with a test of its effect on the client, which must be false until the
    /// answer is heard. The table is static while the game belongs to one test, so the deeds
    /// receive the game as an argument.
    /// </summary>
    static readonly Dictionary<string, (Action<Game> Deed, Func<bool> HasArrived)> Changes = new()
    {
        ["name"] = (_ => User.HeroRename("青石", 0), () => User.UserData.mRoleName == "青石"),
        ["switch"] = (_ => HideNumbers(true), () => SocialDao.Instance.HurtSwitchValue()),
        ["switch of another device"] = (HideNumbersElsewhere, () => SocialDao.Instance.HurtSwitchValue()),
        ["frame"] = (Wear, () => User.UserData.mFrame == Frame),
        ["counter"] = (
            game => game.Server.For(game.Role, player => Counters.Set(player, EnumGameData.FlySheepDiamondCount, 77)),
            () => User.GetGameData(EnumGameData.FlySheepDiamondCount) == 77),
        ["mercenary's skill"] = (Learn, () => MercenaryDao.Instance.GetMercenary(Mercenary)!.mSkillLevel == 1),
        ["hatched pets"] = (_ => PetDao.Instance.AddPet(PetSendData.HatchAll), () => UiManager.Instance.HasForm(UIFormId.MallArticleForm)),
        ["tower's price"] = (_ => DragonTowerDao.Instance.ReqBuyPower(1), () => DragonTowerDao.Instance.Data.BuyPowerCount == 1),
    };

    readonly Game game = Game.As(PreparedPlayer.Week);

    public static TheoryData<string> ChangeNames => [.. Changes.Keys];

    static UserDao User => UserDao.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The check after one step proves that the answer was really lost; without it the case would
    /// also pass if the news had slipped through.
    /// </summary>
    [Theory]
    [MemberData(nameof(ChangeNames))]
    public void A_change_shows_once_the_link_is_back(string name)
    {
        Changes[name].Deed(game);
        Game.LoseAnswers();
        game.Step();
        Assert.False(Changes[name].HasArrived());

        game.Until(Changes[name].HasArrived);
    }

    [Theory]
    [InlineData(UIFormId.DragonTower, "Main/Tower/ChallengeRoot/Challenge", UIFormId.DragonTowerBattle, ArticleType.DragonTowerPower)]
    [InlineData(UIFormId.WorldBoss, "Main/Enter", UIFormId.WorldBossSmall, ArticleType.WorldBossPower)]
    public void A_fight_that_is_paid_for_begins_once_the_link_is_back(UIFormId hub, string button, UIFormId fight, ArticleType price)
    {
        game.OnServer(player => Inventory.Give(player, price, 1));
        var held = ArticleDao.Instance.GetArticleCount(price);

        // Clicks the button itself, so that no step of the test lies between the request and the
        // loss of its answer.
        game.Open(hub)[button].Node.Get<Button>()!.Click();
        Game.LoseAnswers();
        game.Until(() => game.IsOpen(fight));

        Assert.Equal(held - 1, ArticleDao.Instance.GetArticleCount(price));
    }

    [Fact]
    public void What_shows_at_once_is_done_even_if_the_link_was_dead()
    {
        game.OnServer(player => Avatars.GrantFrame(player, Frame));
        game.LoseLink();
        User.ChangeFrame(Frame);

        game.Until(() => User.UserData.mFrame == Frame);
    }

    /// <summary>
    /// The second choice is made as soon as the link is back, when the lost answer to the first may
    /// still arrive. The second of waiting gives that answer time to do its harm.
    /// </summary>
    [Fact]
    public void What_is_done_as_the_link_comes_back_is_not_undone_by_the_answer_that_was_lost()
    {
        HideNumbers(true);
        Game.LoseAnswers();
        game.Until(() => SocketManager.Instance.IsConnceted);
        HideNumbers(false);
        game.Wait(1);

        Assert.False(SocialDao.Instance.HurtSwitchValue());
    }

    /// <summary>
    /// The difference of the two durations is the time already used up. It must include the 60
    /// seconds slept, with up to 10 more for reconnecting; a skill counted from the late news would
    /// show almost none.
    /// </summary>
    [Fact]
    public void A_super_skill_whose_start_is_heard_late_lasts_no_longer_for_it()
    {
        const int WarGod = SSkillItemData.WarGod, LateSeconds = 60;
        var skill = BattleDao.Instance.SSkillItemDatas.Find(skill => skill.mID == WarGod)!;
        game.OnServer(player => Inventory.Give(player, (ArticleType)WarGod, 1));

        BattleDao.Instance.UseSSKill(WarGod, BattleDao.UseOwned);
        Game.LoseAnswers();
        game.Step();
        game.Device.Sleep(TimeSpan.FromSeconds(LateSeconds));
        game.Until(() => skill.mState == SSkillItemData.Running);

        Assert.InRange(skill.mMaxDuration - skill.mDuration, LateSeconds, LateSeconds + 10);
    }

    static void HideNumbers(bool isHidden) =>
        SocialDao.Instance.PushPlayerSetting(new() { mName = Constant.Setting.HurtValue, mValue = isHidden });

    /// <summary>
    /// The server handles the setting without this client, which then has to pull it. So it is the
    /// answer to the pull that gets lost.
    /// </summary>
    static void HideNumbersElsewhere(Game game)
    {
        var setting = new PlayerSetting { mName = Constant.Setting.HurtValue, mValue = true };
        game.Server.For(game.Role, player => player.Ask(Constant.SocketKey.Command_PushPlayerSetting, setting));
        SocialDao.Instance.PullPlayerSetting();
    }

    static void Wear(Game game)
    {
        game.OnServer(player => Avatars.GrantFrame(player, Frame));
        User.ChangeFrame(Frame);
    }

    /// <summary>
    /// Level 0 is set on the server and loaded by the new login, so that level 1 can only come from
    /// the upgrade.
    /// </summary>
    static void Learn(Game game)
    {
        game.OnServer(player => Mercenaries.Demand(player, Mercenary).mSkillLevel = 0);
        game.Relogin();
        MercenaryDao.Instance.ReqUpgradeSkill(Mercenary);
    }
}
