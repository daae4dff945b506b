/*
 * Turns short names into full resource names by joining a root, a folder, the name and usually an
 * extension. Names go in unchanged, so one with subfolders such as "a/b" keeps them, and nothing
 * in these methods checks that the resource exists. Dictionary names also depend on the language
 * in force at the call, so a name built before a language change still points to the old one.
 */
namespace Tavoro;

/// <summary>How a text resource is stored.</summary>
public enum AssetLoadType { Text, Bytes, OnlyTextInEditor }

/// <summary>Builds the name by which a resource is asked for from its short name.</summary>
public static class AssetUtility
{
    /// <summary>
    /// Both roots end with "/", because the methods append folder names directly.
    /// </summary>
    const string Main = "Assets/GameMain/";
    const string Resources = Main + "GMResources/";

    /// <summary>
    /// Only Text gives "txt"; OnlyTextInEditor falls to "bytes" like Bytes, so "a" becomes
    /// "Assets/GameMain/Configs/a.bytes".
    /// </summary>
    public static string GetConfigAsset(string name, AssetLoadType loadType) =>
        $"{Main}Configs/{name}.{(loadType == AssetLoadType.Text ? "txt" : "bytes")}";

    /// <summary>
    /// Leaving out the load type selects another folder and an ".asset" resource, not a default
    /// format of the overload above.
    /// </summary>
    public static string GetConfigAsset(string name) => $"{Resources}SerializeData/Config/{name}.asset";

    /// <summary>
    /// The load type picks the folder as well as the extension: "a" gives
    /// "DataTables/Bytes/a.bytes" by default, but "DataTables/Txt/a.txt" for Text.
    /// </summary>
    public static string GetDataTableAsset(string name, AssetLoadType loadType = AssetLoadType.Bytes) =>
        loadType == AssetLoadType.Text ? $"{Resources}DataTables/Txt/{name}.txt" : $"{Resources}DataTables/Bytes/{name}.bytes";

    /// <summary>A dictionary of the current language.</summary>
    public static string GetDictionaryAsset(string name, AssetLoadType loadType) =>
        $"{Main}Localization/{GameEntryBase.Localization.Language}/Dictionaries/{name}."
        + (loadType == AssetLoadType.Text ? "xml" : "bytes");

    public static string GetFontAsset(string name) => $"{Resources}Fonts/{name}.otf";

    public static string GetBitmapFontAsset(string name) => $"{Resources}Fonts/{name}.fontsettings";

    public static string GetSceneAsset(string name) => $"{Resources}Scenes/{name}.scene";

    /// <summary>
    /// The format is the extension without its dot, since the dot is added here: "mp3", not ".mp3".
    /// </summary>
    public static string GetMusicAsset(string name, string format) => $"{Resources}Music/{name}.{format}";

    public static string GetSoundAsset(string name, string format) => $"{Resources}Sounds/{name}.{format}";

    public static string GetEntityAsset(string name) => $"{Resources}Entities/{name}.prefab";

    public static string GetUIFormAsset(string name) => $"{Resources}UI/Prefabs/{name}.prefab";

    public static string GetUISpriteAsset(string name) => $"{Resources}UI/Sprites/{name}.png";

    /// <summary>
    /// The name is relative to the UI folder, so "Sprites/a" gives the same result as "a" does in
    /// GetUISpriteAsset.
    /// </summary>
    public static string GetUIAsset(string name) => $"{Resources}UI/{name}.png";

    /// <summary>A material; with <paramref name="isOther"/> the name brings its own folder.</summary>
    public static string GetMaterialAsset(string name, bool isOther = false) => $"{Resources}{(isOther ? "" : "Materials/")}{name}.mat";

    public static string GetUIMaterialAsset(string name) => $"{Resources}UI/Materials/{name}.mat";

    public static string GetTextureAsset(string name) => $"{Resources}Textures/{name}.png";

    public static string GetUIEffectTemplateAsset(string name) => $"{Resources}effect/prefab/{name}.prefab";

    public static string GetAtlasAsset(string name) => $"{Resources}UI/Atlas/{name}.spriteatlas";

    public static string GetMapAsset(string name) => $"{Resources}SerializeData/Map/{name}.asset";

    public static string GetBarrageAsset(int barrageId) => $"{Resources}SerializeData/BarrageData/BarrageData_{barrageId}.asset";

    /// <summary>A beat map of the package, or else one among the player's files.</summary>
    public static string GetBeatMapAsset(string name, bool isLocal) =>
        isLocal ? $"{Resources}DancingData/AudioFile/{name}.asset" : $"{FileUtils.GetCustomPath(name)}.asset";

    /// <summary>
    /// No extension is added, so the name must bring any that the resource has.
    /// </summary>
    public static string GetVideoAsset(string name) => $"{Resources}DancingData/{name}";

    public static string GetModelAsset(string name) => $"{Resources}Actor/Model/{name}.FBX";

    public static string GetCameraMovementAsset(string name) => $"{Resources}SerializeData/CameraMovementInfo/{name}.asset";

    public static string GetAnimationAsset(string name) => $"{Resources}Actor/Animation/{name}.anim";

    public static string GetSkeletonAnimationAsset(string name) => $"{Resources}UI/Skeletons/{name}.prefab";

    /// <summary>
    /// An extension in the name stays in front of the added one: "a.dll" ends as "a.dll.bytes".
    /// </summary>
    public static string GetHotfixDLLAsset(string name) => $"{Resources}HotfixDLL/{name}.bytes";
}
