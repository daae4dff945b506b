namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A new player whose battle stands still, as nobody taps, and whose deeds the test makes up.</summary>
public abstract class TaskTest : HomeTest
{
    private protected const string Rows = "Scroll View/Viewport/Content";

    int Deliveries => Game.Received.Count(reply => reply.Command == Constant.SocketKey.Command_RspRewardMall);

    /// <summary>Lets the player have reached a stage, without the bosses on the way.</summary>
    private protected void Reach(int stage)
    {
        Battle.mBattleData.mMaxMapLevel = stage;
        Count(TaskEvent.HighestStage, stage);
        Game.OnServer(player =>
        {
            Server.Battle.Record(player).mMaxMapLevel = stage;
            TaskEvents.Report(player, TaskEvent.HighestStage, stage);
        });
    }

    /// <summary>A deed that only the server sees.</summary>
    private protected void Report(int eventId, long amount = 1)
    {
        Game.MayDiffer(eventId);
        Game.OnServer(player => TaskEvents.Report(player, eventId, amount));
    }

    /// <summary>A deed that only the client sees.</summary>
    private protected void Count(int eventId, long amount) =>
        Push(Constant.Notification.EventId_TaskEvent, $"{eventId}", new EventPushData(amount));

    /// <summary>Sends a claim past the forms, and gives the code of its refusal or 0.</summary>
    private protected int Claim(string command, int id)
    {
        var error = Game.Ask(command, new NetIntValue(id)).Error;
        DismissRewards();
        return error;
    }

    /// <summary>Taps a button that pays, and closes the popup if the reward has one.</summary>
    private protected void Collect(View view, string path)
    {
        var paid = Deliveries;
        view.Tap(path);
        Game.Until(() => Deliveries > paid);
        DismissRewards();
    }

    private protected void DismissRewards()
    {
        Game.Settle();
        UiManager.Instance.CloseFormIfOpen(UIFormId.MallArticleForm);
        Game.Settle();
    }
}
