namespace Tavoro.Hotfix;

/// <summary>The buttons that call one channel for help. After a call they rest, also across a restart, and count the seconds.</summary>
/// <param name="channel">"Union" or "World": the name of its button in each panel.</param>
sealed class HelpCall(string channel, params Node[] panels)
{
    readonly Button[] buttons = [.. panels.Select(panel => panel.Find<Button>(channel))];
    long calledAt;
    int? shownSeconds;

    /// <summary>The whole seconds until the next call; a call that lies in the future has run out.</summary>
    int SecondsLeft => GMTimeUtils.CurrentTimeMillis() - calledAt is >= 0 and var passed
        ? (int)Math.Max(0, ParamDao.Instance.FieldBossHelpSeconds - passed / TimeSpan.MillisecondsPerSecond)
        : 0;

    string Key => $"Start{channel}Time{UserDao.Instance.UserData.mRoleId}";

    /// <summary>Gives the buttons what a click on them does.</summary>
    public void OnClick(Action handler) => Array.ForEach(buttons, button => button.Node.OnClick("", handler));

    /// <summary>Takes up the last call of the present role.</summary>
    public void Load()
    {
        calledAt = long.TryParse(GameEntryBase.Setting.GetString(Key, ""), out var saved) ? saved : 0;
        Update();
    }

    /// <summary>Begins the rest.</summary>
    public void Rest()
    {
        calledAt = GMTimeUtils.CurrentTimeMillis();
        GameEntryBase.Setting.SetString(Key, $"{calledAt}");
        Update();
    }

    public void Update()
    {
        var seconds = SecondsLeft;
        if (seconds == shownSeconds) return;

        shownSeconds = seconds;
        foreach (var button in buttons)
        {
            button.SetDisable(seconds > 0);
            button.Node.SetActive("Text", seconds == 0);
            button.Node.SetActive("Time", seconds > 0);
            button.Node.SetText("Time", $"{seconds}");
        }
    }
}
