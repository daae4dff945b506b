/*
 * Checks the JSON that a HotfixNetData turns into: the envelope around a request, the bare
 * payload, and list records. Each test builds a request or record, serializes it and parses the
 * text again, so that structure is compared and not formatting. The player and area come from
 * static fields, which Dispose puts back so that no later test inherits them.
 */
using System.Text.Json.Nodes;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class EnvelopeTests : IDisposable
{
    readonly StagedLogic staged = new();

    public void Dispose()
    {
        HotfixNetData.PlayerId = "";
        HotfixNetData.AreaId = 0;
        staged.Dispose();
    }

    [Fact]
    public void The_envelope_has_its_twelve_keys_in_order_and_no_value_can_break_out_of_it()
    {
        // The id carries quotes and a forged area key. Unescaped, it would end its own string and
        // bring in a second mAreaId; escaped, it comes back whole and the area stays 3.
        HotfixNetData.PlayerId = "7\",\"mAreaId\":\"9";
        HotfixNetData.AreaId = 3;
        var request = new HotfixNetData("10503");

        var envelope = JsonNode.Parse(request.Serialize())!.AsObject();

        Assert.Equal(
            "mCommand mTimestamp mChannelId mData mDeviceId mPlayerId mAreaId mVersion mApplicationId"
            + " mGameType mVersionCode mUnHotfixVersionCode",
            string.Join(' ', envelope.Select(member => member.Key)));
        Assert.Equal(
            ($"{request.Index}", "{}", HotfixNetData.PlayerId, "3", 0),
            ((string?)envelope["mTimestamp"], $"{envelope["mData"]}", (string?)envelope["mPlayerId"], (string?)envelope["mAreaId"],
                (int)envelope["mVersionCode"]!));
        // Each new request takes the next index, and that index is also its timestamp.
        Assert.Equal(request.Index + 1, new HotfixNetData("playerLogin").Index);
    }

    [Fact]
    public void A_payload_carries_its_fields_their_legacy_twins_and_its_views()
    {
        // With ThirdPartyUrl set, Serialize gives the payload alone, without the envelope's keys.
        var payload = new HotfixNetData("10503", new NetIntValue(5, 2)) { ThirdPartyUrl = true }.Serialize();

        var expected = JsonNode.Parse("""{"mValue":5,"mType":2,"value":0,"mError":0,"Value":5,"Type":2,"Error":0}""");
        Assert.True(JsonNode.DeepEquals(expected, JsonNode.Parse(payload)), payload);
    }

    [Fact]
    public void A_list_record_owns_its_items_and_is_empty_when_the_server_leaves_them_out()
    {
        List<int> source = [3, 1];
        var array = new NetArray<int>(source);
        // Emptying the source after construction shows that the record holds a copy: 3 and 1 must
        // still be there.
        source.Clear();
        var refused = Tool.DeSerialize<NetArray<int>>("""{"mError":12}""")!;

        Assert.Equal([3, 1], Tool.DeSerialize<NetArray<int>>(Tool.Serialize(array))!.Items);
        Assert.Equal((12, 0, null), (refused.Error, refused.Count, refused.Value));
    }
}
