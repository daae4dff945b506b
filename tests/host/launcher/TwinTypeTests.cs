using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Tavoro.Tests;

/// <summary>Inside Tavoro.Hotfix a name without a type of its own silently means the host's: another bus, another number type.</summary>
public sealed partial class TwinTypeTests
{
    /// <summary>The host's twins through which the two layers are meant to meet.</summary>
    static readonly string[] Bridges =
    [
        "HotfixEntityData", "HotfixEntityLogic", "HotfixUGuiForm", "StringUtils",
        // The base through which the host's own services are reached.
        "ServiceInstance`1",
    ];

    static readonly string BannedSymbols = Path.GetFullPath("../../logic/BannedSymbols.txt", ResourceFiles.Root);

    static IEnumerable<string> Banned => BannedType.Matches(File.ReadAllText(BannedSymbols)).Select(line => line.Groups[1].Value);

    [GeneratedRegex(@"^T:Tavoro\.([\w`]+);", RegexOptions.Multiline)]
    static partial Regex BannedType { get; }

    [Fact]
    public void Every_twin_of_the_host_is_a_banned_symbol_or_a_bridge()
    {
        var ownNames = typeof(Hotfix.HotfixGameEntry).Assembly.GetTypes()
            .Where(type => type.Namespace == GameModule.Name && !type.IsNested).Select(type => type.Name);

        var hostNames = typeof(GameHost).Assembly.GetExportedTypes().Where(type => !type.IsNested).Select(type => type.Name);

        Assert.Empty(hostNames.Intersect(ownNames).Except(Bridges).Except(Banned));
    }

    // The compiler passes over a type that is only an argument of a generic method, or a pattern.
    [Theory]
    [InlineData(typeof(Hotfix.HotfixGameEntry))]
    [InlineData(typeof(Server.GameServer))]
    public void The_game_logic_and_its_server_use_no_twin_of_the_host(Type user) =>
        Assert.Empty(HostTypesUsedBy(user.Assembly.Location).Intersect(Banned));

    [Fact]
    public void The_walk_sees_a_host_type_that_an_assembly_uses() =>
        Assert.Contains(nameof(GameModule), HostTypesUsedBy(typeof(TwinTypeTests).Assembly.Location));

    static List<string> HostTypesUsedBy(string assemblyFile)
    {
        using var file = new PEReader(File.OpenRead(assemblyFile));
        var metadata = file.GetMetadataReader();
        return metadata.TypeReferences.Select(metadata.GetTypeReference)
            .Where(type => metadata.StringComparer.Equals(type.Namespace, "Tavoro"))
            .Select(type => metadata.GetString(type.Name))
            .ToList();
    }
}
