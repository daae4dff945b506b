namespace Tavoro;

/// <summary>What the host needs to know to show an entity.</summary>
public abstract class EntityData : IReference
{
    /// <summary>The entity's serial id.</summary>
    public int Id { get; private set; }

    /// <summary>Its row of the entity table.</summary>
    public int TypeId { get; private set; }

    /// <summary>Where it appears, in world units.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public virtual void Clear()
    {
        Id = 0;
        TypeId = 0;
        Position = Vector2.Zero;
        Rotation = 0;
    }

    protected void Fill(int id, int typeId)
    {
        Id = id;
        TypeId = typeId;
    }
}
