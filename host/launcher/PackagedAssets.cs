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
        (AssetUtility.GetEntityAsset(Name), LayoutOrArt),
        (AssetUtility.GetUIEffectTemplateAsset(Name), LayoutOrArt),
        (AssetUtility.GetSkeletonAnimationAsset(Name), LayoutOrArt),
        (AssetUtility.GetAtlasAsset(Name), name => Sprites.HasAtlas(name) ? new Atlas(name) : null),
        (AssetUtility.GetUISpriteAsset(Name), Sprites.Find),
        (AssetUtility.GetTextureAsset(Name), Sprites.Find),
        (AssetUtility.GetUIAsset(Name), Sprites.Find),
        (AssetUtility.GetFontAsset(Name), FindFont),
    ];

    /// <summary>A <see cref="Template"/>, <see cref="Atlas"/>, <see cref="Sprite"/> or font file; else the bytes of the file of that path.</summary>
    public static object? Open(string assetName)
    {
        foreach (var (form, open) in Kinds)
        {
            if (NameIn(assetName, form) is { } name) return open(name);
        }
        return FindFile(assetName) is { } file ? File.ReadAllBytes(file.FullName) : null;
    }

    static string? NameIn(string assetName, string form)
    {
        var at = form.IndexOf(Name, StringComparison.Ordinal);
        var suffix = form.AsSpan(at + Name.Length);
        var fits = assetName.Length > at + suffix.Length && assetName.AsSpan().StartsWith(form.AsSpan(0, at)) && assetName.AsSpan().EndsWith(suffix);
        return fits ? assetName[at..^suffix.Length] : null;
    }

    static Template? FindLayout(string name) => Layouts.Exists(name) ? new Template(() => Layouts.Instantiate(name)) : null;

    /// <summary>Never absent: rules hang on the events of a unit, so a missing picture is a placeholder and a line in the log.</summary>
    static Template LayoutOrArt(string name) => FindLayout(name) ?? new Template(() => Art.Instantiate(name));

    /// <summary>Fonts are filed by their weight, with which their names end.</summary>
    static FileInfo? FindFont(string name) => FindFile($"fonts/{name[(name.LastIndexOf('-') + 1)..].ToLowerInvariant()}.ttf");

    static FileInfo? FindFile(string path) => new FileInfo(ResourceFiles.PathOf(path)) is { Exists: true } file ? file : null;
}
