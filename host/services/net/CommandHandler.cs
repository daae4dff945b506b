namespace Tavoro;

/// <summary>Where the host sends its commands. The version check gets a <see cref="BuildInfo"/>, all others their reply's text.</summary>
public sealed class CommandHandler : CommandDelegate
{
    CommandHandler() => InitData();

    public static CommandHandler Instance { get; } = new();

    /// <summary>Makes this the decoder of the command queue.</summary>
    public void InitData() => Delegate = this;

    /// <summary>Hands a command to the host's socket sender, if there is one.</summary>
    public void AddCommand(string command, object? data) =>
        AddCommand(new NetData(command, data, null) { RequestConnectType = ERequestConnectType.RCT_WSocket });

    public override void ExecuteCommand(NetData nd, string data)
    {
        CheckErrorCode(data);
        if (nd.RequestConnectType == ERequestConnectType.RCT_WSocket) return;

        nd.ResponseData = data;
        if (nd.Command == HostConstant.NetKey.Hotfix) nd.DeSerialize<BuildInfo>(data);
    }

    public void CheckErrorCode(string data)
    {
        if (ErrorCodeDao.CodeIn(data) is > 0 and var code) ErrorCodeDao.Instance.CheckCode(code);
    }

    public void RestarTimer() => CommandService.Instance.RestartTick();
}
