using System.Text.RegularExpressions;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A command that the server doesn't know is refused, however rarely the client comes to send it.</summary>
public sealed partial class SentCommandTests
{
    static readonly FeatureCatalog Server = new(typeof(GameServer).Assembly.GetTypes());

    /// <summary>Every mention counts as a sending, but for the first argument of a method that subscribes.</summary>
    [GeneratedRegex(@"(?<!(?:\bOn\w*|\bAnnounce)(?:<[^(]*>)?\((?:Constant\.SocketKey\.)?)\bCommand_\w+")]
    static partial Regex SocketMention { get; }

    [GeneratedRegex(@"\bNetKey\.(\w+)")]
    static partial Regex HttpMention { get; }

    /// <summary>The names of HTTP commands, among the keys of what is recorded.</summary>
    [GeneratedRegex("^[a-z]{2}")]
    static partial Regex HttpName { get; }

    [Fact]
    public void Every_command_for_the_socket_has_a_handler()
    {
        var sent = Named(typeof(Constant.SocketKey), Mentions(SocketMention).Select(mention => mention.Value));

        // The session itself answers this one.
        sent.Remove(nameof(Constant.SocketKey.Command_AllData));

        Assert.Contains(Constant.SocketKey.Command_HeroUpgrade, sent.Values);
        Assert.Empty(sent.Where(command => Server.Command(command.Value) is null).Select(command => command.Key).ToList());
    }

    [Fact]
    public void Every_command_over_http_has_a_handler()
    {
        var named = Named(typeof(Constant.NetKey), Mentions(HttpMention).Select(mention => mention.Groups[1].Value));
        var sent = named.Values.Where(key => HttpName.IsMatch(key)).ToList();

        Assert.Contains(Constant.NetKey.Login, sent);
        Assert.Empty(sent.FindAll(command => Server.HttpCommand(command) is null));
    }

    static IEnumerable<Match> Mentions(Regex mention) =>
        Directory.GetFiles(Path.GetFullPath("../../logic", ResourceFiles.Root), "*.cs", SearchOption.AllDirectories)
            .Where(file => !Path.GetFileName(file).StartsWith("Constant."))
            .SelectMany(File.ReadLines).Where(line => !line.TrimStart().StartsWith("//")).SelectMany(line => mention.Matches(line));

    static Dictionary<string, string> Named(Type constants, IEnumerable<string> names) => constants.GetFields()
        .IntersectBy(names, field => field.Name).ToDictionary(field => field.Name, field => (string)field.GetRawConstantValue()!);
}
