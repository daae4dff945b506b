using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Tavoro.Tests;

/// <summary>Inside Tavoro.Hotfix a name without a type of its own silently means the host's: another bus, another number type.</summary>
public sealed class TwinTypeTests
{
    /// <summary>Names of which the game logic must have its own type before it uses them.</summary>
    static readonly string[] Twins =
    [
        "AreaInfo", "BaseDao`1", "Constant", "DataTableExtension", "DataTableNameList", "EventManager", "GMEntityInfo", "GMEventArgs",
        "GMNotification", "GMPropertyInfo", "GMSoundInfo", "GMUIFormInfo", "GuideEventArgs", "GuideEventType", "LoginEventArgs",
        "LoginEventType", "MsgDialog", "NetArray`1", "NetFloatValue", "NetIntValue", "NetKeyValue`2", "NetLongValue", "NetStringValue",
        "NetValue", "ProcedureBase", "PropertyInfo", "Singleton`1", "SoundExtension", "TempPropertyDao",
        "UIBaseForm", "UIExtension", "UIFormId",
    ];

    /// <summary>The host's twins through which the two layers are meant to meet.</summary>
    static readonly string[] Bridges =
    [
        "EntityExtension", "HotfixEntityData", "HotfixEntityLogic", "HotfixUGuiForm", "StringUtils", "UpdateResourceEventArgs",
        "UpdateResourceEventType",
        // The base through which the host's own services are reached.
        "ServiceInstance`1",
    ];

    // The server speaks the module's records: its files name Tavoro.Hotfix below their namespace line, or they get the host's.
    [Theory]
    [InlineData(typeof(Hotfix.HotfixGameEntry))]
    [InlineData(typeof(Server.GameServer))]
    public void The_game_logic_and_its_server_use_no_twin_of_the_host(Type user)
    {
        var module = typeof(Hotfix.HotfixGameEntry).Assembly;
        var ownNames = module.GetTypes().Where(type => type.Namespace == GameModule.Name && !type.IsNested).Select(type => type.Name);

        var hostTypes = HostTypesUsedBy(user.Assembly.Location);

        Assert.Empty(hostTypes.Intersect(ownNames.Concat(Twins)).Except(Bridges));
    }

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
