namespace Tavoro;

/// <summary>Colours a piece of rich text.</summary>
public static class WrapColorUtility
{
    /// <summary>The text between colour tags; <paramref name="color"/> is hexadecimal digits without "#".</summary>
    public static string WrapColor(this string str, string color) => $"<color=#{color}>{str}</color>";
}
