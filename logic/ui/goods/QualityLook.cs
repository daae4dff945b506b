namespace Tavoro.Hotfix;

/// <summary>How a quality shows: as the frame of an icon, the ring of a portrait, the colour of a name, or a lettered plate.</summary>
public static class QualityLook
{
    static readonly string[] Colours = ["grey", "green", "blue", "violet", "gold", "red"];

    /// <summary>The same, as deep as a ground.</summary>
    static readonly Color[] Grounds = [.. new[] { 0x535d72, 0x1f8a55, 0x2a68c8, 0x7a3cc0, 0xc87a1e, 0xc0343c }.Select(Color.Rgb)];

    extension(Node node)
    {
        /// <summary>Gives the image at a path the frame of a quality, and the node's flag, if it has one, its colour.</summary>
        public void SetQualityBorder(string path, int quality)
        {
            node.SetImage(path, RowOf(quality).Border);
            node.TryFind<Image>("Flag")?.Color = Grounds[quality];
        }

        /// <summary>Makes the image at a path the ring of a quality, for a portrait.</summary>
        public void SetQualityRing(string path, int quality) => node.SetImage(path, $"Piece/portrait_{Colours[quality]}");

        /// <summary>Makes the image at a path the ring of a mercenary that has reincarnated so many times; a flag takes its colour.</summary>
        public void SetTierRing(string path, int tier)
        {
            node.SetImage(path, $"Piece/portrait_{ColourOfTier(tier)}");
            node.TryFind<Image>("Flag")?.Color = Grounds[tier + 2];
        }

        /// <summary>Writes a name in the colour of its quality.</summary>
        public void SetQualityName(string path, string name, int quality)
        {
            var text = node.Find<Text>(path);
            text.Value = name;
            text.Color = ColorUtils.HexToColor(RowOf(quality).Color);
        }

        /// <summary>Makes the image at a path the plate of a quality, and writes its letters on the text below it.</summary>
        public void SetQualityPlate(string path, int quality)
        {
            node.SetImage(path, RowOf(quality).QualityImg);
            node.Find(path).SetText("Text", RowOf(quality).Quality);
        }
    }

    /// <summary>The colour of the light round something of a quality.</summary>
    public static Color LightOf(int quality) => ColorUtils.HexToColor(RowOf(quality).Color);

    /// <summary>The colour in the names of sprites for a mercenary that has reincarnated so many times, from blue to red.</summary>
    public static string ColourOfTier(int tier) => Colours[tier + 2];

    /// <summary>The frame of a goods cell; a quality beyond those that have one gets the nearest.</summary>
    public static string FrameOf(int quality) => Constant.ImgPath.GoodsFrame[Math.Clamp(quality, 0, Constant.ImgPath.GoodsFrame.Count - 1)];

    static GMQualityInfo RowOf(int quality) => HotfixGameEntry.DataTable.Row<GMQualityInfo>(quality);
}
