/*
 * Checks how records become JSON and come back, through Tool, FieldJson and the plain options of
 * RecordJson. Writing with Tool puts properties ahead of fields, the plain mapping writes a
 * record's fields alone, and reading fills fields only. Guarded shows the difference, because its
 * property mirrors a field and its setter throws.
 */
using System.Text.Json;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public class RecordJsonTests
{
    [Fact]
    public void A_payload_carries_its_properties_ahead_of_its_fields()
    {
        Assert.Equal("""{"Name":"曦","mName":"曦","mForm":10000}""", Tool.Serialize(new Guarded("曦")));
        Assert.Equal("", Tool.Serialize(null));
    }

    [Fact]
    public void Both_mappings_know_vectors_by_their_small_letters_and_characters_by_their_codes()
    {
        Assert.Equal(new Vector2(-340, 1.5f), Tool.DeSerialize<Vector2[]>("""[{"x":-340,"y":1.5}]""")![0]);
        // A character is accepted as text or as its code, 98 for b, but is written as the code.
        Assert.Equal(['a', 'b'], FieldJson.Read<char[]>("""["a",98]""")!);
        object[] values = [Quaternion.Identity, 'a'];
        Assert.All([Tool.Serialize(values), FieldJson.Write(values)], json => Assert.Equal("""[{"x":0,"y":0,"z":0,"w":1},97]""", json));
    }

    [Fact]
    public void Reading_fills_fields_by_their_exact_names_and_runs_no_setter()
    {
        // "Name" would run the throwing setter, "MNAME" differs only in case and comes after the
        // right name, and the unknown member holds nested values; none of them may disturb the
        // result.
        var record = Tool.DeSerialize<Guarded>("""{"Name":"a","mName":"b","MNAME":"c","unknown":[1,{}],"mForm":10098}""")!;

        Assert.Equal(("b", UIFormId.TipsForm), (record.mName, record.mForm));
        Assert.Equal(5, Tool.DeSerialize<NetIntValue>(Tool.Serialize(new NetIntValue(5, 2)))!.Value);
        // Count is ignored on reading, so the length comes from the two values and not from the 9.
        Assert.Equal([3, 1], Tool.DeSerialize<NetArray<int>>("""{"Count":9,"mValue":[3,1]}""")!.Value);
    }

    [Fact]
    public void The_plain_mapping_writes_fields_alone_and_anonymous_records_by_their_properties()
    {
        // The outer anonymous record has no public fields, so its properties must be written,
        // while Guarded inside it still loses Name.
        var text = JsonSerializer.Serialize(new { mError = 0, mData = new Guarded("a") }, RecordJson.Options);

        Assert.Equal("""{"mError":0,"mData":{"mName":"a","mForm":10000}}""", text);
    }

    [Fact]
    public void An_empty_text_is_no_record_and_a_wrong_shape_is_an_error()
    {
        Assert.Null(Tool.DeSerialize<NetValue>(""));
        Assert.Throws<JsonException>(() => Tool.DeSerialize<NetValue>("[1]"));
        // Rewards have to be a list; a single object is refused.
        Assert.Throws<JsonException>(() => Tool.GetRewards("""{"gid":5}"""));
    }

    [Theory]
    [InlineData("""[{"gid":5,"nums":2}]""", "5x2")]
    [InlineData("""[{""gid"":5,""nums"":2},{""gid"":1001}]""", "5x2 1001x0")]
    [InlineData("[]", "")]
    [InlineData("", "")]
    public void Rewards_are_read_with_single_or_doubled_quotes(string text, string expected) =>
        Assert.Equal(expected, string.Join(' ', Tool.GetRewards(text).Select(reward => $"{reward.gid}x{reward.nums}")));

    sealed class Guarded(string name)
    {
        public string mName = name;
        public UIFormId mForm = UIFormId.HomeForm;

        public string Name { get => mName; set => throw new InvalidOperationException("A setter may call a store."); }
    }
}
