using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The goods of box enemies, which the server draws. They lie on the field until they are claimed, whatever run is fought there.</summary>
sealed class Drops
{
    /// <summary>The row of the drop that was won last.</summary>
    int lastDropId;

    /// <summary>The drops that are won and not yet claimed.</summary>
    public int Count { get; private set; }

    /// <summary>Lets the server draw for a killed box enemy.</summary>
    public static void Draw(EnemyType enemyType) =>
        HotfixCommandHandler.Instance.AddCommand(Command_BattleKillEnemy, new NetIntValue((int)enemyType), againSend: true);

    public void TakeDraw(ServerReply reply)
    {
        // Unasked, it only reminds of goods that lie there already.
        var isReminder = reply.Index == 0;
        if (!isReminder) TaskNotification.Push(this, TaskEvent.BoxEnemiesOpened, new(1));
        if (reply.Read<NetIntValue>().Value is not (> 0 and var drop)) return;

        Count = isReminder ? Math.Max(Count, 1) : Count + 1;
        lastDropId = drop;
        Announce();
    }

    /// <summary>Tells the home screen of what lies there, if anything does.</summary>
    public void Announce()
    {
        if (Count > 0) GMNotification.Push(this, EventId_Home, HomeDropGoods, lastDropId);
    }

    /// <summary>Claims the drops, if there are any.</summary>
    public void Claim()
    {
        if (Count > 0) HotfixCommandHandler.Instance.AddCommand(Command_BattleGetDorpReward, new NetIntValue(Count), againSend: true);
    }

    public void TakeClaim()
    {
        Count = 0;
        GMNotification.Push(this, EventId_Home, HomeGetDropReward);
    }
}
