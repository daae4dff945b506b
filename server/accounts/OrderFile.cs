using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tavoro.Server;

/// <summary>The file into which whoever runs the server writes <see cref="Orders"/>. It is read at each use: a change needs no restart.</summary>
sealed class OrderFile(string dataFolder)
{
    public const string Name = "orders.json";

    static readonly JsonSerializerOptions HandWritten = new()
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    readonly string path = Path.Combine(dataFolder, Name);
    string? text;
    Orders orders = new();

    /// <summary>The orders in force. A file that makes no sense fails the command, rather than lifting every ban.</summary>
    public Orders Read(World world)
    {
        var latest = File.Exists(path) ? File.ReadAllText(path) : null;
        if (latest == text) return orders;

        orders = latest is null ? new() : Parse(latest);
        text = latest;
        foreach (var who in orders.Bans.Keys.Where(who => Admission.AccountOf(world, who) is null))
            Log.Warning($"Server: {path} bans \"{who}\", which is no player's id or name.");
        return orders;
    }

    Orders Parse(string written)
    {
        try
        {
            return JsonSerializer.Deserialize<Orders>(written, HandWritten) ?? new();
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{path}: {exception.Message}", exception);
        }
    }
}
