namespace Tavoro;

/// <summary>Saves the player's local data: on the way to the background, at the end, and now and then in between.</summary>
public sealed class GamePlayerData : Component
{
    /// <summary>A desktop program may be killed without ever going to the background: this many seconds can be lost then.</summary>
    internal const float SaveInterval = 15;

    public static void SavePlayerData()
    {
        foreach (var data in DataManager.Instance.datas.ToArray()) Guard.Call(data.Save);
        GameEntryBase.Setting.Save();
    }

    protected override void Awake()
    {
        Stage.PausedChanged += OnPausedChanged;
        Timers.Every(Node.Scope, SaveInterval, SavePlayerData, realTime: true);
    }

    protected override void OnDestroy()
    {
        Stage.PausedChanged -= OnPausedChanged;
        SavePlayerData();
    }

    static void OnPausedChanged(bool paused)
    {
        if (paused) SavePlayerData();
    }
}
