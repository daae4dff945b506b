/*
 * Times the encoding and decoding of StringUtils beside bare gzip and Base64, for one small frame
 * and one large. The bare decoder is fed what StringUtils has encoded, so this works only while a
 * message is the Base64 text of a gzip stream.
 */
using System.IO.Compression;
using System.Text;

namespace Tavoro.Benchmarks;

/// <summary>The message encoding beside the bare library calls. Budget: 1.5 times.</summary>
static class MessageBenchmarks
{
    [Benchmark]
    public static void Command() => Compare(Frame(items: 1), times: 200);

    [Benchmark]
    public static void Snapshot() => Compare(Frame(items: 2000), times: 2);

    static void Compare(string frame, int times)
    {
        var message = StringUtils.CompressString(frame);
        var what = $"{times} x {frame.Length} characters";
        Measure.Compare($"encode {what}", Repeat(StringUtils.CompressString, frame), "library", Repeat(BareEncode, frame));
        Measure.Compare($"decode {what}", Repeat(StringUtils.DecompressString, message), "library", Repeat(BareDecode, message));

        Action Repeat(Func<string, string> work, string input) => () =>
        {
            for (var i = 0; i < times; i++) work(input);
        };
    }

    static string Frame(int items)
    {
        // The multiplication scatters the counts, so that the items are less alike to the
        // compressor: items 1, 2 and 3 get 919, 838 and 757.
        var goods = Enumerable.Range(0, items).Select(i => $$"""{"mId":{{10000 + i}},"mCount":{{i * 7919 % 1000}},"mName":"宝石{{i}}"}""");
        return new ReplyFrame("10000", "12", $$"""{"mError":0,"mValue":[{{string.Join(',', goods)}}]}""").ToString();
    }

    static string BareEncode(string text)
    {
        var packed = new MemoryStream();
        // Closing the gzip stream writes its last bytes, so it must end before the result is read;
        // leaveOpen keeps the length readable after that.
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true)) gzip.Write(Encoding.UTF8.GetBytes(text));
        // The buffer can be longer than its content, hence the explicit length.
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    static string BareDecode(string message)
    {
        var plain = new MemoryStream();
        var packed = new MemoryStream(Convert.FromBase64String(message));
        using (var gzip = new GZipStream(packed, CompressionMode.Decompress)) gzip.CopyTo(plain);
        return Encoding.UTF8.GetString(plain.GetBuffer(), 0, (int)plain.Length);
    }
}
