namespace Tavoro.Hotfix;

/// <summary>
/// The game's one connection to its server: sends commands, hands every frame to the stores, and knows what has yet to be answered.
/// It never retries by itself; the login, the home screen and the reconnect form drive it.
/// </summary>
public sealed class SocketManager : Singleton<SocketManager>, IDisposable
{
    /// <summary>Seconds of game time in which the session acknowledges a new link before the kept requests follow.</summary>
    const float ResendDelay = 0.1f;

    /// <summary>By the text of their index.</summary>
    readonly OrderedDictionary<string, HotfixNetData> mNetRequestDict = [];

    /// <summary>What a new link will carry once it is acknowledged: all that is unanswered, and then whatever is asked meanwhile.</summary>
    readonly List<HotfixNetData> heldBack = [];

    WebSocketClient? webSocket;
    Job? resending;
    bool isError;

    public SocketManager() =>
        new Subscriptions().On<ServerReply>(ServerReply.EventId, reply => mNetRequestDict.Remove($"{reply.Index}"));

    /// <summary>Raised when all that was unanswered has been sent again over a new link.</summary>
    public event Action? Resent;

    /// <summary>The socket address of the chosen area; the next client object is made for it.</summary>
    public string Address { private get; set; } = "";

    /// <summary>Whether the link has opened and not been seen to end.</summary>
    public bool IsConnceted { get; private set; }

    /// <summary>Whether the link is open at this moment.</summary>
    public bool IsOpen => IsConnceted && webSocket is { IsOpen: true };

    /// <summary>Whether an opening of the link has yet to succeed or fail.</summary>
    public bool IsOpening => webSocket is { IsOpening: true };

    /// <summary>Whether sending, receiving and reconnecting are off by order, until the next <see cref="Connect"/>.</summary>
    public bool MustOffline { get; private set; }

    /// <summary>
    /// All that has yet to be answered, the oldest first. It is sent again after every reconnect, until the session ends. Only what is not
    /// marked <see cref="HotfixNetData.AgainSend"/> doesn't belong to it.
    /// </summary>
    public IReadOnlyCollection<HotfixNetData> Unanswered => mNetRequestDict.Values;

    /// <summary>Whether something that the player has done is unanswered. On a slow link, some frequent report always is.</summary>
    public bool AwaitsAnswers => Unanswered.Any(request => request is { OnlyAsks: false, IsReport: false });

    /// <summary>When the server was last heard, in real time.</summary>
    public double HeardAt { get; private set; }

    /// <summary>Set by the reconnect form while it is open.</summary>
    public bool IsReconnectShown { get; set; }

    /// <summary>Makes the client object for <see cref="Address"/>, unless there is one. It does not connect.</summary>
    public void InitData()
    {
        if (webSocket is not null) return;

        webSocket = new WebSocketClient(Address);
        webSocket.Opened += OnOpen;
        webSocket.MessageReceived += OnMessageReceived;
        webSocket.Failed += OnError;
        webSocket.Closed += OnClosed;
    }

    /// <summary>Opens the link, unless it is open.</summary>
    public void Connect()
    {
        MustOffline = false;
        if (IsConnceted) return;

        // The query is the login's ticket.
        GMDebug.Log($"Socket连接地址: {Address.Split('?')[0]}");
        webSocket?.Open();
    }

    /// <summary>Closes an open link, after what has been sent. <see cref="IsConnceted"/> stays until it has ended.</summary>
    public void Close()
    {
        if (!IsConnceted) return;

        GMDebug.Log("webSocket.Close");
        webSocket?.Close();
    }

    /// <summary>Drops the client object with its link. The kept requests stay.</summary>
    public void Clean()
    {
        webSocket?.Dispose();
        webSocket = null;
        IsConnceted = false;
    }

    /// <summary>Ends the link for good: for a kick, and on the way back to the login screen.</summary>
    public void ForceOffline()
    {
        MustOffline = true;
        Close();

        // Also one that is still opening, which would otherwise announce a reconnect.
        webSocket?.Close();
        IsConnceted = false;
    }

    /// <summary>Whether the request of an index is unanswered.</summary>
    public bool Awaits(int index) => mNetRequestDict.ContainsKey($"{index}");

    /// <summary>Whether a request of a command is unanswered.</summary>
    public bool Awaits(string command) => Unanswered.Any(request => request.Command == command);

    /// <summary>Forgets the unanswered requests.</summary>
    public void OnResetNetRequest() => mNetRequestDict.Clear();

    /// <summary>Starts the reconnect when the link has failed or died unnoticed. After a failure the dialog shows at once.</summary>
    public void CheckConnect(bool quick)
    {
        if (MustOffline) return;

        if (isError)
        {
            Clean();
            InitData();
            isError = false;
            ReConnect(quick: true);
        }
        else if (IsConnceted && webSocket is { IsOpen: false }) ReConnect(quick);
    }

