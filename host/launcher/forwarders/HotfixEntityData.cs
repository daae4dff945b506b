namespace Tavoro;

/// <summary>Carries one show of a game-logic entity to the host. It goes back to the reference pool when the entity is hidden.</summary>
public sealed class HotfixEntityData : EntityData, IEntityKind
{
    static readonly Memo<(string Class, int TypeId)> Kinds = new(kind => $"{kind.Class} {kind.TypeId}");

    /// <summary>The short name of the entity's class in the module.</summary>
    public string HotfixEntityName { get; private set; } = "";

    /// <summary>The game logic's own data of this show.</summary>
    public object? UserData { get; private set; }

    // Several classes and types share one picture, and an instance keeps the object that its first show made.
    string IEntityKind.Kind => Kinds[(HotfixEntityName, TypeId)];

    public HotfixEntityData Fill(int id, int typeId, string hotfixEntityName, object? userData)
    {
        Fill(id, typeId);
        HotfixEntityName = hotfixEntityName;
        UserData = userData;
        return this;
    }

    public override void Clear()
    {
        base.Clear();
        HotfixEntityName = "";
        UserData = null;
    }
}
