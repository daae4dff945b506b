namespace Tavoro.Hotfix;

/// <summary>The appearances that a player has collected.</summary>
public sealed class EquipSetData
{
    public List<SetData> mSetDatas = [];

    /// <summary>Those of one row of the table EquipSetInfo.</summary>
    public sealed record SetData(int mConfigId, int[] mAniPartIds);
}
