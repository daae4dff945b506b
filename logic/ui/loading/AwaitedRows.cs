namespace Tavoro.Hotfix;

/// <summary>Shows a ring in a list that stands empty while the server is still being asked what belongs there.</summary>
public sealed class AwaitedRows : Component
{
    /// <summary>A list of this height has room for a ring. A lower one is a detail of something larger.</summary>
    const float LeastHeight = 300;

    ScrollView view = null!;
    Node? ring;
    long? emptySince;

    /// <summary>Whether the list is only empty because the answer has yet to come.</summary>
    public bool IsAwaited => IsEmpty && SocketManager.Instance.Unanswered.Any(request => request.OnlyAsks && request.Step <= AskedUntil);

    /// <summary>A list is asked for no later than right after it has been emptied.</summary>
    long AskedUntil => (emptySince ?? Time.Frame) + 1;

    bool IsEmpty
    {
        get
        {
            var rows = view.Content.Children;
            for (var i = 0; i < rows.Count; i++)
            {
                if (rows[i].Active) return false;
            }
            return true;
        }
    }

    /// <summary>Watches the lists of a form or page.</summary>
    public static void WatchIn(Node parent)
    {
        List<ScrollView> lists = [.. parent.GetAllInChildren<ScrollView>()];
        foreach (var list in lists.Where(list => list.Vertical)) list.Node.GetOrAdd<AwaitedRows>();
    }

    protected override void OnAttach() => view = Node.Get<ScrollView>()!;

    protected override void OnEnable() => emptySince = null;

    protected override void Update()
    {
        emptySince = IsEmpty ? emptySince ?? Time.Frame : null;
        var isShown = emptySince != null && IsAwaited && view.Viewport.Height >= LeastHeight && !IsSaidEmpty(Node);
        if (isShown) ring ??= WaitingRing.PlaceIn(Node);
        ring?.Active = isShown;
    }

    /// <summary>Whether the form says that there is nothing, as one does whose store has known it since the login.</summary>
    static bool IsSaidEmpty(Node part) =>
        part.Parent is { } whole && ((whole.TryFind("Empty") ?? whole.TryFind("Null")) is { Active: true } || IsSaidEmpty(whole));

    protected override void OnDisable() => ring?.Active = false;
}
