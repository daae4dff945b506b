using System.Globalization;
using System.Reflection;

namespace Tavoro;

/// <summary>Marks a public static method of the game logic that the application around the game may call by name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CallableFromOutsideAttribute : Attribute;

/// <summary>A call into the game logic that arrives as text.</summary>
static class OutsideCall
{
    /// <summary>Calls a marked method. <paramref name="parameters"/> reads like "I|3&amp;S|text": type letters and values.</summary>
    public static void Invoke(GameModule module, string className, string methodName, string parameters)
    {
        object[] arguments = [.. parameters.Split('&').Select(Parse)];
        var method = module.GetMethod(className, methodName, arguments.Length);
        if (!method.IsDefined(typeof(CallableFromOutsideAttribute)))
            throw new FrameworkException($"'{className}.{methodName}' may not be called from outside.");
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    static object Parse(string parameter, int index) => parameter.Split('|') switch
    {
        ["I", var value, ..] => int.Parse(value, CultureInfo.InvariantCulture),
        ["L", var value, ..] => long.Parse(value, CultureInfo.InvariantCulture),
        ["F", var value, ..] => float.Parse(value, NumberStyles.Float, CultureInfo.InvariantCulture),
        ["D", var value, ..] => double.Parse(value, NumberStyles.Float, CultureInfo.InvariantCulture),
        ["B", var value, ..] => bool.Parse(value),
        ["S", var value, ..] => value,
        _ => throw new FormatException($"Parameter {index + 1} is not one of the letters I, L, F, D, B, S, then '|' and a value."),
    };
}
