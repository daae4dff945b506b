namespace Tavoro.Hotfix;

/// <summary>The paths of the assets that only the game logic asks for.</summary>
public static class HotfixAssetUtility
{
    public static string GetPullStickMapAsset(string assetName) => $"Assets/GameMain/GMResources/MiniGame/PullStick/{assetName}.asset";

    public static string GetUIItemAsset(string assetName) => $"Assets/GameMain/GMResources/UI/Items/{assetName}.prefab";
}
