/*
 * Guards the layering of the game logic by joining two sources: the folders of source files say
 * which room a type belongs to, and the byte code read by CallWalk says which types it uses. The
 * two meet in plain type names, which is why nested types are traced to their outermost one by
 * NameOf. Tests that expect no offender first assert that a known use or type is found, since a
 * scan that finds nothing would also pass.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using static Tavoro.Tests.CallWalk;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Inside the game logic calls go down, and the features keep out of each other's forms.</summary>
public sealed partial class DirectionTests
{
    static readonly string[] LowerRooms = ["framework", "net", "numbers", "tables", "ui"];

    /// <summary>Two put the game together and one leads into its features, so they must name them.</summary>
    static readonly string[] Roots = [nameof(HotfixGameEntry), nameof(ProcedureHotfixMain), nameof(UiShortcuts)];

    /// <summary>
    /// Matches only at the start of a line, so indented nested types are not listed. In "public
    /// record struct Foo" the leading words take in "record", and Foo is captured.
    /// </summary>
    [GeneratedRegex(@"^(?:\w+ )*(?:class|struct|enum|interface|record) (\w+)", RegexOptions.Multiline)]
    static partial Regex Declaration { get; }

    [Fact]
    public void The_rooms_below_the_features_use_none_of_them()
    {
        var (above, lower) = (TypesIn("features").Union(TypesIn("gm")).ToHashSet(), LowerRooms.SelectMany(TypesIn).ToHashSet());

        var upward = Uses().Where(use => lower.Contains(use.User) && above.Contains(NameOf(use.Used))).ToList();

        // This upward use is allowed by Roots and must be seen, or the empty result below would
        // mean nothing.
        Assert.Contains((nameof(ProcedureHotfixMain), typeof(ArcadeGame)), upward);
        Assert.Empty(upward.Where(use => !Roots.Contains(use.User)).Select(Describe).ToList());
    }

    [Fact]
    public void No_feature_uses_a_form_page_or_row_of_another()
    {
        // ToDictionary throws when two features declare a type of the same name, since its feature
        // would then be unclear.
        var featureOf = Directory.GetDirectories(PathOf("features")).Select(Path.GetFileName)
            .SelectMany(feature => TypesIn($"features/{feature}"), (feature, type) => (type, feature)).ToDictionary();
        Type[] views = [typeof(UIBaseForm), typeof(Page), typeof(ItemRender)];

        // Uses where either type lies outside the features are skipped.
        var across = Uses().Where(use => featureOf.TryGetValue(use.User, out var own)
            && featureOf.TryGetValue(NameOf(use.Used), out var other) && own != other).ToList();

        // Features may use one another's data, as here; only the subclasses of the three view
        // types are barred.
        Assert.Contains((nameof(MallDao), typeof(BattleDao)), across);
        Assert.Empty(across.Where(use => views.Any(use.Used.IsSubclassOf)).Select(Describe).ToList());
    }

    [Fact]
    public void No_program_uses_what_the_host_keeps_as_uncalled()
    {
        var (host, uncalled) = (typeof(GameHost).Assembly, TypesIn("../host/uncalled"));
        Type[] rooms = [typeof(GameHost), typeof(HotfixGameEntry), typeof(Server.GameServer), typeof(Desktop.DesktopGame), typeof(Driver.FormSamples)];

        // Uncalled types may use each other, so they are not counted as callers.
        var callers = rooms.SelectMany(room => room.Assembly.GetTypes())
            .Where(type => !IsUncalled(type) && TypesUsedBy(type).SelectMany(WithArguments).Any(IsUncalled));

        Assert.Contains(host.GetTypes(), IsUncalled);
        Assert.Empty(callers.Select(NameOf));

        // The folder yields only names, so the assembly is compared too; a type of the same name
        // elsewhere does not count.
        bool IsUncalled(Type type) => type.Assembly == host && uncalled.Contains(NameOf(type));
    }

    // The server calls the module's rules. A store has nothing to tell it, or on the player's machine what only the client knows.
    [Fact]
    public void No_handler_of_the_server_reaches_a_singleton_of_the_client()
    {
        var handlers = typeof(Server.GameServer).Assembly.GetTypes().SelectMany(type => type.GetMethods(Declared))
            .Where(method => method.IsDefined(typeof(Server.FeatureAttribute)));

        // SumDps is known to reach a singleton, which shows that the walk can find one before the
        // handlers are tried.
        Assert.NotEmpty(WaysTo(IsSingleton, [typeof(MercenaryItemData).GetProperty(nameof(MercenaryItemData.SumDps))!.GetMethod!]));
        Assert.Empty(WaysTo(IsSingleton, handlers));

        // The open type Singleton<> can be compared directly because WaysTo hands over methods in
        // their open form.
        static bool IsSingleton(MethodBase method) => method is { Name: "get_Instance" } && method.DeclaringType == typeof(Singleton<>);
    }

    /// <summary>
    /// Only uses inside the module's own assembly count. Distinct is needed since many members of a
    /// type may use the same other type.
    /// </summary>
    static IEnumerable<(string User, Type Used)> Uses() =>
        (from type in typeof(HotfixGameEntry).Assembly.GetTypes()
         from used in TypesUsedBy(type).SelectMany(WithArguments)
         where used.Assembly == type.Assembly
         select (NameOf(type), used)).Distinct();

    static string Describe((string User, Type Used) use) => $"{use.User} uses {NameOf(use.Used)}";

    static string PathOf(string room) => Path.GetFullPath($"../../logic/{room}", ResourceFiles.Root);

    static HashSet<string> TypesIn(string room) =>
    [
        .. Directory.GetFiles(PathOf(room), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Declaration.Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value),
    ];

    /// <summary>The name that the outermost type around this one has in its source.</summary>
    static string NameOf(Type type) => type.DeclaringType is { } outer ? NameOf(outer) : type.Name.Split('`')[0];

    /// <summary>
    /// Unwraps what a type is built from: Dictionary&lt;int, Foo[]&gt; yields int, Foo and the
    /// dictionary itself, so a barred type cannot hide in an array or a type argument.
    /// </summary>
    static IEnumerable<Type> WithArguments(Type type) => type.HasElementType
        ? WithArguments(type.GetElementType()!)
        : type.GenericTypeArguments.SelectMany(WithArguments).Append(type);

    /// <summary>
    /// Field types are added on their own, since a field that no method touches appears in no byte
    /// code. A used field or method counts as a use of the type that declares it.
    /// </summary>
    static IEnumerable<Type> TypesUsedBy(Type type) =>
    [
        .. type.GetFields(Declared).Select(field => field.FieldType),
        .. type.GetMembers(Declared).OfType<MethodBase>().SelectMany(MembersUsedBy).Select(used => used as Type ?? used.DeclaringType!),
    ];
}
