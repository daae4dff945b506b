namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The player's store with a record and no server: what it sends and shows is collected.</summary>
sealed class PlayerBench : IDisposable
{
    readonly StagedLogic game = new();
    readonly List<HotfixNetData> sent = [];

    public PlayerBench()
    {
        HotfixCommandHandler.Instance.Added += sent.Add;
        UiManager.Instance.TipShown += Tips.Add;
        User.InitData(new GMUserData { mRoleName = "灯芯", mIconID = 1, mRoleLevel = 1, mFreeRename = true, mMP = 50 });
        Wait(0.1);
        sent.Clear();
    }

    public UserDao User => UserDao.Instance;

    public List<string> Tips { get; } = [];

    /// <summary>The payloads of one command since this was last asked.</summary>
    public List<T> TakeSent<T>(string command)
    {
        List<T> payloads = [.. sent.Where(request => request.Command == command).Select(request => (T)request.RequestData!)];
        sent.RemoveAll(request => request.Command == command);
        return payloads;
    }

    /// <summary>Collects the events of some ids from now on, each as its id, key and data.</summary>
    public List<string> Hear(params int[] eventIds)
    {
        List<string> heard = [];
        foreach (var id in eventIds)
        {
            GMNotification.AddNotification(id, (_, e) =>
                heard.Add($"{id} {((GMEventArgs)e).EventType} {(e.UserData as EventPushData)?.Num ?? e.UserData}".TrimEnd()));
        }

        return heard;
    }

    public void Reply(string command, string json, int error = 0) => game.Logic.Reply(command, json, error);

    public void Wait(double seconds) => game.Wait(seconds);

    /// <summary>Gives the player these properties, as gear would.</summary>
    public void Wear(params (EnumPropertyType Id, BigNum Value)[] bonuses)
    {
        var set = bonuses.ToDictionary(bonus => (int)bonus.Id, bonus => new PropertyInfo((int)bonus.Id, bonus.Value));
        User.PushProperty(set, HaveTempPropertySystemType.Equip);
        game.Logic.Update();
    }

    public void Dispose()
    {
        HotfixCommandHandler.Instance.Added -= sent.Add;
        game.Dispose();
    }
}
