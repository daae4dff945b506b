using System.Text;
using System.Text.Json;

namespace Tavoro;

/// <summary>The two texts that a package may bring along: its build information and a dictionary.</summary>
/// <param name="open">Gives the asset under a path, or null.</param>
public sealed class BuiltinDataComponent(Func<string, object?> open)
{
    /// <summary>What the package says of its own build, if anything.</summary>
    public BuildInfo? BuildInfo { get; private set; }

    public void InitBuildInfo()
    {
        if (TextOf(nameof(BuildInfo)) is not [_, ..] text)
        {
            Log.Info("Build info can not be found or empty.");
            return;
        }

        try { BuildInfo = FieldJson.Read<BuildInfo>(text); }
        catch (JsonException) { BuildInfo = null; }
        if (BuildInfo is null) Log.Warning("Parse build info failure.");
    }

    /// <summary>Gives the localisation the package's own texts.</summary>
    public void InitDefaultDictionary()
    {
        if (TextOf("DefaultDictionary") is not [_, ..] text) Log.Info("Default dictionary can not be found or empty.");
        else if (!GameEntryBase.Localization.ParseData(text)) Log.Warning("Parse default dictionary failure.");
    }

    string TextOf(string name) =>
        open(AssetUtility.GetConfigAsset(name, AssetLoadType.Text)) is byte[] bytes ? Encoding.UTF8.GetString(bytes) : "";
}
