/*
 * Checks the text helpers, the ciphers, the masking of secrets and the list pool by fixed inputs
 * and results, without starting a host.
 */
namespace Tavoro.Tests;

public class StringUtilsTests
{
    [Fact]
    public void Lists_convert_whole_or_not_at_all()
    {
        using var log = new LogWatch();
        Assert.Equal([1.5f, 2f], StringUtils.GetArray<float>("1.5|2", '|')!);
        // An empty text gives null and not an empty array, while an empty item between two
        // separators throws.
        Assert.Null(StringUtils.GetArray<int>("", '|'));
        Assert.Throws<FormatException>(() => StringUtils.GetArray<int>("1||3", '|'));
        // Pairs are parted by & and their halves by |. "bad" has one part and "5|6|7" three, so
        // both are left out and each logs an error, hence the count of 2.
        Assert.Equal([new(1, 0.5), new(2, 3)], StringUtils.GetKeyValArray<int, double>("1|0.5&bad&5|6|7&2|3"));
        Assert.Equal(2, log.Lines.Count(line => line.Contains("StringUtils.GetArray.keyValue.count is error")));
        // The value is the item's position counted from 1.
        Assert.Equal(2, StringUtils.GetDictionary<string>("a,b", ',')["b"]);
    }

    /// <summary>
    /// 90061 s is one day, one hour, one minute and one second: the hours run on to 25, the minutes
    /// text drops them, and the days text splits them off. Negative times show as zero.
    /// </summary>
    [Theory]
    [InlineData(-90061, "00:00:00", "00:00", "0天 00:00:00")]
    [InlineData(3661, "01:01:01", "01:01", "0天 01:01:01")]
    [InlineData(90061, "25:01:01", "01:01", "1天 01:01:01")]
    [InlineData(360000, "100:00:00", "00:00", "4天 04:00:00")]
    public void Clock_texts(int seconds, string hours, string minutes, string days) => Assert.Equal(
        (hours, minutes, days),
        (StringUtils.GetHourAndMinAndSec(seconds), StringUtils.GetMinAndSec(seconds), StringUtils.GetDayAndHourAndMinAndSec(seconds)));

    [Theory]
    [InlineData(1023, "1023 B")]
    [InlineData(1536, "1.50 KB")]
    [InlineData(1 << 20, "1.00 MB")]
    [InlineData(3L << 30, "3.00 GB")]
    public void Size_texts(long bytes, string text) => Assert.Equal(text, StringUtils.GetLengthString(bytes));

    /// <summary>
    /// The last case catches a pattern that ends in $, which also matches before a final line feed.
    /// </summary>
    [Theory]
    [InlineData("勇者abc123", true)]
    [InlineData("", false)]
    [InlineData("a_b", false)]
    [InlineData("abc\n", false)]
    public void Legal_names(string name, bool isLegal) => Assert.Equal(isLegal, StringUtils.IsLegalName(name));

    [Fact]
    public void The_cipher_gives_hexadecimal_bytes_and_takes_them_back()
    {
        // AES takes keys of at most 32 bytes, so these 40 characters must be brought to a valid
        // length, in the same way for both directions.
        var key = new string('k', 40);
        var cipher = StringUtils.EncryptByAES("勇者", key);

        Assert.Matches("^([0-9A-F]{2}-){15}[0-9A-F]{2}$", cipher);
        Assert.Equal("勇者", StringUtils.DecryptByAES(cipher, key));
    }

    [Fact]
    public void The_block_cipher_agrees_with_another_implementation()
    {
        // A fixed result is needed because a round trip alone would still pass if mode or padding
        // changed on both sides.
        const string Key = "0123456789abcdef", Plain = "追光者 1", Cipher = "QckGj6uj2vlq3yxUc911SQ==";

        Assert.Equal((Cipher, Plain), (EncryptUtil.AesEncrypt(Plain, Key), EncryptUtil.AesDecrypt(Cipher, Key)));
    }

    /// <summary>
    /// An escaped quote does not end a value, a value cut off by the end of the text is masked too,
    /// names are matched by case, and empty values stay. The blank before the closing quotes only
    /// keeps the raw string valid, and TrimEnd removes it.
    /// </summary>
    [Theory]
    [InlineData("""{"mSid":"a\"b","mLevel":3,"mOrderSign" : "x"}""", """{"mSid":"***","mLevel":3,"mOrderSign" : "***"}""")]
    [InlineData("""bad frame: {"mSid":"cut of""", """bad frame: {"mSid":"***" """)]
    [InlineData("""{"mSId":12,"mSid":""}""", """{"mSId":12,"mSid":""}""")]
    public void Secrets_are_masked(string text, string masked) => Assert.Equal(masked.TrimEnd(), Secrets.Mask(text));

    [Fact]
    public void A_list_is_never_pooled_twice()
    {
        var lent = ListPool<Guid>.Spawn();
        lent.Add(Guid.Empty);
        ListPool<Guid>.Despawn(lent);
        // Were this second return kept, the last Spawn below would hand the same list to a second
        // owner.
        ListPool<Guid>.Despawn(lent);
        ListPool<Guid>.Despawn([]);

        Assert.Same(lent, ListPool<Guid>.Spawn());
        Assert.Empty(lent);
        Assert.NotSame(lent, ListPool<Guid>.Spawn());
    }
}
