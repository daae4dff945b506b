namespace Tavoro.Framework;

/// <summary>One HTTP request: a POST when it has a body, else a GET.</summary>
public sealed record WebRequest(string Address)
{
    /// <summary>The bytes to post, exactly as they travel; they are declared as a form.</summary>
    public byte[]? Body { get; init; }

    /// <summary>One more request header.</summary>
    public (string Name, string Value)? Header { get; init; }

    /// <summary>A download fails as soon as it grows beyond so many bytes.</summary>
    public long MostBytes { get; init; } = long.MaxValue;

    /// <summary>Handed back with the reply.</summary>
    public object? UserData { get; init; }
}

/// <summary>How a request ended: with the bytes of the answer, or with the reason why there is none.</summary>
public sealed record WebReply(int SerialId, byte[] Bytes, string? ErrorMessage, object? UserData)
{
    public bool Succeeded => ErrorMessage is null;
}

/// <summary>How far a download is, in bytes. The total is 0 when the server does not tell it.</summary>
public readonly record struct DownloadProgress(long CurrentLength, long TotalLength);
