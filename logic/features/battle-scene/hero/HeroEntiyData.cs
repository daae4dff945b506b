namespace Tavoro.Hotfix;

/// <summary>What the hero's root, one of its parts, or the unit of a relive is shown with.</summary>
public sealed class HeroEntiyData : TargetableObjectData
{
    /// <summary>The entity id of the root that a part belongs to.</summary>
    public int OwnerId { get; private set; }

    /// <summary>The root's node that a part hangs from.</summary>
    public string ChildPos { get; private set; } = "";

    /// <summary>A part's sorting order.</summary>
    public int Sorting { get; private set; }

    /// <summary>It belongs to the hero's black double.</summary>
    public bool IsShadow { get; set; }

    public HeroPart Part { get; private set; }

    /// <summary>The row of the table HeroAniPartInfo.</summary>
    public int PartId { get; private set; }

    /// <summary>Describes a root or the unit of a relive.</summary>
    public HeroEntiyData Fill(int typeId)
    {
        FillAsNew(typeId);
        return this;
    }

    /// <summary>Describes a part.</summary>
    public HeroEntiyData Fill(int typeId, int ownerId, HeroPart part, string pos, int sorting, bool isShadow)
    {
        OwnerId = ownerId;
        Part = part;
        PartId = typeId;
        ChildPos = pos;
        Sorting = sorting;
        IsShadow = isShadow;
        return Fill(typeId);
    }

    public override void Clear()
    {
        base.Clear();
        IsShadow = false;
    }
}
