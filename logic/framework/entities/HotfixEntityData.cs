namespace Tavoro.Hotfix;

/// <summary>What an entity of the game logic is shown with. The record is pooled and stays with whoever showed the entity.</summary>
public class HotfixEntityData : IReference
{
    /// <summary>The serial id of the entity.</summary>
    public int Id { get; private set; }

    /// <summary>The row of the entity table.</summary>
    public int TypeId { get; private set; }

    /// <summary>World units from the entity's parent.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public void Fill(int id, int typeId)
    {
        Id = id;
        TypeId = typeId;
    }

    public void SetPosition(Vector2 position) => Position = position;

    public virtual void Clear()
    {
        Id = 0;
        TypeId = 0;
        Position = Vector2.Zero;
        Rotation = 0;
    }
}
