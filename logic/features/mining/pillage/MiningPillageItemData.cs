namespace Tavoro.Hotfix;

/// <summary>One target of a pillage. <paramref name="mineData"/> is the store's own, so a pillage shows in it at once.</summary>
/// <param name="head">The sprite of its owner's head.</param>
public sealed record MiningPillageItemData(long roleId, string name, string head, MiningData.PillageData.MineData mineData);
