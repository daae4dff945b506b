using System.Reflection;
using System.Reflection.Emit;
using System.Text.RegularExpressions;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Inside the game logic calls go down: the features stand on rooms that know none of them.</summary>
public sealed partial class DirectionTests
{
    const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    static readonly string[] LowerRooms =
        ["framework", "net", "numbers", "tables", "ui/effects", "ui/forms", "ui/lists", "ui/pages", "ui/red-dots", "ui/sound"];

    /// <summary>They put the game together, and so must name its parts.</summary>
    static readonly string[] Roots = [nameof(HotfixGameEntry), nameof(ProcedureHotfixMain)];

    static readonly Dictionary<short, OpCode> OpCodesByValue =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [GeneratedRegex(@"^(?:\w+ )*(?:class|struct|enum|interface|record) (\w+)", RegexOptions.Multiline)]
    static partial Regex Declaration { get; }

    [Fact]
    public void The_rooms_below_the_features_use_none_of_them()
    {
        var (features, lower) = (TypesIn("features"), LowerRooms.SelectMany(TypesIn).ToHashSet());

        var users = (from type in typeof(HotfixGameEntry).Assembly.GetTypes()
                     where lower.Contains(NameOf(type))
                     from used in TypesUsedBy(type).SelectMany(WithArguments)
                     where used.Assembly == type.Assembly && features.Contains(NameOf(used))
                     select (User: NameOf(type), Feature: NameOf(used))).Distinct().ToList();

        Assert.Contains((nameof(ProcedureHotfixMain), nameof(ArcadeGame)), users);
        Assert.Empty(users.Where(use => !Roots.Contains(use.User)).Select(use => $"{use.User} uses {use.Feature}").ToList());
    }

    static HashSet<string> TypesIn(string room) =>
    [
        .. Directory.GetFiles(Path.GetFullPath($"../../logic/{room}", ResourceFiles.Root), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Declaration.Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value),
    ];

    /// <summary>The name that the outermost type around this one has in its source.</summary>
    static string NameOf(Type type) => type.DeclaringType is { } outer ? NameOf(outer) : type.Name.Split('`')[0];

    static IEnumerable<Type> WithArguments(Type type) => type.HasElementType
        ? WithArguments(type.GetElementType()!)
        : type.GenericTypeArguments.SelectMany(WithArguments).Append(type);

    static IEnumerable<Type> TypesUsedBy(Type type) =>
    [
        .. type.GetFields(Declared).Select(field => field.FieldType),
        .. type.GetMembers(Declared).OfType<MethodBase>().SelectMany(MembersUsedBy).Select(used => used as Type ?? used.DeclaringType!),
    ];

    static IEnumerable<MemberInfo> MembersUsedBy(MethodBase method)
    {
        var il = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        var ownArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < il.Length;)
        {
            var code = OpCodesByValue[il[at] == OpCodes.Prefix1.Value ? (short)(il[at] << 8 | il[at + 1]) : il[at]];
            at += code.Size;
            if (code.OperandType is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineType or OperandType.InlineTok)
                yield return method.Module.ResolveMember(Number(at), method.DeclaringType!.GetGenericArguments(), ownArguments)!;

            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * Number(at),
                _ => 4,
            };
        }

        int Number(int at) => BitConverter.ToInt32(il, at);
    }
}
