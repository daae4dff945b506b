using Piece = Tavoro.Hotfix.GMEquipData.EquipData;

namespace Tavoro.Hotfix;

/// <summary>What the gear forms show alike.</summary>
static class GearLook
{
    public const string NothingWorn = "未穿戴任何装备";

    /// <summary>Frame, icon and name of a piece, and its level where the node has a text for that.</summary>
    public static void ShowGear(this Node node, Piece piece, string border, string icon)
    {
        node.SetQualityBorder(border, piece.mQuality);
        node.SetImage(icon, piece.EquipInfo.Icon);
        node.SetQualityName("Name", piece.EquipInfo.Name, piece.mQuality);
        node.TryFind<Text>("Level")?.Value = $"Lv.{piece.mLevel}";
    }

    /// <summary>Makes the node the plate that says what kind of gear a piece is, or hides it.</summary>
    public static void ShowTag(this Node node, Piece piece)
    {
        var tag = EquipDao.Instance.GetTag(piece.mConfigId, piece.mQuality);
        node.Active = tag != null;
        if (tag is not var (image, caption)) return;

        node.SetImage("", image);
        node.SetText("Text", caption);
    }

    /// <summary>Binds each child of a node to a part, in their order.</summary>
    public static List<T> PartItems<T>(this Node node, Func<Node, T> makeItem, Action<EnumPart> chosen) where T : ItemRender<EnumPart> =>
    [
        .. node.Children.Zip(EquipDao.Instance.Parts, (child, part) =>
        {
            var item = makeItem(child);
            item.callback = chosen;
            item.SetData(part);
            return item;
        }),
    ];

    extension(EnumPart part)
    {
        public GMPartInfo Info => EquipDao.Instance.DicPartInfo[(int)part];
    }
}
