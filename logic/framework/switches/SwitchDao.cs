namespace Tavoro.Hotfix;

/// <summary>The numbered switches with which the server changes the client's behaviour for one account. Log-out keeps them.</summary>
public sealed class SwitchDao : BaseDao<SwitchDao>
{
    readonly Dictionary<SwitchType, int> switches = [];

    public override void InitData() =>
        On(Constant.SocketKey.Command_SwitchData, (ServerReply push) => RecSwitchEditor(Tool.DeSerialize<SwitchData>(push.Data)));

    /// <summary>Takes the switches of a login snapshot; a snapshot without any record leaves the former ones.</summary>
    public void InitData(SwitchData? switchData)
    {
        if (switchData is null) return;

        switches.Clear();
        foreach (var item in switchData.mSwitchItemData ?? []) switches.TryAdd((SwitchType)item.mId, item.mValue);
        InitDebugLog();
    }

    public bool GetBoolSwitch(SwitchType id) => GetIntSwitch(id) != 0;

    /// <summary>The value of a switch; 0 when the server has sent none.</summary>
    public int GetIntSwitch(SwitchType id) => switches.GetValueOrDefault(id);

    /// <summary>Merges pushed switches into those held.</summary>
    public void RecSwitchEditor(SwitchData? datas)
    {
        foreach (var item in datas?.mSwitchItemData ?? [])
        {
            switches[(SwitchType)item.mId] = item.mValue;
            if (item.mId == (int)SwitchType.DebugLog) InitDebugLog();
        }
    }

    /// <summary>Turns the full log, its file and its overlay on or off as the server wants; a developer's build keeps its own.</summary>
    public void InitDebugLog()
    {
        var config = GameEntryBase.GmConfig;
        if (config.IsDebugCheat) return;

        var isOn = GetBoolSwitch(SwitchType.DebugLog);
        if (isOn) MobileLogHandler.Install();
        else MobileLogHandler.Uninstall();
        DebuggerWindow.Instance.ActiveWindow = isOn;
        config.ShowAllLog = config.ShowNetDataLog = isOn;
    }
}
