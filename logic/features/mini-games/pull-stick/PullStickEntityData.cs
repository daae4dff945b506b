namespace Tavoro.Hotfix;

/// <summary>What a piece of the pin game is shown with. Its position is anchored in its container, in canvas units.</summary>
public sealed class PullStickEntityData : HotfixEntityData
{
    /// <summary>The object id of walls, pins and the goal.</summary>
    public const int NoObject = -1;

    /// <summary>An object's pattern, or the switch of a wall or a pin.</summary>
    public int Param { get; private set; }

    public int ObjectId { get; private set; }

    public Vector2 Size { get; private set; }

    /// <summary>The container that it lies in.</summary>
    public Node? ParentTransform { get; private set; }

    public List<PullStickBindingQuest> BindingQuest { get; } = [];

    public static PullStickEntityData Create(PullStickObject piece, Node container) => Create(piece, container, piece.Id, piece.Pattern);

    public static PullStickEntityData Create(PullStickAreaData piece, Node container) => Create(piece, container, NoObject, piece.SwitchId);

    public static PullStickEntityData Create(int typeId, Vector2 position, Node container, int objectId)
    {
        var data = ReferencePool.Acquire<PullStickEntityData>();
        data.Fill(GameEntry.Entity.GenerateSerialId(), typeId);
        data.Position = position;
        data.ParentTransform = container;
        data.ObjectId = objectId;
        return data;
    }

    public override void Clear()
    {
        base.Clear();
        Param = 0;
        ObjectId = 0;
        Size = Vector2.Zero;
        ParentTransform = null;
        BindingQuest.Clear();
    }

    static PullStickEntityData Create(PullStickPieceData piece, Node container, int objectId, int param)
    {
        var data = Create(piece.EntityId, piece.Pos, container, objectId);
        data.Size = piece.Size;
        data.Rotation = piece.EularZ;
        data.Param = param;
        data.BindingQuest.AddRange(piece.BindingQuest.Select(quest => quest.Copy()));
        return data;
    }
}
