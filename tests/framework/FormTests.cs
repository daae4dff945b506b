/*
 * Checks the life of a UI form, from load through open, cover, pause and close to the end of its
 * pooled instance. FrameworkBench wraps a Recorder in each form's logic, and the recorders share
 * the one list, calls, so the tests can compare the order of callbacks across forms. OpenUIForm
 * may only start a load; a bench step then delivers it and opens the form, which is why the Open
 * helper steps before it looks the form up.
 */
namespace Tavoro.Tests;

public sealed class FormTests : IDisposable
{
    readonly List<string> calls = [];
    readonly FrameworkBench bench;

    public FormTests() => bench = new FrameworkBench(node => new HotfixUGuiForm(new Recorder(node.Name, calls)));

    UIComponent UI => bench.UI;

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_form_is_initialised_once_and_reopens_at_once_under_a_new_serial_id()
    {
        var first = UI.OpenUIForm("a", "Low", userData: 1);
        Assert.True(UI.IsLoadingUIForm("a"));
        bench.Step();
        UI.CloseUIForm(first);
        UI.CloseUIForm(first);
        bench.Step();

        // The closed instance is reused, so "a open 2" is recorded without a step and without
        // another init. The old serial id no longer reaches the form, so closing it again leaves
        // the second opening alone.
        var second = UI.OpenUIForm("a", "Low", userData: 2);
        UI.CloseUIForm(first);

        Assert.Equal(["a init", "a open 1", "a update", "a close False", "a open 2"], calls);
        Assert.True(UI.HasUIForm(second));
    }

    [Fact]
    public void A_covering_form_pauses_those_below_without_ending_their_timers()
    {
        var below = Open("below");
        var timer = Timers.Every(below.Logic.Node.Scope, 1, null);
        calls.Clear();

        var above = Open("above", pause: true);
        UI.CloseUIForm(above);

        // The lower form has no update here, because it is already paused when the step updates
        // the forms. Closing the upper one resumes it before it is revealed, with no step needed.
        Assert.Equal(
            "above init, above open , below cover, below pause, above update, above close False, below resume, below reveal",
            string.Join(", ", calls));
        Assert.True(timer.IsRunning);
    }

    [Fact]
    public void A_form_that_is_covered_as_it_fades_in_is_out_of_sight_and_reach_and_comes_back_whole()
    {
        var form = Open("below").Logic;
        form.Node.Add(new Image { Sprite = Art.White });
        form.Node.TakesPointer = true;
        ((UGuiForm)form).PlayOpenAnimation(FormEntrance.Rise);
        // One step leaves the entrance under way when the cover arrives. The loop then gives it
        // time in which it could wrongly bring the form back into sight.
        bench.Step();
        var above = Open("above", pause: true);
        for (var step = 0; step < Time.StepsPerSecond; step++) bench.Step();
        Assert.Equal((false, false), (IsDrawn(), IsHit()));

        UI.CloseUIForm(above);

        Assert.Equal((true, true, 1), (IsDrawn(), IsHit(), form.Node.Alpha));

        bool IsHit() => Input.NodeAt(Canvas.Screen.Center) == form.Node;

        // Draws the whole stage. The covering form is an empty node, so vertices can come only
        // from the lower form's image.
        static bool IsDrawn()
        {
            var list = new DrawList();
            list.Build(Stage.Root, 1);
            return list.Vertices.Length > 0;
        }
    }

    [Fact]
    public void A_form_closed_while_paused_can_be_seen_and_touched_when_it_opens_again()
    {
        var below = Open("below");
        var above = Open("above", pause: true);
        UI.CloseUIForm(below);
        UI.CloseUIForm(above);
        bench.Step();

        var node = Open("below").Logic.Node;

        Assert.Equal((true, false), (node.ActiveInTree, node.OutOfSight));
    }

    [Fact]
    public void Sorting_orders_follow_group_and_place_and_inner_ones_keep_their_distance()
    {
        var form = Open("a", "High");
        var inner = form.Logic.Node.Find("Hand");
        // Group depth 2 starts at 20000 and one place up adds 100. Refocusing lifts a over b to
        // 20100, and the inner node keeps its 10 above the form, going from 20010 to 20110.
        inner.SortingOrder = 20010;
        Open("b", "High");

        UI.RefocusUIForm(form);

        Assert.Equal((20100, 20110), (((UGuiForm)form.Logic).Depth, inner.EffectiveOrder));
        Assert.Equal(20000, UI.GetUIForm("b")!.Logic.Node.EffectiveOrder);
        Assert.Equal("a refocus", calls[^1]);
    }

