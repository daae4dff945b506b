namespace Tavoro.Hotfix;

/// <summary>The emblems of guilds.</summary>
public static class UnionTotem
{
    public const int First = 1;

    /// <summary>Shows a row of the table UnionTotemIconInfo, or else the first, in the image at a path.</summary>
    public static void SetTotem(this Node node, string path, int totem)
    {
        var tables = HotfixGameEntry.DataTable;
        node.SetImage(path, (tables.Find<GMUnionTotemIconInfo>(totem) ?? tables.Row<GMUnionTotemIconInfo>(First)).Icon);
    }
}
