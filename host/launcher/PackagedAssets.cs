namespace Tavoro;

/// <summary>The one place where the asset paths that code builds meet what the content build has made.</summary>
public static class PackagedAssets
{
    /// <summary>Stands for the short name while a path builder shows its form.</summary>
    const string Name = "\0";

    static readonly (string Form, Func<string, object?> Open)[] Kinds =
    [
        (AssetUtility.GetUIFormAsset(Name), FindLayout),
        ($"Assets/GameMain/GMResources/UI/Items/{Name}.prefab", name => FindLayout($"Items/{name}")),
        (AssetUtility.GetSceneAsset(Name), FindLayout),
        (AssetUtility.GetEntityAsset(Name), LayoutOrArt),
        (AssetUtility.GetUIEffectTemplateAsset(Name), LayoutOrArt),
        (AssetUtility.GetSkeletonAnimationAsset(Name), LayoutOrArt),
        (AssetUtility.GetAtlasAsset(Name), name => Sprites.HasAtlas(name) ? new Atlas(name) : null),
        (AssetUtility.GetUISpriteAsset(Name), Sprites.Find),
        (AssetUtility.GetTextureAsset(Name), Sprites.Find),
        (AssetUtility.GetUIAsset(Name), Sprites.Find),
        (AssetUtility.GetFontAsset(Name), name => Font.IsInstalled ? new Typeface(name) : null),
        (AssetUtility.GetBitmapFontAsset(Name), BitmapFont.Find),
    ];

    /// <summary>A <see cref="Template"/>, <see cref="Atlas"/>, <see cref="Typeface"/> or sprite; else the bytes of that file.</summary>
    public static object? Open(string assetName)
    {
        foreach (var (form, open) in Kinds)
        {
            if (NameIn(assetName, form) is { } name) return open(name);
        }
        var file = ResourceFiles.PathOf(assetName);
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    static string? NameIn(string assetName, string form)
    {
        var at = form.IndexOf(Name, StringComparison.Ordinal);
        var suffix = form.AsSpan(at + Name.Length);
        var fits = assetName.Length > at + suffix.Length
            && assetName.AsSpan().StartsWith(form.AsSpan(0, at)) && assetName.AsSpan().EndsWith(suffix);
        return fits ? assetName[at..^suffix.Length] : null;
    }

    static Template? FindLayout(string name) =>
        Layouts.Exists(name) ? new Template(() => BehaviourForHotfix.AddToScripted(Layouts.Instantiate(name))) : null;

    /// <summary>Never absent: rules hang on the events of a unit, so a missing picture is a placeholder and a line in the log.</summary>
    static Template LayoutOrArt(string name) => FindLayout(name) ?? new Template(() => Art.Instantiate(name));
}