    [Fact]
    public void A_form_closed_while_it_loads_never_opens()
    {
        UI.CloseUIForm(UI.OpenUIForm("a", "Low"));
        bench.Step();

        Assert.Empty(calls);
    }

    [Fact]
    public void A_form_may_close_itself_while_it_opens()
    {
        var below = Open("below");

        // The recorder invokes an Action given as user data, so the form is closed from inside its
        // own OnOpen. GetUIForm must already find it by then.
        UI.OpenUIForm("shy", "Low", userData: () => UI.CloseUIForm(UI.GetUIForm("shy")!));
        bench.Step();

        Assert.Equal([below], UI.GetAllLoadedUIForms());
        Assert.False(below.IsCovered);
    }

    [Theory]
    [InlineData("absent")]
    [InlineData("broken")]
    public void A_form_that_cannot_be_made_says_so_and_leaves_nothing_on_the_screen(string asset)
    {
        var failed = 0;
        UI.OpenFailed += form => failed = form.SerialId;

        // The two names fail at different points: absent has no template, while broken loads and
        // then throws in OnInit, when its node has already been made.
        var serialId = UI.OpenUIForm(asset, "Low");
        bench.Step();

        Assert.Equal(serialId, failed);
        Assert.False(UI.IsLoadingUIForm(asset));
        Assert.Empty(Stage.Root.Find("Low").Children);
        bench.Log.ExpectDefect(asset);
    }

    [Fact]
    public void A_closed_form_is_destroyed_when_it_expires()
    {
        var form = Open("a");
        UI.CloseUIForm(form);
        // The argument is seconds, not a number of steps: 59 keep the closed form, 61 in all end
        // it.
        bench.Step(59);
        Assert.False(form.Logic.Node.IsDestroyed);

        bench.Step(2);

        Assert.True(form.Logic.Node.IsDestroyed);
    }

    [Fact]
    public void Of_too_many_forms_the_one_closed_longest_ago_goes_early_and_no_open_one()
    {
        var (open, closedFirst, closedLater) = (Open("open"), Open("first"), Open("later"));
        UI.CloseUIForm(closedFirst);
        bench.Step(2);
        UI.CloseUIForm(closedLater);

        // Thirty more open forms make 33 in all, one too many. The first form is older but open,
        // so it is passed over.
        for (var count = 3; count < 33; count++) Open($"form {count}");

        Assert.Equal([false, true, false], ((UIForm[])[open, closedFirst, closedLater]).Select(form => form.Logic.Node.IsDestroyed));
    }

    UIForm Open(string asset, string group = "Low", bool pause = false)
    {
        var serialId = UI.OpenUIForm(asset, group, pause);
        bench.Step();
        return UI.GetUIForm(serialId)!;
    }

    sealed class Recorder(string name, List<string> calls) : IHotfixForm
    {
        public bool OnEscape() => false;

        /// <summary>
        /// For broken the throw happens while the argument is evaluated, so Note is not reached and
        /// no init is recorded.
        /// </summary>
        public void OnInit(HotfixUGuiForm uiFormLogic, object? userData) =>
            Note(name == "broken" ? throw new InvalidOperationException("meant to fail") : "init");

        public void OnOpen(object? userData)
        {
            Note($"open {userData}");
            (userData as Action)?.Invoke();
        }

        public void OnClose(bool isShutdown, object? userData) => Note($"close {isShutdown}");

        public void OnPause() => Note("pause");

        public void OnResume(object? userData) => Note("resume");

        public void OnCover(object? userData) => Note("cover");

        public void OnReveal() => Note("reveal");

        public void OnRefocus(object? userData) => Note("refocus");

        public void OnUpdate(float elapseSeconds, float realElapseSeconds) => Note("update");

        public void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) { }

        void Note(string call) => calls.Add($"{name} {call}");
    }
}
