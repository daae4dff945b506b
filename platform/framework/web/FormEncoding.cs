using System.Buffers;

namespace Tavoro.Framework;

/// <summary>The percent-encoding of a posted form. It takes the whole body, so the "=" after a field's name is encoded too.</summary>
public static class FormEncoding
{
    static readonly SearchValues<byte> Plain =
        SearchValues.Create("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789()*-._~"u8);

    static ReadOnlySpan<byte> HexDigits => "0123456789abcdef"u8;

    public static byte[] Encode(ReadOnlySpan<byte> body)
    {
        var encoded = new List<byte>(body.Length + body.Length / 8);
        foreach (var value in body)
        {
            if (Plain.Contains(value)) encoded.Add(value);
            else encoded.AddRange((byte)'%', HexDigits[value >> 4], HexDigits[value & 0xF]);
        }
        return [.. encoded];
    }
}
