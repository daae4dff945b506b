using System.Text.Json;

namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>Raised on a prepared player's role for each day that it has played, the present one too.</summary>
sealed record PreparedDay(PreparedPlayer Who, int Day)
{
    public bool IsToday => Day == (int)Who;
}

/// <summary>Raised once on a prepared player's role, after its last <see cref="PreparedDay"/>: each feature adds its share.</summary>
sealed record Preparing(PreparedPlayer Who)
{
    /// <summary>The figure for the player that is being made.</summary>
    public T Pick<T>(T evening, T week, T month) => Who switch
    {
        PreparedPlayer.Evening => evening,
        PreparedPlayer.Week => week,
        _ => month,
    };
}

/// <summary>Lets a share use a feature's commands, which are private to it.</summary>
static class PreparedCommands
{
    /// <summary>Runs a command as if the role's client had sent it, and gives its reply. A refusal ends the preparation.</summary>
    public static object? Ask(this Player player, string command, object? payload = null)
    {
        var method = player.World.Realm.Features.Command(command) ?? throw new ArgumentException($"No command {command}.", nameof(command));
        return method.Answer(player, new(command, 0, JsonSerializer.Deserialize<JsonElement>(Tool.Serialize(payload ?? new()))));
    }
}
