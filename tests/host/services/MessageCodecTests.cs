/*
 * Pins down the message format: StringUtils turns text into a gzip member in Base64 and back,
 * ReplyFrame reads the JSON envelope, and FieldJson converts between JSON and records. The tests
 * compare fixed bytes, exchange members with .NET's own GZipStream, and feed in cut, damaged,
 * oversized and malformed input, which must be refused.
 */
using System.IO.Compression;
using System.Text;

namespace Tavoro.Tests;

public class MessageCodecTests
{
    /// <summary>
    /// A gzip header without optional fields is ten bytes long, and all ten are fixed here.
    /// </summary>
    const string Header = "1F8B08001986022000FF";
    const string Text = """{"mCommand":"10503","mData":{"mName":"勇者🗡"}}""";

    /// <summary>
    /// The trailer is a CRC-32 followed by the length of the text in bytes, low byte first, so
    /// "abc" ends in 03000000.
    /// </summary>
    [Theory]
    [InlineData("", "0000000000000000")]
    [InlineData("abc", "C241243503000000")]
    public void Header_and_trailer_are_fixed_byte_for_byte(string text, string trailer)
    {
        var message = StringUtils.CompressString(text);

        Assert.Matches($"^{Header}.+{trailer}$", Convert.ToHexString(Convert.FromBase64String(message)));
        Assert.Equal(text, StringUtils.DecompressString(message));
    }

    [Fact]
    public void An_ordinary_reader_reads_our_message()
    {
        var member = Convert.FromBase64String(StringUtils.CompressString(Text));
        using var gzip = new GZipStream(new MemoryStream(member), CompressionMode.Decompress);

        Assert.Equal(Text, new StreamReader(gzip).ReadToEnd());
    }

    [Fact]
    public void A_member_of_another_tool_is_read_with_its_file_name_and_line_breaks()
    {
        // The fourth byte, 8, flags a file name, which follows the ten fixed bytes and ends in a
        // zero.
        byte[] header = [0x1F, 0x8B, 8, 8, 1, 2, 3, 4, 0, 3, .. "reply.json\0"u8];
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest)) gzip.Write(Encoding.UTF8.GetBytes(Text));

        // The first ten bytes, GZipStream's own header, give way to the one above.
        var message = Convert.ToBase64String([.. header, .. packed.ToArray()[10..]], Base64FormattingOptions.InsertLineBreaks);

        Assert.Equal(Text, StringUtils.DecompressString(message));
    }

    [Fact]
    public void A_message_cut_off_or_damaged_anywhere_never_gives_a_wrong_text()
    {
        var member = Convert.FromBase64String(StringUtils.CompressString(Text));
        var cut = Enumerable.Range(0, member.Length).Select(length => member[..length]);
        // One bit is flipped in the header, the compressed data, the checksum or the length; the
        // last two take up the final eight bytes.
        var damaged = new[] { 0, 1, 2, 3, 20, member.Length - 8, member.Length - 4, member.Length - 1 }
            .Select(at => member.Select((value, index) => index == at ? (byte)(value ^ 0x40) : value).ToArray());

        foreach (var bytes in cut.Concat(damaged))
            Assert.Throws<InvalidDataException>(() => StringUtils.DecompressString(Convert.ToBase64String(bytes)));
        Assert.Throws<FormatException>(() => StringUtils.DecompressString("H4s*"));
    }

    [Fact]
    public void A_small_message_cannot_claim_all_memory()
    {
        // Repeated spaces shrink to a small message that unpacks to one character beyond the
        // limit.
        var bomb = StringUtils.CompressString(new string(' ', MessageCodec.MaxLength + 1));

        Assert.Throws<InvalidDataException>(() => StringUtils.DecompressString(bomb));
    }

    /// <summary>
    /// Only the outer levels count: a timestamp inside mData leaves the frame's own empty, and the
    /// word responseMsg as a value is no wrapper. The key cmd is accepted for mCommand.
    /// </summary>
    [Theory]
    [InlineData("""{"responseMsg":{"mCommand":"7","mTimestamp":"12","mData":{"mError":0}}}""", "12", """{"mError":0}""")]
    [InlineData("""{"responseMsg":{"mCommand":"7","mData":{"mTimestamp":"chat"}}}""", "", """{"mTimestamp":"chat"}""")]
    [InlineData("""{"mCommand":"7","mTimestamp":"3","mData":{"mText":"responseMsg"}}""", "3", """{"mText":"responseMsg"}""")]
    [InlineData("""{"responseMsg":{"cmd":"7","mData":{}}}""", "", "{}")]
    public void A_frame_is_read_by_its_structure_whatever_its_data_says(string json, string timestamp, string data)
    {
        Assert.True(ReplyFrame.TryParse(json, out var frame));
        Assert.Equal(new ReplyFrame("7", timestamp, data), frame);
    }

    /// <summary>
    /// The last case escapes half a surrogate pair, which is no valid text.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("""{"responseMsg":[]}""")]
    [InlineData("""{"mCommand":"7"}""")]
    [InlineData("""{"mData":{}}""")]
    [InlineData("""{"mCommand":"\ud800","mData":{}}""")]
    public void Anything_else_is_no_frame(string json) => Assert.False(ReplyFrame.TryParse(json, out _));

    [Fact]
    public void Records_travel_under_their_keys_and_keep_defaults_for_missing_ones()
    {
        using var written = System.Text.Json.JsonDocument.Parse(FieldJson.Write(new NetIntValue(5, 2)));
        var members = written.RootElement.EnumerateObject().ToDictionary(member => member.Name, member => member.Value.GetInt32());
        // The unknown member extra is ignored, and a refusal without mValue still reads as an
        // empty list.
        var mails = FieldJson.Read<NetArray<HostMail>>("""{"mValue":[{"mTitle":"补偿","extra":1}]}""")!;
        var refusal = FieldJson.Read<NetArray<HostMail>>("""{"mError":12}""")!;

        Assert.Equal(new() { ["mValue"] = 5, ["mType"] = 2, ["value"] = 0, ["mError"] = 0 }, members);
        Assert.Equal((1, "补偿"), (mails.Count, mails[0].Title));
        Assert.Equal((0, 12), (refusal.Count, refusal.Error));
    }
}