    /// <summary>Sends a request. Without a link it starts the reconnect, and the request is lost unless it is to be sent again.</summary>
    public void SendMsg(HotfixNetData netData)
    {
        if (MustOffline) return;

        if (netData.AgainSend && mNetRequestDict.TryAdd($"{netData.Index}", netData) && !netData.OnlyAsks)
            GMDebug.LogWarning($"发送补单类型消息 Commond:{netData.Command}.Index:{netData.Index}");

        if (MustQueue(netData)) heldBack.Add(netData);
        else if (IsConnceted && webSocket is { IsOpen: true }) Transmit(webSocket, netData);
        else
        {
            IsConnceted = false;
            ReConnect(quick: false);
        }
    }

    /// <summary>Lets the last reports reach the server before the program ends.</summary>
    public void Dispose()
    {
        webSocket?.Drain();
        Clean();
    }

    static void LogTraffic(string prefix, string command, string json)
    {
        if (!GameEntryBase.GmConfig.ShowNetDataLog) return;

        var line = prefix + Secrets.Mask(json);
        if (Constant.GetBlack(command)) GMDebug.Log(line);
        else GMDebug.LogWarning(line);
    }

    static string? Decode(string message)
    {
        try { return Tavoro.StringUtils.DecompressString(message); }
        catch (Exception exception) when (exception is FormatException or InvalidDataException) { return null; }
    }

    void Transmit(WebSocketClient client, HotfixNetData netData)
    {
        var envelope = netData.Serialize();
        if (envelope == "")
        {
            mNetRequestDict.Remove($"{netData.Index}");
            netData.CallBackFc?.Invoke(CallBackStatus.CALL_FALIED, null);
            return;
        }

        // A gift code travels under the key of every other text, so no mask would find it.
        var isSecret = netData.Command == Constant.SocketKey.Command_WelfareExchangeCodeReward;
        LogTraffic("<color=green>ReqJson>></color>", netData.Command, isSecret ? netData.Command : envelope);
        client.Send(Tavoro.StringUtils.CompressString(envelope));
        netData.CallBackFc?.Invoke(CallBackStatus.CALL_SUCCESS, null);
    }

    void ReConnect(bool quick)
    {
        // Before an area is chosen there is nothing to reconnect to.
        if (Address == "") return;

        if (!IsReconnectShown)
        {
            GMDebug.LogWarning($"断线重连 是否立即显示重连界面:{quick}");
            GameEntry.UI.OpenUIForm(UIFormId.ReconnectForm, quick);
        }
        webSocket?.Open();
    }

    void OnOpen()
    {
        GMDebug.Log("connected");
        IsConnceted = true;
        isError = false;
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.Reconnected));

        resending?.Cancel();
        heldBack.Clear();
        heldBack.AddRange(mNetRequestDict.Values);
        if (heldBack.Count > 0) resending = Timers.After(Scope.Session, ResendDelay, SendHeldBack);
    }

    // The answer to an older request would else come last, and put back what the newer one has changed.
    bool MustQueue(HotfixNetData netData) => !netData.IsReport && resending is { IsRunning: true };

    void SendHeldBack()
    {
        foreach (var netData in heldBack)
        {
            SendMsg(netData);
            if (netData.AgainSend) GMDebug.Error($"断线补单消息 Commond:{netData.Command}.Index:{netData.Index}");
        }
        heldBack.Clear();
        Resent?.Invoke();
    }

    internal void OnMessageReceived(string message)
    {
        if (MustOffline) return;

        HeardAt = Time.Real;
        var json = Decode(message);
        if (json is null || !ReplyFrame.TryParse(json, out var frame))
        {
            // Not the undecoded text: no secret in it could be masked.
            var fault = json is null ? $"{message.Length} characters cannot be decoded" : "no frame";
            GMDebug.Error($"后端返回网络数据结构有误 error：{fault}\r\nmessage:{Secrets.Mask(json ?? "")}");
            return;
        }

        LogTraffic("<color=blue>RecJson>></color>", frame.Command, json);

        // The login store judges the snapshot's code itself.
        var error = HotfixCommandHandler.Instance.CheckErrorCode(frame.Data, showTips: frame.Command != Constant.SocketKey.Command_AllData);
        var request = mNetRequestDict.GetValueOrDefault(frame.Timestamp);
        var reply = new ServerReply(frame.Command, frame.Data, error, int.TryParse(frame.Timestamp, out var index) ? index : 0)
        {
            Request = request?.RequestData,
        };
        GMNotification.Push(this, ServerReply.EventId, frame.Command, reply);
        if (request is { OnlyAsks: false }) GMDebug.LogWarning($"断线重连收到后端返回补单消息 message:{Secrets.Mask(json)}");
    }

    void OnError(SocketFailure failure)
    {
        var status = failure.StatusCode is { } code ? $"Status Code from Server: {code} and Message: {failure.StatusMessage}" : "";
        GMDebug.Log($"OnError msg:{status}");
        isError = true;
    }

    void OnClosed(ushort code, string message)
    {
        GMDebug.Log($"OnClosed msg:{message}");
        IsConnceted = false;
    }
}
