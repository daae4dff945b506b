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

    public static Frame Kick(string notice) => Push(Command_UserOffline, new NetStringValue(notice));
}
