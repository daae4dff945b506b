namespace Tavoro.Hotfix;

/// <summary>A player's museum, or the sets of it that have changed.</summary>
public sealed class MuseumData
{
    public double mForgeCost;

    /// <summary>By ascending id.</summary>
    public List<MuseumItemData> mMuseumItemData = [];
}

/// <summary>One piece of a set.</summary>
public sealed class EquipsData
{
    /// <summary>Unique in the whole museum.</summary>
    public int mId;

    /// <summary>0 until the piece is built.</summary>
    public int mLevel;

    public int mSkillId;
}

/// <summary>Names the set of which a piece is to be built, or that is to be raised.</summary>
public sealed record EquipSendData(int mId);

/// <summary>Names the piece that is to be taken along as gear.</summary>
public sealed record MusEquipSendData(int mEquipId);
