/*
 * Flattens objects into texts, each under a path such as "Gear.mItems[0].mLevel", so that two
 * states of the game can be compared. The constructor passes each named root to Read, which goes
 * down through maps, lists and fields and writes what it finds at the ends into one dictionary;
 * Against joins two of these. As the texts are made at once, later changes in the stores leave a
 * snapshot as it was.
 */
using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>All that stores hold, private or not, as a value for each path.</summary>
sealed class StoreContents
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    /// <summary>
    /// Also ends the walk where objects refer back to each other. What lies this deep is left out
    /// of the comparison without a word.
    /// </summary>
    const int Deepest = 12;

    static readonly Assembly Logic = typeof(IBaseDao).Assembly;

    readonly Dictionary<string, string> values = [];

    public StoreContents(params IEnumerable<(string Name, object? Held)> roots)
    {
        foreach (var (name, held) in roots) Read(name, held, 0);
    }

    /// <summary>Every store of the game; those that nothing has used yet are made.</summary>
    public static List<IBaseDao> Stores() =>
    [
        .. from type in Logic.GetTypes()
           where !type.IsAbstract && type.IsAssignableTo(typeof(IBaseDao))
           select (IBaseDao)typeof(Singleton<>).MakeGenericType(type).GetProperty("Instance")!.GetValue(null)!,
    ];

    /// <summary>The paths that hold something else there, without those that may; of a list, only the first.</summary>
    public IEnumerable<string> Against(StoreContents other, Regex mayDiffer) =>
        from path in values.Keys.Union(other.values.Keys)
        where !mayDiffer.IsMatch(path)
        let pair = (Own: values.GetValueOrDefault(path, "nothing"), Other: other.values.GetValueOrDefault(path, "nothing"))
        where pair.Own != pair.Other
        group $"{path} is {pair.Own}, not {pair.Other}" by path.Split('[')[0] into same
        select same.First();

    /// <summary>
    /// The order of the cases matters: a string is IConvertible and also a sequence of characters,
    /// and would otherwise be taken apart. A store is read only as a root, not where another object
    /// holds it. Classes from other assemblies that fit no earlier case are passed over.
    /// </summary>
    void Read(string path, object? held, int depth)
    {
        if (depth == Deepest) return;

        switch (held)
        {
            case null or Delegate or Subscriptions or ParamDao or UIBaseForm or ItemRender:
            case IBaseDao when depth > 0:
                break;
            case BigNum number:
                values[path] = $"{number.Key:0.000}e{number.JingDu}";
                break;
            case IConvertible:
                values[path] = $"{held}";
                break;
            case IDictionary map:
                foreach (var key in map.Keys) Read($"{path}[{key}]", map[key], depth + 1);
                break;
            case IEnumerable list:
                foreach (var (index, item) in list.Cast<object>().Index()) Read($"{path}[{index}]", item, depth + 1);
                break;
            case var _ when held is ValueType || held.GetType().Assembly == Logic:
                foreach (var field in FieldsOf(held.GetType())) Read($"{path}.{NameOf(field)}", field.GetValue(held), depth + 1);
                break;
        }
    }

    /// <summary>
    /// Reflection does not give the private fields of a base class with those of the derived one,
    /// so each level is asked for its own. The climb stops at table rows, whose fields are not
    /// read.
    /// </summary>
    static IEnumerable<FieldInfo> FieldsOf(Type? type) =>
        type is null || type.IsAssignableTo(typeof(IDataRow)) ? [] : type.GetFields(Declared).Concat(FieldsOf(type.BaseType));

    /// <summary>
    /// The field behind an automatic property is named like "&lt;Gold&gt;k__BackingField", which
    /// becomes "Gold"; an ordinary name stays as it is.
    /// </summary>
    static string NameOf(FieldInfo field) => field.Name.TrimStart('<').Split('>')[0];
}
