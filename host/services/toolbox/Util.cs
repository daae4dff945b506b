using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Tavoro;

/// <summary>Small general tools: for texts, arrays and files here, for numerals and pictures in the other parts.</summary>
public static partial class Util
{
    const int BytesPerDumpLine = 16, DumpColumns = 3 * BytesPerDumpLine + 8;

    /// <summary>Cuts a text to a width, in which a letter beyond ASCII may count twice; the suffix takes the last letter's place.</summary>
    public static string CutString(string str, int max, bool isChnDouble, string? suffix)
    {
        var width = 0;
        var kept = str.TakeWhile(letter => (width += isChnDouble && !char.IsAscii(letter) ? 2 : 1) <= max).Count();
        return kept == str.Length || string.IsNullOrEmpty(suffix) ? str[..kept] : str[..Math.Max(0, kept - 1)] + suffix;
    }

    public static object[] SplitStringToObjectArray(string? str) => [.. (str ?? "").Cast<object>()];

    /// <summary>A final line break adds no empty line.</summary>
    public static List<string> StrToLines(string content)
    {
        using var reader = new StringReader(content);
        List<string> lines = [];
        while (reader.ReadLine() is { } line) lines.Add(line);
        return lines;
    }

    /// <summary>Every byte as "%xx", letters and digits too.</summary>
    public static string UrlEncode(string str) => string.Concat(Encoding.UTF8.GetBytes(str).Select(part => $"%{part:x2}"));

    /// <summary>Reads lines "key=value". The last of a key holds, and a value ends at a second "=".</summary>
    public static Dictionary<string, string> ReadSimpleConfig(string text)
    {
        Dictionary<string, string> config = [];
        foreach (var pieces in StrToLines(text).Where(line => line != "").Select(line => line.Split('=')))
            config[pieces[0]] = pieces.ElementAtOrDefault(1) ?? "";
        return config;
    }

    [SuppressMessage("Security", "CA5351", Justification = "It names a device in the statistics, and protects nothing.")]
    public static string UserMd5(string str) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(str)));

    public static uint CRC32(byte[] bytes) => Crc32.Of(bytes);

    public static string CRC32String(byte[] bytes) => $"{CRC32(bytes):X}";

    public static T[] ArrayConcat<T>(T[] srcArr, params T[] addArr) => [.. srcArr, .. addArr];

    /// <summary>A copy without one element; an index beyond an end means the element at that end.</summary>
    public static T[] ArrayDelete<T>(T[] srcArr, int index) => [.. srcArr.Where((_, at) => at != Math.Clamp(index, 0, srcArr.Length - 1))];

    /// <summary>Shuffles in place.</summary>
    public static T[] Random<T>(T[] srcArr)
    {
        Stage.Dice.Shuffle(srcArr);
        return srcArr;
    }

    /// <summary>Reads a file that others may hold open for writing.</summary>
    public static string ReadAllText(string path)
    {
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return reader.ReadToEnd();
    }

    public static void WriteFile(string str, string path) => File.WriteAllText(path, str);

    /// <summary>Logs the first bytes as a hex dump, one entry for each line.</summary>
    public static void DumpBytes(byte[] bdata, int len)
    {
        foreach (var line in bdata.Take(len).Chunk(BytesPerDumpLine))
        {
            var letters = line.Select(part => char.IsWhiteSpace((char)part) || char.IsControl((char)part) ? '.' : (char)part);
            Log.Info(string.Concat(line.Select(part => $"{part:X2} ")).PadRight(DumpColumns) + string.Concat(letters));
        }
    }
}
