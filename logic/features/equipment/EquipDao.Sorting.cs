using Piece = Tavoro.Hotfix.GMEquipData.EquipData;

namespace Tavoro.Hotfix;

/// <summary>What a list of gear goes by: the base property, the quality or the level.</summary>
public enum EnumEquipSortType { Type, Quality, Level }

public sealed partial class EquipDao
{
    /// <summary>The order of the gear panel's list.</summary>
    public EnumEquipSortType currType { get; set; } = EnumEquipSortType.Level;

    /// <summary>Sorts a list in place; among equals the stronger piece comes first, and then the older.</summary>
    public static List<Piece> Sort(EnumEquipSortType sortType, List<Piece> datas)
    {
        datas.Sort((x, y) => RankOf(x).CompareTo(RankOf(y)) is not 0 and var order ? order : CommonSort(x, y));
        return datas;

        int RankOf(Piece piece) => sortType switch
        {
            EnumEquipSortType.Type => piece.BasicsProId,
            EnumEquipSortType.Quality => -piece.mQuality,
            _ => -piece.mLevel,
        };
    }

    /// <summary>A new list of the pieces that fit a part.</summary>
    public List<Piece> GetEquipsByPart(EnumPart part) => Record.mEquipData.FindAll(piece => piece.Part == part);

    public List<Piece> GetSortEquipsByPart(EnumEquipSortType sortType, EnumPart part) => Sort(sortType, GetEquipsByPart(part));

    /// <summary>A sorted copy of the whole bag.</summary>
    public List<Piece> GetSortEquipsBySort(EnumEquipSortType sortType) => Sort(sortType, [.. Record.mEquipData]);

    static int CommonSort(Piece x, Piece y) => (y.BasicsProValue, x.mSId).CompareTo((x.BasicsProValue, y.mSId));
}
