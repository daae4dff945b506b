using System.Text.Json;

namespace Tavoro.Content;

/// <summary>One entry of a reward text. Only costs name an article besides the goods.</summary>
readonly record struct Reward(int Goods, int Count, int? Article);

/// <summary>Reads reward texts: JSON in which each object with "gid" and "nums" is a reward, and a doubled quote is one quote.</summary>
static class RewardTexts
{
    extension(Cell cell)
    {
        /// <summary>The rewards at any depth; none in an empty cell.</summary>
        public List<Reward> Rewards => cell.IsEmpty ? [] : [.. Collect(cell, Parse(cell))];

        /// <summary>The entries of the cell's JSON list, each as a piece of the cell.</summary>
        public List<Cell> JsonEntries => [.. Parse(cell).EnumerateArray().Select(entry => cell with { Text = $"[{entry.GetRawText()}]" })];
    }

    static JsonElement Parse(Cell cell)
    {
        try
        {
            var json = JsonElement.Parse(cell.Text.Replace("\"\"", "\""));
            return json.ValueKind == JsonValueKind.Array ? json : throw cell.Stop("a JSON list");
        }
        catch (JsonException)
        {
            throw cell.Stop("a list that reads as JSON, without an empty text inside");
        }
    }

    static IEnumerable<Reward> Collect(Cell cell, JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Array => json.EnumerateArray().SelectMany(entry => Collect(cell, entry)),
        JsonValueKind.Object when json.TryGetProperty("gid", out _) =>
            [new(Int(cell, json, "gid"), Int(cell, json, "nums"), json.TryGetProperty("mId", out _) ? Int(cell, json, "mId") : null)],
        JsonValueKind.Object => json.EnumerateObject().SelectMany(member => Collect(cell, member.Value)),
        _ => [],
    };

    static int Int(Cell cell, JsonElement entry, string key) =>
        entry.TryGetProperty(key, out var value) && value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number)
            ? number
            : throw cell.Stop($"a whole number under \"{key}\" in {entry.GetRawText()}");
}
