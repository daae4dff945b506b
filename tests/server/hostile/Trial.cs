using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Runs one handler for one role, inside the server's gate, and takes back what it did. It needs no socket or disk.</summary>
sealed class Trial(Realm realm, long roleId, string command, FeatureMethod handler)
{
    /// <summary>More than any list of tasks or tiers that one command may claim in turn.</summary>
    const int Endless = 1500;

    /// <summary>What a payload has done; null when it was refused. Any other exception is the handler's fault, and passes.</summary>
    public Effect? Try(JsonNode? payload, bool keep = false)
    {
        try
        {
            if (Run(Request(payload)) is not { } pushes) return null;

            var effect = new Effect(realm.Documents.Changes(), pushes);
            if (keep) realm.Documents.Keep();
            return effect;
        }
        finally
        {
            realm.Documents.Undo();
        }
    }

    /// <summary>Whether the payload gains the role something and costs it no article, however often it is sent.</summary>
    public bool PaysForEver(JsonNode? payload)
    {
        try
        {
            var (request, before) = (Request(payload), Holdings());
            for (var time = 0; time < Endless; time++)
            {
                if (Run(request) is not { } pushes) return false;

                var after = Holdings();
                var gained = Effect.Rewards(pushes) || after.Any(held => held.Value > before.GetValueOrDefault(held.Key));
                if (!gained || after.Any(held => held.Value < before.GetValueOrDefault(held.Key))) return false;

                before = after;
            }

            return true;
        }
        finally
        {
            realm.Documents.Undo();
        }
    }

    Envelope Request(JsonNode? payload) => new(command, 1, JsonSerializer.SerializeToElement(payload), PlayerId: $"{roleId}");

    List<string>? Run(Envelope request)
    {
        var world = new World(realm);
        try
        {
            object sender = handler.Owner == typeof(Caller) ? new Caller(world, request, "ws://127.0.0.1/") : new Player(world, roleId);
            Frames.Json(handler.Answer(sender, request) ?? new NetValue());
            return [.. world.RemainingPushes().Select(push => push.Frame.Json)];
        }
        catch (Refusal refusal) when (refusal.Code <= 0 || (refusal.Code != ErrorCode.ServerFault && HasTip(refusal.Code)))
        {
            return null;
        }
    }

    bool HasTip(int code) => realm.Tables.Find<GMErrorCodeInfo>(code) is not null;

    Dictionary<int, double> Holdings() =>
        Inventory.Section(new(new(realm), roleId)).mGoodsItemDatas!.ToDictionary(held => held.mID, held => held.mNum);

    /// <summary>What a command has saved and pushed.</summary>
    public sealed record Effect(List<Documents.Change> Changes, List<string> Pushes)
    {
        public bool TouchesGoods => Rewards(Pushes) || Changes.Exists(change => change.Kind == "inventory");

        public static bool Rewards(List<string> pushes) =>
            pushes.Exists(push => push.Contains($"\"mCommand\":\"{Command_RspRewardMall}\""));
    }
}
