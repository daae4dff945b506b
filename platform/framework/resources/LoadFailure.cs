namespace Tavoro.Framework;

/// <summary>Why a load gave no asset.</summary>
public enum LoadResourceStatus { NotExist, TypeError, AssetError }

/// <summary>What a load tells its caller when it gives no asset.</summary>
public sealed record LoadFailure(string AssetName, LoadResourceStatus Status, string Message);
