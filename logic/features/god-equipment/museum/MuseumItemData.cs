namespace Tavoro.Hotfix;

/// <summary>One set of the museum. Only its fields and its counts serve the server.</summary>
public sealed class MuseumItemData
{
    /// <summary>The row of the table MuseumInfo.</summary>
    public int mId;

    public int mLevel;

    /// <summary>The pieces in the order of the row; null while none is built.</summary>
    public List<EquipsData>? mEquipsDatas;

    public GMMuseumInfo Info => HotfixGameEntry.DataTable.Row<GMMuseumInfo>(mId);

    /// <summary>Whether all five pieces stand.</summary>
    public bool IsComplete => GetCount() >= MuseumRules.PieceCount;

    /// <summary>The pieces that are built.</summary>
    public int GetCount() => mEquipsDatas?.Count(piece => piece.mLevel > 0) ?? 0;

    /// <summary>Whether the piece at a place, from 0, is built.</summary>
    public bool IsBuilt(int index) => mEquipsDatas?.ElementAtOrDefault(index) is { mLevel: > 0 };

    /// <summary>Every bonus of the set with its values at all levels, whether it is reached or not.</summary>
    public IReadOnlyList<MuseumBonus> GetMainPro() => MuseumBonus.Read(Info.ProIds, Info.ProVals);

    /// <summary>The bonuses that the built pieces have reached, at the level of the set.</summary>
    public IEnumerable<PropertyInfo> GetPro() =>
        GetMainPro().Where(bonus => bonus.Pieces <= GetCount()).Select(bonus => new PropertyInfo(bonus.PropertyId, bonus.At(mLevel)));
}
