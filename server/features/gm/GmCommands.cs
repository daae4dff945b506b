/*
 * Takes a command number and one text from a tester and runs the matching method. Run checks the
 * number against the table and the dictionary, limits and logs the text, and passes it on as a
 * GmArgument. Each command parses that text itself and throws a Refusal if it does not fit, so
 * formats and ranges are settled there and not in Run.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The testers' commands: the rows of the table GMInfo that the client does not run itself.</summary>
static partial class GmCommands
{
    const int LongestArgument = 1000;
    const int RunsOnClient = 60206;

    /// <summary>
    /// A new command needs an entry here as well as its row in the table. Entries that ignore their
    /// second parameter take no argument, and whatever was typed for them is dropped.
    /// </summary>
    static readonly Dictionary<GMCommand, Action<Player, GmArgument>> Commands = new()
    {
        [GMCommand.GiveGoods] = GiveGoods,
        [GMCommand.SetHighestStage] = SetHighestStage,
        [GMCommand.SetHeroLevel] = SetHeroLevel,
        [GMCommand.SetRelives] = SetRelives,
        [GMCommand.SendMail] = SendMail,
        [GMCommand.RunMarquee] = RunMarquee,
        [GMCommand.CompleteMainTask] = (player, _) => MainTasks.Complete(player),
        [GMCommand.CompleteDailyTasks] = (player, _) => ActiveTasks.CompleteDay(player),
        [GMCommand.RenewDailyCounts] = (player, _) => RenewDailyCounts(player),
        [GMCommand.AdvanceClock] = AdvanceClock,
        [GMCommand.OpenActivity] = OpenActivity,
        [GMCommand.CloseActivity] = CloseActivity,
        [GMCommand.SetTowerFloor] = SetTowerFloor,
        [GMCommand.SummonFieldBoss] = (player, percent) => FieldBosses.WakeWounded(player, percent.Number(1, 100)),
        [GMCommand.SetPinLevel] = SetPinLevel,
        [GMCommand.SetWorldBossPhase] = SetWorldBossPhase,
        [GMCommand.SetLeaguePhase] = SetLeaguePhase,
        [GMCommand.SettleBoard] = SettleBoard,
        [GMCommand.SimulatePurchase] = (player, goodsId) => Payments.Simulate(player, goodsId.Number(1)),
        [GMCommand.SetCounter] = SetCounter,
        [GMCommand.MakeApplications] = (player, count) => Friends.LetResidentsApply(player, count.Number(1, MostApplications)),
        [GMCommand.JoinGuild] = (player, _) => Guilds.AcceptIntoAny(player),
        [GMCommand.Mute] = Mute,
        [GMCommand.CutLink] = CutLink,
        [GMCommand.FailNextCommand] = FailNextCommand,
        [GMCommand.EmptyBag] = (player, _) => Inventory.Empty(player),
        [GMCommand.ResetAccount] = ResetAccount,
    };

    [Command(Command_GMSystem, GmOnly = true)]
    static void Run(Player player, GMRequestData request)
    {
        Refusal.Unless(player.Tables.Find<GMGMInfo>(request.mId) is not null, ErrorCode.NoSuchRow);
        // The row is known by now, so a missing entry means that the client runs the command
        // itself.
        Refusal.Unless(Commands.TryGetValue((GMCommand)request.mId, out var command), RunsOnClient);
        // A null text passes this pattern and becomes an empty one below; 1000 characters are
        // still allowed, 1001 are not.
        Refusal.Unless(request.mArgs is not { Length: > LongestArgument }, ErrorCode.TextTooLong);

        // Logged before it runs, so an order that the command then refuses leaves a trace too.
        // Line breaks are replaced to keep each order on one line.
        Log.Info($"Server: role {player.RoleId} orders {(GMCommand)request.mId} {request.mArgs?.ReplaceLineEndings(" ")}");
        command(player, new(request.mArgs ?? ""));
        // Reached only if the command did not refuse. It serves the tester alone; other players
        // hear of changes through the commands themselves.
        RedDots.Refresh(player);
    }

    /// <summary>For a change of which a client hears only in its snapshot.</summary>
    static void AskToLogInAgain(Player player) => player.Kick("管理指令已生效，请重新登录。");
}
