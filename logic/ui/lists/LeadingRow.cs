namespace Tavoro.Hotfix;

/// <summary>
/// Lets one row of a list lead: the uppermost in view with a reward to claim, or else, in lists that say so, with a deed to do, or else
/// with the reward that comes next. Its layout has a ground "Lead", which shows only on the leading row, and gold faces called "Claim" and
/// "Next" inside the buttons, which show there once the button can be used.
/// </summary>
sealed class LeadingRow : Component
{
    readonly List<Row> rows = [];
    Row? leader;

    /// <summary>Takes in a new row of a list, if it is one that can lead.</summary>
    public static void Join(Node row)
    {
        if (row.SelfAndDescendants().FirstOrDefault(node => node.Name == "Lead") is not { } ground) return;
        row.Parent!.GetOrAdd<LeadingRow>().rows.Add(new(row, ground, FaceOf("Claim"), FaceOf("Next")));

        Node? FaceOf(string name) =>
            row.GetAllInChildren<Button>().Select(button => button.Node.TryFind(name)).FirstOrDefault(face => face != null);
    }

    protected override void Update()
    {
        var next = First(static row => CanBeUsed(row.Claim))
            ?? First(static row => CanBeUsed(row.Next))
            ?? First(static row => IsShown(row.Claim));
        if (next != leader) leader?.Lead(false);
        leader = next;
        next?.Lead(true);
    }

    static bool IsShown(Node? face) => face?.Parent is { ActiveInTree: true };

    static bool CanBeUsed(Node? face) => IsShown(face) && face!.Parent!.Get<Button>()!.Interactable;

    Row? First(Func<Row, bool> isFit)
    {
        Row? first = null;
        foreach (var row in rows)
            if (isFit(row) && (first is null || row.Place < first.Place)) first = row;
        return first;
    }

    sealed record Row(Node Node, Node Ground, Node? Claim, Node? Next)
    {
        // Lists name their rows by their place.
        public int Place => int.Parse(Node.Name);

        public void Lead(bool leads)
        {
            Ground.Active = leads;
            Claim?.Active = leads && CanBeUsed(Claim);
            Next?.Active = leads && CanBeUsed(Next);
        }
    }
}
