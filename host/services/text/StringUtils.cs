using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Tavoro;

/// <summary>The message encoding, the lists found in table cells, and the texts of times and sizes.</summary>
public static partial class StringUtils
{
    const int Minute = 60;
    const int Hour = 60 * Minute;
    const int Day = 24 * Hour;
    const int WeekPeriod = 2;
    const int MonthPeriod = 3;
    const int AesKeyLength = 32;

    /// <summary>The wire form of a message: Base64 of the GZip stream of its UTF-8 bytes.</summary>
    public static string CompressString(string str) => MessageCodec.Encode(str);

    /// <summary>The text inside a message; never a part of it.</summary>
    /// <exception cref="FormatException">The message is not Base64.</exception>
    /// <exception cref="InvalidDataException">Its bytes are not a whole, sound GZip stream.</exception>
    public static string DecompressString(string str) => DecompressString(str, MessageCodec.MaxLength);

    /// <summary>As above, for a text of so many bytes at most: a longer one counts as unsound before it takes any memory.</summary>
    public static string DecompressString(string str, int maxLength) => MessageCodec.Decode(str, maxLength);

    /// <summary>The pieces of a list such as "1|2|3"; null for no text. A piece that does not convert is an error.</summary>
    public static T[]? GetArray<T>(string? str, char separator = '|') where T : IParsable<T> =>
        str.IsNullOrEmpty() ? null : Array.ConvertAll(str.Split(separator), Parse<T>);

    /// <summary>Reads "key|value"; any other count of pieces is logged and leaves <paramref name="keyValue"/> alone.</summary>
    public static bool TryGetKeyVal<TKey, TValue>(string str, ref KeyValuePair<TKey, TValue> keyValue)
        where TKey : IParsable<TKey>
        where TValue : IParsable<TValue>
    {
        if (str.Split('|') is not [var key, var value])
        {
            Log.Error("StringUtils.GetArray.keyValue.count is error");
            return false;
        }

        keyValue = new(Parse<TKey>(key), Parse<TValue>(value));
        return true;
    }

    /// <summary>The pairs of "key|value&amp;key|value", without those that are no pair.</summary>
    public static KeyValuePair<TKey, TValue>[] GetKeyValArray<TKey, TValue>(string str)
        where TKey : IParsable<TKey>
        where TValue : IParsable<TValue>
    {
        List<KeyValuePair<TKey, TValue>> pairs = [];
        KeyValuePair<TKey, TValue> pair = default;
        foreach (var piece in str.Split('&'))
        {
            if (TryGetKeyVal(piece, ref pair)) pairs.Add(pair);
        }
        return [.. pairs];
    }

    /// <summary>Each piece of a list with its position, counted from 1. A repeated piece is an error.</summary>
    public static Dictionary<T, int> GetDictionary<T>(string? str, char separator = '|') where T : notnull, IParsable<T> =>
        (GetArray<T>(str, separator) ?? []).Index().ToDictionary(piece => piece.Item, piece => piece.Index + 1);

    /// <summary>"25:01:01": the hours do not wrap.</summary>
    public static string GetHourAndMinAndSec(int second) =>
        second < 1 ? "00:00:00" : $"{second / Hour:D2}:{second % Hour / Minute:D2}:{second % Minute:D2}";

    /// <summary>"01:01": whole hours are dropped.</summary>
    public static string GetMinAndSec(int second) => second < 1 ? "00:00" : $"{second % Hour / Minute:D2}:{second % Minute:D2}";

    /// <summary>"1天 01:01:01", also with no whole day.</summary>
    public static string GetDayAndHourAndMinAndSec(int second) => $"{Math.Max(second, 0) / Day}天 {GetHourAndMinAndSec(second % Day)}";

