namespace Tavoro.Hotfix;

/// <summary>One showing of an effect. Once it is over, its calls do nothing: the node may be showing elsewhere by then.</summary>
public sealed class FxItem
{
    readonly string path;
    Job? recycling;
    bool isUnspawned;

    internal FxItem(Node node, string path) => (Node, Effect, this.path) = (node, node.Find<Effect>(""), path);

    /// <summary>To move, scale or hide the effect.</summary>
    public Node Node { get; }

    public bool IsShown => !isUnspawned && !Node.IsDestroyed;

    internal Effect Effect { get; }

    /// <summary>Starts the effect from its beginning, drawn <paramref name="order"/> above its surroundings.</summary>
    public void PlayFx(int order)
    {
        if (!IsShown) return;
        Node.DrawAboveSurroundings(order);
        Effect.Play();
    }

    /// <summary>Ends the showing.</summary>
    public void Unspawn()
    {
        if (!IsShown) return;
        isUnspawned = true;
        recycling?.Cancel();
        FxDao.Instance.Pool.HideItem(path, Node);
    }

    // Not the node's own scope: an effect whose form closes early must not be there when the form reopens.
    internal void UnspawnAfterOnePlay() => recycling = Timers.After(Scope.Application, Effect.Duration, Unspawn);
}
