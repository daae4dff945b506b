namespace Tavoro;

/// <summary>Colours as the tables write them.</summary>
public static class ColorUtils
{
    /// <summary>Reads RGB, RGBA, RRGGBB or RRGGBBAA in hexadecimal digits, with or without a '#'; white for any other text.</summary>
    public static Color HexToColor(string? hex)
    {
        var digits = hex is ['#', .. var rest] ? rest : hex ?? "";
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(digit => $"{digit}{digit}"));
        if (Color.TryParse($"#{digits}", out var color)) return color;

        Log.Error("Hex TryParseHtmlString is fails");
        return Color.White;
    }
}
