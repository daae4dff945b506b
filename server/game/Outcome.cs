using System.Text.Json;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>How a piece of feature code ended, and the JSON of its answer.</summary>
readonly record struct Outcome(bool Succeeded, int Code, string Data)
{
    /// <summary>The end of what could not be saved.</summary>
    public static Outcome Lost(SaveException loss) => Refused(loss.Fault == SaveFault.DiskFull ? ErrorCode.DiskFull : ErrorCode.NotSaved);

    public static Outcome Refused(int code, object? reply = null)
    {
        var data = JsonSerializer.SerializeToNode(reply ?? new NetValue(), RecordJson.Options)!;
        data[nameof(NetValue.mError)] = code;
        return new(Succeeded: false, code, Frames.Json(data));
    }
}
