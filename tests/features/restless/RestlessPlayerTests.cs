using System.Text.RegularExpressions;

namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

/// <summary>
/// With RESTLESS_SEEDS set to "100-120", each player goes out once with each of those seeds; with RESTLESS_LINK set to "300" or
/// "80-1500", over a link on which each message takes so many milliseconds.
/// </summary>
[Trait("kind", "slow")]
public sealed partial class RestlessPlayerTests(ITestOutputHelper output)
{
    const int Outings = 40, OutingsBetweenLogins = 5;

    /// <summary>What a store has worked out or marked for itself, and the copy of the eggs that the pets' form fetches.</summary>
    [GeneratedRegex(@"\.(?!m[A-Z])\w+$|\.Info\.|\.mBasicsProValue|\.mAddLevel|\.mEgg")]
    static partial Regex NoBelonging { get; }

    /// <summary>What is no field of a record, the ticket of the login, and its moment.</summary>
    [GeneratedRegex(@"^(?!.*\.m[A-Z])|\.Info\.|\.LoginData\.|Timer?$")]
    static partial Regex NoInheritance { get; }

    /// <summary>Longer than the way out and in again takes.</summary>
    static double LoginSeconds => 15 + 5 * SlowLink.RoundTrip;

    public static IEnumerable<TheoryDataRow<PreparedPlayer, int>> Runs()
    {
        var seeds = (Environment.GetEnvironmentVariable("RESTLESS_SEEDS") ?? "1").Split('-').Select(int.Parse).ToList();
        return from seed in Enumerable.Range(seeds[0], seeds[^1] - seeds[0] + 1)
               from who in Enum.GetValues<PreparedPlayer>()
               select new TheoryDataRow<PreparedPlayer, int>(who, seed);
    }

