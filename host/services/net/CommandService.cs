using System.Text.Json;

namespace Tavoro;

/// <summary>The queue of the host's HTTP commands: each that is sent ends in one callback, whatever the server does.</summary>
public sealed class CommandService : ServiceInstance<CommandService>
{
    /// <summary>The milliseconds within which a request that is still pending can't be added again.</summary>
    public const int Timeout = 5000;

    const float TickSeconds = 1 / 60f;

    readonly Queue<ReplyFrame> mCommands = [];
    readonly OrderedDictionary<string, NetData> mCommandList = [];
    Job? tick;

    public override void InitData()
    {
        NetService.Instance.Replied += AddExecuteCommand;
        RestartTick();
    }

    /// <summary>The name under which a request waits for its reply.</summary>
    public static string GetKey(NetData netData) => KeyOf(netData.Command, $"{netData.Index}");

    public void AddCommand(NetData netData) => AddExecuteCommand(netData);

    /// <summary>Sends a request; one that is marked as queued, is pending or carries no data is dropped unanswered.</summary>
    public void AddExecuteCommand(NetData netData)
    {
        if (netData.Queue || netData.RequestStatus != ERequestStatus.RS_MYDATA || !CheckCommand(netData)) return;

        if (netData.RequestConnectType == ERequestConnectType.RCT_WSocket) SocketSenderInterface.Delegate?.SendMsg(netData);
        else if (netData.RequestConnectType == ERequestConnectType.RCT_Http) NetService.Instance.HttpUrl(netData);
    }

    /// <summary>Keeps a reply for the next tick.</summary>
    public void AddExecuteCommand(ReplyFrame reply) => mCommands.Enqueue(reply);

    /// <summary>Makes a request pending, unless it is so already and was sent a moment ago.</summary>
    public bool CheckCommand(NetData netData)
    {
        if (netData.RequestConnectType == ERequestConnectType.RCT_WSocket) return true;

        var key = GetKey(netData);
        if (mCommandList.TryGetValue(key, out var pending) && AgeOf(netData) <= Timeout)
        {
            pending.Asyn &= netData.Asyn;
            return false;
        }

        mCommandList[key] = netData;
        return true;
    }

    public void RemoveCommand(NetData netData) => mCommandList.Remove(GetKey(netData));

    /// <summary>The pending request that a reply answers, with its error code and its decoded data set; null when there is none.</summary>
    public NetData? GetNetDateFromList(ReplyFrame reply)
    {
        if (!mCommandList.TryGetValue(KeyOf(reply.Command, reply.Timestamp), out var request)) return null;

        request.ErrorCode = ErrorCodeDao.CodeIn(reply.Data);
        if (request.ErrorCode != 0) return request;

        try
        {
            if (CommandDelegate.Delegate is { } decoder) decoder.ExecuteCommand(request, reply.Data);
            else GMDebug.Log("CommandDelegate.Delegate is null");
        }
        catch (JsonException fault)
        {
            GMDebug.Error($"The reply to {reply.Command} can not be read: {fault.Message}");
            request.ErrorCode = NetValue.RequestFailed;
        }
        return request;
    }

    /// <summary>Answers the requests whose replies have come, and fails one that has waited too long.</summary>
    public void ExecuteCommand()
    {
        while (mCommands.TryDequeue(out var reply))
        {
            if (GetNetDateFromList(reply) is { } request) Finish(request);
        }
        CommandCheckAll();
    }

    /// <summary>Fails the first request that has waited for longer than a web request may take.</summary>
    public void CommandCheckAll()
    {
        if (mCommandList.Count == 0 || mCommandList.Values.FirstOrDefault(IsOverdue) is not { } overdue) return;

        overdue.ErrorCode = NetValue.RequestFailed;
        Finish(overdue);
    }

    // On real time and for the whole run: neither a paused game nor a log-out may leave a request unanswered.
    internal void RestartTick()
    {
        tick?.Cancel();
        tick = Timers.Every(Scope.Application, TickSeconds, ExecuteCommand, realTime: true);
    }

    static string KeyOf(string command, string index) =>
        index is "" or "0" || command == HostConstant.NetKey.Time ? command : $"{command}_{index}";

    static long AgeOf(NetData request) => GMTimeUtils.CurrentTimeMillis() - request.Time;

    static bool IsOverdue(NetData request) =>
        request.RequestStatus != ERequestStatus.RS_NONE && AgeOf(request) > GameEntryBase.WebRequest.Timeout * 1000;

    void Finish(NetData request)
    {
        RemoveCommand(request);
        if (request.ErrorCode == 0)
        {
            Guard.Call(request.CallBackFc, CallBackStatus.CALL_SUCCESS, request.ResponseData);
            return;
        }

        Guard.Call(request.CallBackFc, CallBackStatus.CALL_FALIED, request);
        CommandDelegate.Delegate?.ErrorCommand(request);
    }
}
