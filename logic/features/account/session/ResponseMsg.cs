namespace Tavoro.Hotfix;

/// <summary>The whole frame that carries the login snapshot, as a record.</summary>
public class ResponseMsg
{
    public ResData? responseMsg;
}

/// <summary>The inside of a <see cref="ResponseMsg"/>; the timestamp is the index of its request.</summary>
public class ResData
{
    public string? mCommand;
    public string? mTimestamp;
    public AllData? mData;
}
