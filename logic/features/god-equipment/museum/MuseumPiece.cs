namespace Tavoro.Hotfix;

/// <summary>A piece of a set, by its place from 0.</summary>
sealed record MuseumPiece(MuseumItemData Set, int Index)
{
    /// <summary>The piece that <see cref="MuseumDao.CurEquipId"/> names, or null.</summary>
    public static MuseumPiece? Current => Named(MuseumDao.Instance.CurEquipId);

    public GMEquipData.EquipData Gear => MuseumDao.Instance.AsGear(Set.Info, Index);

    /// <summary>The piece that a text such as 3|0 names, or null.</summary>
    public static MuseumPiece? Named(string? key) =>
        key?.Split('|') is [var setId, var place] && int.TryParse(setId, out var id) && int.TryParse(place, out var index)
        && index is >= 0 and < MuseumRules.PieceCount && MuseumDao.Instance.GetMuseumItemDataByID(id) is { } set
            ? new(set, index)
            : null;
}
