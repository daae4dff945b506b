/*
 * Changes the tester's role as if it had been played that far. Each method takes its values from a
 * GmArgument, which splits at "|" and refuses what is missing or out of range. Levels, stages and
 * relives are written straight into the saved records and reported to the tasks, and the role is
 * then sent to log in again, since the client learns of them only from its snapshot. The rest go
 * through the methods or events of the features concerned.
 */
using System.Text.Json;

namespace Tavoro.Server;

using Tavoro.Hotfix;

// The commands that change the tester's own role.
static partial class GmCommands
{
    const int NotConfirmed = 60204, BadRewards = 60205, GoldIsNoGoods = 60207;
    const int MostApplications = 20, MostRelives = 1_000_000;

    static void GiveGoods(Player player, GmArgument argument)
    {
        var (id, count) = argument;
        var goods = id.Row<GMGoodsInfo>(player);
        Refusal.Unless(goods.Id != (int)ArticleType.Money, GoldIsNoGoods);
        // Relic stone is a BigNum and may be as large as a double; other goods are counted in an
        // int, so their limit keeps the cast from overflowing.
        if (goods.Id == (int)ArticleType.GodEquipStone) Inventory.GiveRelicStone(player, new(count.Amount(double.MaxValue)));
        else Rewards.Give(player, [new(0, goods.Id, (int)count.Amount(int.MaxValue))]);
    }

    static void SetHighestStage(Player player, GmArgument argument)
    {
        var (progress, stage) = (Battle.Record(player), argument.Number(1, new MapTable(player.Tables).LastLevel));
        // Runs ahead of the writes below, while the record still holds the old stage.
        SkyTree.NoteGrowth(player);
        progress.mMaxMapLevel = stage;
        // The current stage may not lie above the highest. Lowering the highest to 30 pulls a
        // current stage of 40 down to 30; raising it leaves the current one alone.
        progress.mMapLevel = Math.Min(progress.mMapLevel, stage);
        TaskEvents.Report(player, TaskEvent.HighestStage, stage);
        AskToLogInAgain(player);
    }

    static void SetHeroLevel(Player player, GmArgument argument)
    {
        var level = Profiles.Record(player).mRoleLevel = argument.Number(1, player.Params.HeroMaxLevel);
        TaskEvents.Report(player, TaskEvent.HeroLevel, level);
        AskToLogInAgain(player);
    }

    static void SetRelives(Player player, GmArgument argument)
    {
        var (progress, count) = (Battle.Record(player), argument.Number(0, MostRelives));
        // Taken before the count is overwritten, for the event wants the increase: going from 3 to
        // 10 reports 7.
        var added = count - progress.mReliveNum;
        progress.mReliveNum = Profiles.Record(player).mReincarnationLevel = count;
        TaskEvents.Report(player, TaskEvent.Relives, added);
        AskToLogInAgain(player);
    }

    static void SendMail(Player player, GmArgument argument)
    {
        var (title, rest) = argument;
        var parts = rest.Text.Split('|', 2);
        // The third part is optional: "title|text" and "title|text|" both send a mail without
        // goods.
        var goods = parts is [_, [_, ..] rewards] ? Attachments(player, rewards) : [];
        Mail.Send(player, title.Words(), new GmArgument(parts[0]).Words(), goods);
    }

    static List<RewardData> Attachments(Player player, string text)
    {
        try
        {
            return Tool.GetRewards(text) is var rewards && rewards.TrueForAll(CanBeMailed) ? rewards : throw new Refusal(BadRewards);
        }
        catch (JsonException)
        {
            throw new Refusal(BadRewards);
        }

        // One entry that is null, has no positive count, names unknown goods or money, or is
        // credited by the client spoils the whole list.
        bool CanBeMailed(RewardData? reward) => reward is { nums: > 0 }
            && player.Tables.Find<GMGoodsInfo>(Rewards.IdOf(reward)) is { Id: not (int)ArticleType.Money } goods
            && !Rewards.IsCreditedByClient(goods);
    }

    static void RenewDailyCounts(Player player)
    {
        // The date itself does not move. EventsStale comes last because its handlers push records
        // that should already show the renewed counts.
        player.Raise(new NewDay(player.World.Today));
        player.Raise(new CountsRenewed());
        player.Raise(new EventsStale());
    }

    /// <summary>
    /// The floor typed is the one to play next: 5 clears up to 4, and 1 clears up to 0.
    /// </summary>
    static void SetTowerFloor(Player player, GmArgument floor) =>
        DragonTower.Clear(player, floor.Number(1, player.Params.DragonTowerMaxLevel) - 1);

    static void SetPinLevel(Player player, GmArgument level)
    {
        var game = (int)UIFormId.PullStickForm;
        LevelGame.SetLevel(player, level.Number(0, player.Tables.All<GMMiniGameInfo>().Max(row => row.Id) - MiniGameDao.RowOf(game, 0)));
        AskToLogInAgain(player);
    }

    static void SetCounter(Player player, GmArgument argument)
    {
        var (key, value) = argument;
        var counter = (EnumGameData)key.Number(1);
        // The cast above accepts any number, so undefined counters have to be stopped here.
        Refusal.Unless(Enum.IsDefined(counter), ErrorCode.NoSuchRow);
        Counters.Set(player, counter, value.Number(0));
    }

    // The roles stay as those of somebody who has left, for friends, guilds and boards still name them.
    static void ResetAccount(Player player, GmArgument argument)
    {
        Refusal.Unless(argument.Text == "确认", NotConfirmed);

        var account = player.Account!;
        foreach (var role in account.Roles.Values.Select(roleId => new Player(player.World, roleId)))
        {
            role.Role.PlayerId = 0;
            AskToLogInAgain(role);
        }

        // Only after the loop, which finds the roles to detach through this very collection.
        account.Roles = [];
        account.LastAreaId = 0;
    }
}
