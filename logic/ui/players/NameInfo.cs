namespace Tavoro.Hotfix;

/// <summary>A player's name with the badge beside it.</summary>
public sealed class NameInfo(Node node) : ItemRender(node)
{
    /// <summary>The kind of label that centres a name without a badge, and has a badge on the left.</summary>
    public const int Centred = 1;

    /// <summary>The kind of label that keeps name and badge to one side.</summary>
    public const int Sided = 2;

    const float SmallestSize = 2;

    readonly LineGroup line = node.Find<LineGroup>("");
    readonly Text NameTxt = node.Find<Text>("Text");
    readonly Node LeftObj = node.Find("Left"), RightObj = node.Find("Right");

    /// <summary>Shows a name, in smaller letters than <paramref name="size"/> where it would not fit.</summary>
    /// <param name="color">Such as "#ffffff".</param>
    /// <param name="badgeId">A row of the table BadgeInfo; 0 for none.</param>
    /// <param name="typeId"><see cref="Centred"/> or <see cref="Sided"/>.</param>
    public void SetData(string name, int size, string color, int badgeId, int typeId, bool isLeft)
    {
        var badge = HotfixGameEntry.DataTable.Find<GMBadgeInfo>(badgeId);
        isLeft |= typeId == Centred;
        var holder = isLeft ? LeftObj : RightObj;

        LeftObj.Active = RightObj.Active = false;
        if (badge != null)
        {
            holder.Active = true;
            holder.SetImage("Image", badge.Resource);
        }

        line.Alignment = typeId == Centred && badge is null ? Alignment.Center : isLeft ? Alignment.Left : Alignment.Right;
        NameTxt.Value = $"<color={color}>{RichText.Escape(name)}</color>";
        NameTxt.FontSize = size;
        ShrinkInto(Node.Width - (badge is null ? 0 : holder.Width + line.Spacing));
    }

    // The label is as wide as its words, so that the badge stands close by: it has no box of its own to shrink into.
    void ShrinkInto(float room)
    {
        var growsWithName = Node.Get<ContentFit>() is { FitsWidth: true };
        if (growsWithName || NameTxt.PreferredWidth <= room) return;

        NameTxt.FontSize = Math.Max(SmallestSize, MathF.Floor(NameTxt.FontSize * room / NameTxt.PreferredWidth));
    }
}
