/*
 * Puts a tree of nodes through random edits and checks, after engine steps, that it is still
 * sound. For each seed, Begin empties the stage and gives a lone top node. One test compares the
 * boxes reached by piecemeal layout with those of a full one; the other lets components edit the
 * tree from inside their own callbacks. Both draw from the shared dice and node list, so the order
 * of draws is part of what a seed repeats.
 */
namespace Tavoro.Tests;

/// <summary>Trees that are changed at random, by fixed seeds.</summary>
public class ChurnTests : EngineTest
{
    const int Seeds = 100, Changes = 150;

    readonly List<Node> nodes = [];
    Random dice = new(0);

    Node Any => nodes[dice.Next(nodes.Count)];

    [Fact]
    public void A_layout_that_follows_its_changes_ends_like_one_made_afresh()
    {
        for (var seed = 0; seed < Seeds; seed++)
        {
            var top = Begin(seed);
            for (var change = 0; change < Changes; change++)
            {
                ChangeLayout(Any, top);
                // Two times in three no step follows, so changes pile up and one layout has to
                // settle them together.
                if (dice.Next(3) > 0) continue;
                Device.Step();
                var settled = ShownBoxes(top);
                foreach (var node in top.SelfAndDescendants()) node.InvalidateLayout();
                Device.Step();
                foreach (var (was, now) in settled.Zip(ShownBoxes(top)))
                    Assert.True((was.Min - now.Min).Length() + (was.Size - now.Size).Length() < 0.1f, $"seed {seed}, change {change}");
            }
        }
    }

    [Fact]
    public void Components_that_change_the_tree_from_every_callback_hear_a_sound_life()
    {
        for (var seed = 0; seed < Seeds; seed++)
        {
            var (top, meddlers, meddling) = (Begin(seed), new List<Meddler>(), 0);
            for (var i = 0; i < 30; i++) nodes.Add(new("node", Any));
            // The count is still 0 here, so attaching edits nothing. Later it caps the edits at 8
            // a round, since an edit can set off callbacks that edit again.
            foreach (var node in nodes) meddlers.Add(node.Add(new Meddler(() => { if (meddling-- > 0) ChangeTree(Any, top); })));
            for (var step = 0; step < 10; step++)
            {
                meddling = 8;
                ChangeTree(Any, top);
                Device.Step();
                Assert.All(meddlers, meddler => Assert.Equal(meddler.Node.ActiveInTree, meddler.IsLive));
                Assert.All(nodes, node => Assert.Equal(node is { Active: true, Parent.ActiveInTree: true }, node.ActiveInTree));
            }
            meddling = 8;
            top.Destroy();
            Assert.All(nodes, node => Assert.True(node is { IsDestroyed: true, Parent: null }, $"seed {seed}"));
            // Start comes at most once, and a disable closes each enable before the end. AEDESUDX
            // passes by the second branch: disabled before it started, then started when next
            // enabled.
            Assert.All(meddlers, meddler => Assert.Matches(@"^A(E(SU*)?D(EU*D)*|(ED)+ESU*D(EU*D)*)X$", meddler.Life));
        }
    }

    /// <summary>
    /// An array, as a lazy query would read the first boxes only after the second layout.
    /// </summary>
    static Rect[] ShownBoxes(Node top) => [.. top.SelfAndDescendants().Where(node => node.ActiveInTree).Select(node => node.ScreenRect)];

    Node Begin(int seed)
    {
        Stage.Root.DestroyChildren();
        dice = new(seed);
        nodes.Clear();
        nodes.Add(Box("top", 0, 0, 800, 800));
        return nodes[0];
    }

    void ChangeTree(Node node, Node top)
    {
        var (way, other) = (dice.Next(8), Any);
        // The top is spared, so the list keeps a live node to build on.
        if (node == top) return;
        // Of eight throws one destroys, four toggle and three move, unless the move would hang a
        // node inside its own subtree.
        if (way == 0) node.Destroy();
        else if (way < 5) node.Active = !node.Active;
        else if (!node.IsDestroyed && !other.IsDestroyed && !other.IsWithin(node)) node.SetParent(other);
    }

    void ChangeLayout(Node node, Node top)
    {
        // The node was drawn before this sweep, so it may be among those removed.
        nodes.RemoveAll(other => other.IsDestroyed);
        if (node.IsDestroyed) return;
        switch (dice.Next(9))
        {
            case 0 or 1 or 2:
                nodes.Add(Piece(node));
                break;
            case 3:
                node.Get<Text>()?.Value = new('字', dice.Next(30));
                break;
            case 4:
                node.Width = dice.Next(50, 600);
                break;
            case 5:
                node.LayoutNow();
                break;
            case 6:
                node.BringToFront();
                break;
            default:
                ChangeTree(node, top);
                break;
        }
    }

    Node Piece(Node parent)
    {
        var node = Box("piece", 0, 0, dice.Next(50, 400), dice.Next(20, 200), parent);
        var kind = dice.Next(4);
        if (kind == 0) node.Add(new Text { Value = "一二三四五六七八九十", Wraps = true });
        if (kind == 1) node.Add(new LineGroup { Axis = (Axis)dice.Next(2), Spacing = 4, StretchesWidth = dice.Next(2) == 0 });
        if (kind == 2) node.Add(new GridGroup { CellSize = new(60), Alignment = Alignment.Center });
        if (kind == 3) node.Stretch(new(5));

        // No size may come from a parent that takes its own from it.
        node.IgnoresLayout = kind == 3;
        // A line that stretches its children must not also fit its width to them, or each would
        // wait for the other.
        var mayFitWidth = node.Get<LineGroup>() is not { StretchesWidth: true };
        node.Add(new ContentFit { FitsHeight = dice.Next(3) > 0, FitsWidth = mayFitWidth && dice.Next(4) == 0 });
        return node;
    }

    /// <summary>Writes down its life: awake, enable, start, update, disable, and X for its end.</summary>
    sealed class Meddler(Action meddle) : Component
    {
        public string Life { get; private set; } = "";

        protected override void Awake() => Hear('A');

        protected override void OnEnable() => Hear('E');

        protected override void Start() => Hear('S');

        protected override void Update() => Hear('U');

        protected override void OnDisable() => Hear('D');

        protected override void OnDestroy() => Hear('X');

        void Hear(char call)
        {
            // Written before meddling, which can call back into this same component and would else
            // put the later call first.
            Life += call;
            meddle();
        }
    }
}
