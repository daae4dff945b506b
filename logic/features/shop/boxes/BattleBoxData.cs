namespace Tavoro.Hotfix;

/// <summary>The section of the login snapshot that <see cref="BattleBoxDao"/> keeps.</summary>
public sealed class BattleBoxData
{
    /// <summary>The boxes that have dropped today.</summary>
    public int mBoxNum;

    public List<BattleBoxSlotItemData> mBoxSlotItemDataDatas = [];

    /// <summary>An advert box was opened since the login.</summary>
    public bool mAdBox;
}
