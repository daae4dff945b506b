using System.Text;

namespace Tavoro.Server;

/// <summary>One message of the server. It is encoded once, however many connections send it.</summary>
sealed class Frame(string json)
{
    public string Json => json;

    public byte[] Bytes => field ??= Encoding.ASCII.GetBytes(Frames.Encode(json));
}
