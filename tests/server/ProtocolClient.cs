using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tavoro.Tests;

using Tavoro.Framework;
using Tavoro.Hotfix;

/// <summary>A frame of the server; a push has no index.</summary>
sealed record ServerFrame(string Command, int? Index, string Data)
{
    public int Error => Read<NetValue>().Error;

    public T Read<T>() => Tool.DeSerialize<T>(Data)!;

    public static ServerFrame Decode(string message)
    {
        var frame = JsonNode.Parse(Tavoro.StringUtils.DecompressString(message))!["responseMsg"]!;
        int? index = frame["mTimestamp"] is { } timestamp ? int.Parse((string)timestamp!) : null;
        return new((string)frame["mCommand"]!, index, frame["mData"]!.ToJsonString());
    }
}

/// <summary>A player that speaks the protocol without the game's module, so that one process can hold any number of them.</summary>
sealed class ProtocolClient(string address, string? loginId = null) : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);
    static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = Patience };

    ClientWebSocket? socket;

    public string LoginId { get; } = loginId ?? $"user-{Guid.NewGuid():N}";

    public string Token { get => field ?? $"token-of-{LoginId}"; init; }

    public string DeviceId { get; init; } = $"{Guid.NewGuid():N}";

    public string PlayerId { get; set; } = "";

    public int AreaId { get; set; } = 1;

    public string SocketUrl { get; set; } = "";

    /// <summary>The id of the account's first role.</summary>
    public long RoleId => long.Parse(PlayerId);

    /// <summary>The index of the latest request.</summary>
    public int Index { get; set; }

    /// <summary>Why the server closed the socket, once it has.</summary>
    public WebSocketCloseStatus? CloseStatus => socket?.CloseStatus;

    /// <summary>A new account, or the one with that login id, in the game.</summary>
    public static async Task<ProtocolClient> Entered(string address, string? loginId = null)
    {
        var client = new ProtocolClient(address, loginId);
        await client.LogIn();
        await client.Connect();
        var snapshot = await client.Ask(Constant.SocketKey.Command_AllData);
        return snapshot.Error == 0 ? client : throw new InvalidOperationException($"The snapshot was refused: {snapshot.Data}");
    }

    public Task<ServerFrame> Verify() => Post(Constant.NetKey.PlumetaVerifySession, new { mSid = Token, mUid = LoginId });

    /// <summary>The session check and the account's login; afterwards the client can connect.</summary>
    public async Task<LoginData> LogIn()
    {
        await Verify();
        var login = (await Post(Constant.NetKey.Login, new { mLoginId = LoginId })).Read<LoginData>();
        PlayerId = login.mPlayerId!;
        SocketUrl = login.mAreaList[0].mUrl;
        return login;
    }

    public async Task<ServerFrame> Post(string command, object? data = null)
    {
        using var body = new StringContent(Uri.EscapeDataString($"requestMsg={Encode(command, data, ++Index)}"));
        using var response = await Http.PostAsync($"{address}http/{command}.action", body);
        return ServerFrame.Decode(await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync());
    }

    /// <summary>Opens a fresh socket; an earlier one is dropped without a word.</summary>
    public async Task Connect()
    {
        socket?.Dispose();
        socket = new ClientWebSocket { Options = { Proxy = null } };
        socket.Options.AddSubProtocol(WebSocketClient.ReceiptProtocol);
        await socket.ConnectAsync(new Uri(SocketUrl), CancellationToken.None);
    }

    /// <summary>Sends a command and gives its reply.</summary>
    public async Task<ServerFrame> Ask(string command, object? data = null, int? index = null) =>
        (await Exchange(command, data, index)).Single(frame => frame.Index is not null);

    /// <summary>Sends a command and gives every frame up to the last that it caused, with the pushes that were waiting.</summary>
    public Task<List<ServerFrame>> Exchange(string command, object? data = null, int? index = null) =>
        ExchangeText(Encode(command, data, index ?? ++Index));

    public async Task<List<ServerFrame>> ExchangeText(string message)
    {
        await SendText(message);
        return await Receive();
    }

    public Task SendText(string message) =>
        socket!.SendAsync(Encoding.UTF8.GetBytes(message), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);

    /// <summary>The frames up to the next receipt, or up to the server's close.</summary>
    public async Task<List<ServerFrame>> Receive()
    {
        using var timeout = new CancellationTokenSource(Patience);
        var (frames, text, buffer) = (new List<ServerFrame>(), new StringBuilder(), new byte[4096]);
        while (await socket!.ReceiveAsync(buffer, timeout.Token) is { MessageType: WebSocketMessageType.Text } part)
        {
            text.Append(Encoding.ASCII.GetString(buffer, 0, part.Count));
            if (!part.EndOfMessage) continue;

            frames.Add(ServerFrame.Decode($"{text}"));
            text.Clear();
        }
        return frames;
    }

    public string Encode(string command, object? data, int index) => Tavoro.StringUtils.CompressString(JsonSerializer.Serialize(
        new
        {
            mCommand = command,
            mTimestamp = $"{index}",
            mData = data ?? new { },
            mDeviceId = DeviceId,
            mPlayerId = PlayerId,
            mAreaId = $"{AreaId}",
        },
        RecordJson.PayloadOptions));

    public void Dispose() => socket?.Dispose();
}
