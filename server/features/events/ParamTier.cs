using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>An entry of a parameter that lists rewards, such as {"id":1,"target":300,"reward":[..]}.</summary>
/// <param name="Advanced">The second track of the reward pass.</param>
sealed record ParamTier(
    [property: JsonPropertyName("id")] int Id,
    [property: JsonPropertyName("target")] int Target,
    [property: JsonPropertyName("reward")] JsonElement Goods,
    [property: JsonPropertyName("advanced")] List<RewardData>? Advanced)
{
    /// <summary>The reward as a table's cell would hold it.</summary>
    public string Reward => Goods.GetRawText();

    public static List<ParamTier> All(Player player, int param) => player.Params.GetJsonValue<List<ParamTier>>(param);

    /// <summary>The entry that a client names; an unknown id refuses the command.</summary>
    public static ParamTier Demand(Player player, int param, int id) =>
        All(player, param).Find(tier => tier.Id == id) ?? throw new Refusal(ErrorCode.NoSuchRow);
}
