namespace Tavoro.Hotfix;

/// <summary>The entities of a game with physics: those that were asked for and are on their way, and those in play.</summary>
public sealed class PieceRegistry<TPiece> where TPiece : HotfixEntityLogic
{
    readonly List<TPiece> attachEntity = [];
    readonly Dictionary<Node, TPiece> attachEntityDict = [];
    readonly List<int> loadingEntity = [];

    /// <summary>The pieces in play, in the order of their arrival.</summary>
    public IReadOnlyList<TPiece> AttachEntity => attachEntity;

    public bool IsLoading => loadingEntity.Count > 0;

    /// <summary>The piece in play that a body belongs to.</summary>
    public TPiece? Of(PhysicsBody? body) => body is null ? null : attachEntityDict.GetValueOrDefault(body.Node);

    /// <summary>Waits for the entity that <paramref name="show"/> asks for, unless that gives 0.</summary>
    public void Spawn(int serialId, Func<int> show)
    {
        loadingEntity.Add(serialId);
        if (show() == 0) loadingEntity.Remove(serialId);
    }

    /// <summary>Takes a piece that has been shown into play. One that nobody asked for is hidden again.</summary>
    public bool Admit(TPiece piece)
    {
        var entity = piece.EntityLogic;
        if (!loadingEntity.Remove(entity.Id))
        {
            GameEntry.Entity.HideEntity(entity);
            GMDebug.LogError($"未知实体:{entity.Id} {piece}");
            return false;
        }
        attachEntity.Add(piece);
        attachEntityDict[entity.Node] = piece;
        return true;
    }

    /// <summary>Takes a piece out of play and hides it.</summary>
    public void Remove(TPiece piece)
    {
        attachEntity.Remove(piece);
        attachEntityDict.Remove(piece.EntityLogic.Node);
        GameEntry.Entity.HideEntity(piece.EntityLogic);
    }

    /// <summary>Hides every piece, and calls off those on their way.</summary>
    public void Clear()
    {
        while (attachEntity is [.., var last]) Remove(last);
        loadingEntity.ForEach(serialId => GameEntry.Entity.HideEntity(serialId));
        loadingEntity.Clear();
    }
}
