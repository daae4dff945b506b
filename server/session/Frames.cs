using System.Text.Json;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The JSON of what the server sends.</summary>
static class Frames
{
    public static string Json(object record) => JsonSerializer.Serialize(record, RecordJson.Options);

    /// <summary>The text that travels.</summary>
    public static string Encode(string frame) => Tavoro.StringUtils.CompressString(frame);

    public static string Reply(Envelope request, Outcome outcome) =>
        $$$"""{"responseMsg":{"mCommand":{{{Json(request.Command)}}},"mTimestamp":"{{{request.Index}}}","mData":{{{outcome.Data}}}}}""";

    public static Frame Push(string command, object data) =>
        new($$$"""{"responseMsg":{"mCommand":{{{Json(command)}}},"mData":{{{Json(data)}}}}}""");

    /// <summary>Tells a player that what was done last is not saved.</summary>
    public static Frame Loss(SaveException loss) =>
        Notice(TableSet.Shared.Row<GMErrorCodeInfo>(Outcome.Lost(loss).Code).ClientTips);

    /// <summary>A dialog with a notice.</summary>
    public static Frame Notice(string text) => Push(Command_PullRuntimeMsg, new RuntimeMsg { mMsg = text });

    public static Frame Kick(string notice) => Push(Command_UserOffline, new NetStringValue(notice));
}