    [Theory]
    [MemberData(nameof(Runs))]
    public void Nothing_breaks_traps_gets_lost_or_passes_to_the_next_account(PreparedPlayer who, int seed)
    {
        var isNew = who == PreparedPlayer.New;
        var latency = Latency.Parse(Environment.GetEnvironmentVariable("RESTLESS_LINK") ?? "0");
        var options = new GameOptions { Player = who, Latency = latency, PopUps = isNew || seed % 2 == 1, Tutorial = isNew || seed % 4 == 3 };
        List<string> faults;
        StoreContents afterFirstAccount;
        using (var game = Game.Started(options))
        {
            // A new player has the intro to get through first.
            if (isNew) game.PressStart();
            else game.LogIn();
            faults = Play(game, new(game, seed * 100 + (int)who));
            options = LeaveUntilNoon(game);
            afterFirstAccount = AsSecondAccount(game);
        }

        using (var game = Game.Launched(options))
            faults.AddRange(afterFirstAccount.Against(AsSecondAccount(game), NoInheritance).Select(line => $"For a second account {line}"));

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    List<string> Play(Game game, RestlessPlayer player)
    {
        game.Wait(3);
        for (var outing = 1; outing <= Outings; outing++)
        {
            player.GoOnOuting();
            if (outing % OutingsBetweenLogins == 0) CompareWithFreshLogin(game, player);
        }

        var unseen = BuiltForms.All.Where(id => !player.FormsSeen.Contains(UIExtension.AssetOf(id)!));
        output.WriteLine($"{player.Tally}. Never reached: {string.Join(' ', unseen)}");
        return [.. player.Faults];
    }

    /// <summary>
    /// Logs out, and gives the options for another game that finds the same server at the same time. From here on the link has no
    /// length, as what is still under way would differ.
    /// </summary>
    static GameOptions LeaveUntilNoon(Game game)
    {
        PlayerService.Instance.OnBackToLogin(Constant.Notification.SdkChangeAccount);
        game.Wait(1);
        SlowLink.Lift();
        var noon = new DateTimeOffset(game.Device.UtcNow.Date.AddDays(2).AddHours(12).Ticks, Server.World.Zone);
        game.Device.Sleep(noon - game.Device.UtcNow);
        return new() { Save = game.CopySave(), Now = noon };
    }

    static void CompareWithFreshLogin(Game game, RestlessPlayer player)
    {
        player.GoHome();
        game.Wait(10);
        game.Until(() => !IsAboutToChangeByItself(), seconds: 3 * LoginSeconds);
        game.Server.For(UserDao.Instance.UserData.mRoleId, LetNoTicketGrow);
        game.Ask(Constant.SocketKey.Command_HeartBeat);

        // The battle stands still while its last coins fall and its gains are saved.
        Time.Speed = 0;
        game.Settle();
        PlayerService.Instance.SaveProgress();
        game.Settle();
        if (SocketManager.Instance.Unanswered.Count > 0) player.Note("Something waits for an answer that never comes");
        var (belongings, power, deeds) = (Belongings(), PowerAndCollections(), Deeds());

        // The first blows of the new session may already bring loot, and what the snapshot lacks has yet to be asked for.
        GameSpeed.Instance.Restore();
        PlayerService.Instance.OnBackToLogin();
        game.PressStart();
        game.Until(() => PlayerService.Instance.GetAllData != null);
        Compare(belongings, Belongings());
        game.Until(() => game.IsOpen(UIFormId.HomeForm) && !game.IsOpen(UIFormId.LoginForm));
        game.Settle();

        // A skill that has just ended gives its power until the news of that has gone round.
        Time.Speed = 0;
        game.Step(2);
        Compare(power, PowerAndCollections());
        GameSpeed.Instance.Restore();

        // The client may be behind, by what only the server sees. Ahead, it would offer a claim that is refused.
        foreach (var (deed, counted) in Deeds().Where(after => deeds.GetValueOrDefault(after.Key) > after.Value))
            player.Note($"Achievement {deed} had counted {deeds[deed]}, and the server {counted}");

        void Compare(StoreContents before, StoreContents after)
        {
            foreach (var line in before.Against(after, NoBelonging)) player.Note($"Unlike after a login, {line}");
        }
    }

    static bool IsAboutToChangeByItself() => MercenaryDao.Instance.autoUpgrade
        || (SystemDao.Instance.SystemIsOpen(EnumSystemId.Pet) && PetDao.Instance.HomeNextEggTime() < LoginSeconds)
        || BattleDao.Instance.SSkillItemDatas.Exists(skill => skill.mState == SSkillItemData.Running && skill.mDuration < LoginSeconds)
        || (VIPCardDao.Instance.GetVIPCardContentData((int)VIPCardType.FreeCard) is { mPossess: VIPCardContentData.Owned } trial
            && CountdownFormat.SecondsUntil(trial.mBuyFinishTime) < LoginSeconds);

    // A full hand stays as it is.
    static void LetNoTicketGrow(Server.Player player)
    {
        foreach (var ticket in player.Tables.All<GMTicketInfo>()) Server.Inventory.TopUp(player, (ArticleType)ticket.Id, ticket.Max);
    }

    // An active skill ends with its session. Only while it runs may it give power; a super skill goes on.
    static bool IsRunningSkill(HaveTempPropertySystemType source) =>
        Enum.TryParse<HeroSkillType>($"{source}", out var skill) && BattleDao.Instance.GetHeroSkillState((int)skill);

    static Dictionary<(int Task, int Event), long> Deeds() => AchievementDao.Instance.Record.mAchItemDatas
        .SelectMany(task => task.mEventList, (task, goal) => KeyValuePair.Create((task.mId, goal.mEventId), goal.mNum)).ToDictionary();

    static StoreContents Belongings() => new(
        ("Gold", UserDao.Instance.Money),
        ("Articles", ArticleDao.Instance.ArticleConfigs
            .ToDictionary(row => (ArticleType)row.Id, row => ArticleDao.Instance.GetArticleCount(row.Id))),
        ("RelicStone", ArticleDao.Instance.GodEquipStone),
        ("Hero", UserDao.Instance.UserData.mRoleLevel),
        ("Name", $"{UserDao.Instance.UserData.mRoleName} {UserDao.Instance.UserData.mIconID}"),
        ("Counters", Enum.GetValues<EnumGameData>().Distinct().ToDictionary(key => key, UserDao.Instance.GetGameData)),
        ("Stage", BattleDao.Instance.mBattleData.mMaxMapLevel),
        ("Skills", BattleDao.Instance.SkillItemDatas.ToDictionary(skill => skill.mID, skill => skill.mLevel)),
        ("Mercenaries", MercenaryDao.Instance.Mercenaries),
        ("Gear", EquipDao.Instance.Record),
        ("Museum", MuseumDao.Instance.Record),
        ("Talents", TalentDao.Instance.Record.mTalentItems.Where(talent => talent.mLevel > 0).ToDictionary(talent => talent.mID)));

    static StoreContents PowerAndCollections() => new(
        ("DivinePieces", GodEquipDao.Instance),
        ("Pets", PetDao.Instance.Record),
        ("SwitchedOff", SocialDao.Instance.SwitchValues.Where(setting => setting.Value).Select(setting => setting.Key).Order()),
        ("Power", TableSet.Shared.All<GMPropertyInfo>().ToDictionary(row => (EnumPropertyType)row.Id, row => TempPropertyDao.Instance
            .GetAllSystemProperty(row.Id).Where(source => !IsRunningSkill(source.Key))
            .ToDictionary(source => source.Key, source => source.Value[0].Value))));

    static StoreContents AsSecondAccount(Game game)
    {
        UiManager.Instance.HoldsAutoFormsBack = true;
        GuideHooks.Instance.IsHeldBack = true;
        GameEntry.GmConfig.Account = "second";
        game.Until(() => game.IsOpen(UIFormId.LoginForm));
        game.Settle();
        var stores = StoreContents.Stores();
        PlayerService.Instance.OnBackToLogin();
        game.LogIn();
        game.Wait(1);
        return new(stores.Select(store => (store.GetType().Name, (object?)store)));
    }
}
