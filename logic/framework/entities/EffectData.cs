namespace Tavoro.Hotfix;

/// <summary>An effect that hangs on another entity for a while.</summary>
public sealed class EffectData : HotfixEntityData
{
    /// <summary>The entity that the effect is attached to.</summary>
    public int OwnerId { get; private set; }

    /// <summary>Seconds that the effect stays.</summary>
    public float KeepTime { get; private set; }

    /// <summary>The path of the owner's child that carries the effect; empty for the owner itself.</summary>
    public string Pos { get; private set; } = "";

    /// <summary>The effect's sorting order.</summary>
    public int Depth { get; private set; }

    /// <summary>The row of the effect table.</summary>
    public int EffectId { get; private set; }

    /// <summary>The point of the world that the effect flies to in its keep time; null for one that stays.</summary>
    public Vector2? Target { get; set; }

    /// <summary>Describes the effect and gives it a new serial id.</summary>
    public EffectData Fill(int typeId, int ownerId, int effectId, string pos, float keepTime, int depth)
    {
        OwnerId = ownerId;
        EffectId = effectId;
        Pos = pos;
        KeepTime = keepTime;
        Depth = depth;
        Fill(GameEntry.Entity.GenerateSerialId(), typeId);
        return this;
    }

    public override void Clear()
    {
        base.Clear();
        Target = null;
    }
}