    /// <summary>The time left of the month (type 3), of the week that ends on Sunday (2), or else of the day.</summary>
    public static string GetSurplusTime(int type, bool showDay)
    {
        var now = GMTimeUtils.CurrentNetTime;
        var days = type switch
        {
            MonthPeriod => DateTime.DaysInMonth(now.Year, now.Month) - now.Day,
            WeekPeriod => (7 - (int)now.DayOfWeek) % 7,
            _ => 0,
        };
        var toMidnight = Day - (int)now.TimeOfDay.TotalSeconds;
        return showDay && days > 0 ? $"{days}天 {GetHourAndMinAndSec(toMidnight)}" : GetHourAndMinAndSec(days * Day + toMidnight);
    }

    /// <summary>The time left until a moment of the server's clock; the empty text for less than a second.</summary>
    public static string GetSurplusTime(long endMillis, bool showDay)
    {
        var seconds = int.CreateSaturating((endMillis - GMTimeUtils.CurrentTimeMillis()) / TimeSpan.MillisecondsPerSecond);
        if (seconds < 1) return "";

        return showDay ? GetDayAndHourAndMinAndSec(seconds) : GetHourAndMinAndSec(seconds);
    }

    /// <summary>A count of bytes in the largest unit that it fills.</summary>
    public static string GetLengthString(long length) => length switch
    {
        < 1 << 10 => $"{length} B",
        < 1 << 20 => $"{length / (float)(1 << 10):F2} KB",
        < 1 << 30 => $"{length / (float)(1 << 20):F2} MB",
        _ => $"{length / (float)(1 << 30):F2} GB",
    };

    public static string Base64Encode(string input) => Base64Encode(Encoding.UTF8, input);

    public static string Base64Encode(Encoding encoding, string input) => Convert.ToBase64String(encoding.GetBytes(input));

    public static string Base64Decode(string input) => Base64Decode(Encoding.UTF8, input);

    /// <summary>The text in Base64 bytes; the input itself when the encoding refuses them.</summary>
    public static string Base64Decode(Encoding encoding, string input)
    {
        var bytes = Convert.FromBase64String(input);
        try { return encoding.GetString(bytes); }
        catch (DecoderFallbackException) { return input; }
    }

    /// <summary>The number that the digits and minus signs of a name spell.</summary>
    public static int GetNumbers(string eName) => int.Parse(string.Concat(eName.Where(letter => char.IsNumber(letter) || letter == '-')));

    /// <summary>Turns the written line breaks of a table cell into real ones.</summary>
    public static string Wrap(string str) => str.Replace(@"\n", "\n");

    /// <summary>Turns the written line breaks and ideographic spaces of a table cell into real ones.</summary>
    public static string SpecialCharacters(string str) => Wrap(str).Replace(@"\u3000", "\u3000");

    /// <summary>Whether the first version is not below the second, compared letter by letter: 1.10 is below 1.9.</summary>
    public static bool CompareVersion(string softVersion1, string softVersion2) => string.CompareOrdinal(softVersion1, softVersion2) >= 0;

    /// <summary>Whether a name is made of Chinese characters, ASCII letters and digits only.</summary>
    public static bool IsLegalName(string input) => LegalName().IsMatch(input);

    /// <summary>Enciphers a text under the first 32 characters of the key, as hexadecimal bytes joined by "-".</summary>
    public static string EncryptByAES(string input, string key)
    {
        using var aes = CreateCipher(key);
        return BitConverter.ToString(aes.EncryptCbc(Encoding.UTF8.GetBytes(input), aes.IV));
    }

    /// <summary>The inverse of <see cref="EncryptByAES"/>.</summary>
    public static string DecryptByAES(string input, string key)
    {
        using var aes = CreateCipher(key);
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromHexString(input.Replace("-", "")), aes.IV));
    }

    static Aes CreateCipher(string key)
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key[..AesKeyLength]);
        aes.IV = Encoding.UTF8.GetBytes(HostConstant.Config.AesIv);
        return aes;
    }

    static T Parse<T>(string piece) where T : IParsable<T> => T.Parse(piece, null);

    [GeneratedRegex(@"^[一-龥a-zA-Z0-9]+\z")]
    private static partial Regex LegalName();
}
