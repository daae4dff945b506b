namespace Tavoro.Hotfix;

/// <summary>The colours in which the hero's weapon and auras shine.</summary>
public static class GearLight
{
    /// <summary>By the quality of the gear. What a new hero wears is no gear, and has the first.</summary>
    static readonly Color[] QualityLights =
        [Color.Rgb(0x2f8cff), Color.Rgb(0x2fd070), Color.Rgb(0x2f8cff), Color.Rgb(0xa64cff), Color.Rgb(0xffa21f), Color.Rgb(0xff3a30)];

    /// <summary>The light of a row of the table HeroAniPartInfo.</summary>
    public static Color Of(int partId) =>
        QualityLights[HotfixGameEntry.DataTable.All<GMEquipInfo>().FirstOrDefault(gear => gear.AniPartId == partId)?.Quality ?? 0];
}
