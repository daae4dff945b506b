namespace Tavoro.Hotfix;

/// <summary>How a quality shows on a form: as the frame round an icon, as the colour of a name, or as a lettered plate.</summary>
public static class QualityLook
{
    extension(Node node)
    {
        /// <summary>Gives the image at a path the frame of a quality.</summary>
        public void SetQualityBorder(string path, int quality) => node.SetImage(path, RowOf(quality).Border);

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

    /// <summary>The frame of a goods cell; a quality beyond those that have one gets the nearest.</summary>
    public static string FrameOf(int quality) => Constant.ImgPath.GoodsFrame[Math.Clamp(quality, 0, Constant.ImgPath.GoodsFrame.Count - 1)];

    static GMQualityInfo RowOf(int quality) => HotfixGameEntry.DataTable.Row<GMQualityInfo>(quality);
}
