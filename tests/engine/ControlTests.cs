/*
 * Drives buttons, scroll lists, toggles, sliders, input fields and links with simulated pointer
 * and key input, and checks what they report and where they end up. The constructor puts the
 * gallery layout on the stage, and tests take their controls from it or build their own with Box
 * and LongList. Input comes as whole gestures from Device or as single events pushed to Input;
 * pushed events are followed by a Device.Step or Device.Wait before a test looks at the outcome.
 * Where a test changes a property and asserts without a step, it demands that the change works at
 * once.
 */
namespace Tavoro.Tests;

public class ControlTests : EngineTest
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so a test may change this copy
    /// of the layout freely.
    /// </summary>
    readonly Node gallery;

    public ControlTests()
    {
        gallery = Layouts.Instantiate("Common/Gallery", Stage.Root);
        Device.Step();
    }

    [Fact]
    public void A_tap_reaches_only_the_topmost_button_that_can_be_used()
    {
        var (button, clicks) = (gallery.Find<Button>("Buttons/Resting"), 0);
        // The exception must end up in the log without keeping the second listener from its turn,
        // or the count stays at 0.
        button.Clicked += () => throw new InvalidOperationException("first listener");
        button.Clicked += () => clicks++;
        Device.Tap(button.Node);
        // A defect in the log fails the test, so this one has to be claimed.
        Watch.ExpectDefect("first listener");

        // The cover fills the canvas and lies above the gallery, so the tap aimed at the button
        // must not get through.
        var cover = Box("cover", 0, 0, 1080, 1920);
        cover.TakesPointer = true;
        Device.Tap(button.Node);
        cover.Destroy();

        // A press that is let go somewhere else is no click either. Of the four gestures just the
        // first tap counts.
        Device.Drag(button.Node.ScreenRect.Center, new(540, 100));
        button.Interactable = false;
        Device.Tap(button.Node);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void What_has_just_appeared_swallows_a_press_whenever_it_is_released_but_can_be_dragged()
    {
        var (view, clicks) = (LongList(), 0);
        var row = view.Content.Children[2];
        row.Get<Button>()!.Clicked += () => clicks++;
        var point = row.ScreenRect.Center;

        // It closes and opens again under a finger that is down.
        Input.Push(InputEvent.Down(point));
        Device.Step();
        // The first press began before this call and ends within the 0.2 seconds; the second
        // begins within them and is released a second later. Neither may click, so it matters when
        // a press starts as well as when it ends.
        view.Node.SwallowTaps(0.2f);
        Device.Step();
        Input.Push(InputEvent.Up(point));
        Input.Push(InputEvent.Down(point));
        Device.Wait(1);
        Input.Push(InputEvent.Up(point));
        Device.Step();
        Assert.Equal(0, clicks);

        // Swallowing taps leaves drags alone: the finger goes up by 100 and the list has to follow
        // by at least 80.
        view.Node.SwallowTaps(1);
        Device.Drag(point, point - new Vector2(0, 100));
        Assert.InRange(view.Offset.Y, 80, 100);
        Device.Tap(row);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void What_comes_under_a_resting_pointer_takes_no_double_click_unless_it_hears_every_tap()
    {
        // The two boxes share one place. The cover is made later and so lies on top, until its own
        // click switches it off.
        var (beneath, cover, bought) = (Box("Buy", 0, 0, 200, 200), Box("Card", 0, 0, 200, 200), 0);
        beneath.Add<Button>().Clicked += () => bought++;
        cover.Add<Button>().Clicked += () => cover.Active = false;
        Click();
        Assert.False(cover.Active);

        // The second click comes 0.2 seconds later at the same spot, as in a double click, and
        // must not buy. Another 0.2 seconds on, the third one does.
        Device.Wait(0.2);
        Click();
        Assert.Equal(0, bought);
        Device.Wait(0.2);
        Click();
        Assert.Equal(1, bought);

        // An answer has taken its time to close what lay there.
        cover.Active = true;
        Device.Wait(3);
        cover.Active = false;
        Device.Step();
        // This time no click closed the cover, yet the button that has just come to light must
        // still ignore a press.
        Click();
        Assert.Equal(1, bought);

        cover.Active = true;
        // With this set, the click right after the closing tap counts, without any wait.
        beneath.HearsEveryTap = true;
        Device.Tap(cover);
        Click();
        Assert.Equal(2, bought);

        // Press and release are pushed together and handled in one step, and the pointer stays at
        // the same point from click to click.
        void Click()
        {
            Input.Push(InputEvent.Down(new(100, 100)));
            Input.Push(InputEvent.Up(new(100, 100)));
            Device.Step();
        }
    }

    [Fact]
    public void A_drag_on_a_button_scrolls_its_list_and_does_not_click()
    {
        var view = gallery.Find<ScrollView>("Rewards/Scroll View");
        var (button, clicks) = (view.Content.Find<Button>("Second/Go"), 0);
        button.Clicked += () => clicks++;
        var from = button.Node.ScreenRect.Center;
        Device.Drag(from, from - new Vector2(0, 160));
        Device.Wait(1);
        Assert.InRange(view.Offset.Y, 150, 165);
        Assert.Equal(0, clicks);

        // Scrolled out of its viewport, the first row's button is out of reach.
        Assert.NotSame(view.Content.Find("First/Claim"), Input.NodeAt(view.Content.Find("First/Claim").ScreenRect.Center));

        // The list stands at about 160, so pulling it down by 700 goes past its beginning. The
        // offset turns negative and has to spring back to zero within the second.
        Device.Drag(from, from + new Vector2(0, 700));
        Assert.True(view.Offset.Y < 0);
        Device.Wait(1);
        AssertNear(Vector2.Zero, view.Offset);

        // The pointer is first put over the list, as a wheel event carries no position. The turn
        // is far longer than the list, so progress must stop at 1.
        Input.Push(InputEvent.Move(from));
        Input.Push(InputEvent.Wheel(-50));
        Device.Wait(1);
        Assert.Equal(1, view.Progress.Y, 0.001f);
    }

    [Fact]
    public void Content_that_can_no_longer_be_scrolled_shows_its_beginning()
    {
        var view = LongList();
        view.JumpTo(new(0, 300));
        // No step follows, so switching the direction off has to bring the offset of 300 back at
        // once.
        view.Vertical = false;
        AssertNear(Vector2.Zero, view.Offset);
    }

    [Fact]
    public void A_strip_leaves_drags_across_its_way_and_if_all_fits_also_taps_to_what_is_around_it()
    {
        var outer = gallery.Find<ScrollView>("Rewards/Scroll View");
        var strip = Box("strip", 0, 0, 300, 130, outer.Content.Find("Second"));
        var viewport = Box("viewport", 0, 0, 300, 130, strip);
        viewport.Clips = true;
        var content = Box("content", 0, 0, 900, 130, viewport);
        var inner = strip.Add(new ScrollView { Horizontal = true, Vertical = false });

        // The drag goes 160 along the strip and 8 across it, so the strip takes it and the outer
        // list stays put. The next drag swaps the two and must move the outer list instead.
        Device.Drag(strip.ScreenRect.Center, strip.ScreenRect.Center - new Vector2(160, 8));
        Assert.True(inner.Offset.X > 100 && outer.Offset.Y == 0);
        Device.Drag(strip.ScreenRect.Center, strip.ScreenRect.Center - new Vector2(8, 160));
        Assert.True(inner.Offset.X < 170 && outer.Offset.Y > 100);

        Assert.Same(strip, Input.NodeAt(strip.ScreenRect.Center));
        // The content shrinks from 900 to the 300 of its viewport. With nothing left to scroll,
        // the strip no longer catches the pointer.
        content.Width = 300;
        Assert.NotSame(strip, Input.NodeAt(strip.ScreenRect.Center));
    }

    [Fact]
    public void Toggles_of_a_group_exclude_each_other()
    {
        var (first, second) = (gallery.Find<Toggle>("Settings/Music"), gallery.Find<Toggle>("Settings/Sound"));
        first.Group = second.Group = "one";
        var heard = new List<bool>();
        first.Changed += heard.Add;
        // The first tap switches Music on, the second leaves it on and reports nothing, and the
        // tap on Sound switches it off. That makes two reports from three taps.
        foreach (var toggle in new[] { first, first, second }) Device.Tap(toggle.Node);
        Assert.Equal([true, false], heard);
        Assert.Equal([false, true], second.Node.Children.Select(child => child.Active));
    }

    [Fact]
    public void A_slider_follows_the_pointer_to_its_end()
    {
        var slider = gallery.Find<Slider>("Settings/Volume");
        Device.Tap(slider.Node);
        Assert.Equal(0.5f, slider.Value, 0.01f);
        Device.Drag(slider.Node.ScreenRect.Center, new(1075, 0));
        // The end is compared without a tolerance, so the value has to be held at exactly 1.
        Assert.Equal(1, slider.Value);
    }

    [Fact]
    public void An_input_field_takes_what_the_font_can_show_and_edits_whole_characters()
    {
        var (field, submitted) = (gallery.Find<InputField>("Settings/Name"), "");
        field.Limit = 4;
        field.Submitted += value => submitted = value;
        // The field has no focus yet, so nothing of this may turn up in the text submitted below.
        Device.Type("无焦点");
        Device.Tap(field.Node);
        Assert.True(Device.TakesText);

        Input.Push(InputEvent.Composing("jian"));
        Device.Press(Key.Backspace);
        // One of the two characters that take a surrogate pair is accepted, and the line break is
        // dropped. Left and Backspace then remove that character with both its halves, which
        // leaves two letters. The limit of 4 has room for two more, so the paste loses its last
        // character.
        Device.Type("剑𠅤😀\n心");
        Device.Press(Key.Left);
        Device.Press(Key.Backspace);
        Device.Clipboard = "<u>";
        Device.Press(Key.Paste);
        Device.Press(Key.Enter);
        Assert.Equal("剑<u心", submitted);
        Assert.False(Device.TakesText);

        field.KeepsFocus = true;
        Device.Tap(field.Node);
        Device.Press(Key.Enter);
        Assert.True(Device.TakesText);
    }

    [Fact]
    public void A_press_on_a_row_stops_a_fling()
    {
        var view = LongList();
        Input.Push(InputEvent.Down(new(200, 500)));
        // The finger travels 200 in four steps. An offset above 300 after the release shows that
        // the list glides on by itself.
        for (var y = 450; y >= 300; y -= 50)
        {
            Input.Push(InputEvent.Move(new(200, y)));
            Device.Step();
        }
        Input.Push(InputEvent.Up(new(200, 300)));
        Device.Step(4);
        Assert.True(view.Offset.Y > 300);

        Input.Push(InputEvent.Down(new(200, 300)));
        Device.Step();
        var caught = view.Offset;
        Device.Step(4);
        Assert.Equal(caught, view.Offset);
    }

    [Fact]
    public void A_list_reaches_a_row_just_added_and_is_never_empty_when_rows_go()
    {
        var view = LongList();
        Box("newest", 0, 0, 400, 100, view.Content);
        // The new row has had no step to be laid out, yet the end must include it: 101 rows of 100
        // less the viewport of 600 make 9500.
        view.Progress = Vector2.One;
        Assert.Equal(101 * 100 - 600, view.Offset.Y, 0.1f);

        foreach (var row in view.Content.Children.Skip(10)) row.Active = false;
        Device.Step();
        // Ten rows end at 1000. From 9500 the list must come back within one step to where at
        // least 300 of rows are in view, and then settle at 1000 - 600 = 400.
        Assert.InRange(view.Offset.Y, 400, 700);
        Device.Wait(1);
        AssertNear(new(0, 400), view.Offset);
    }

    [Fact]
    public void A_list_of_one_row_takes_zero_over_zero_as_its_beginning()
    {
        var view = LongList(rows: 1);
        // A caller that divides a row's index by the number of rows less one gets 0 / 0 here,
        // which is NaN.
        view.Progress = new(0, float.NaN);
        AssertNear(Vector2.Zero, view.Offset);
        view.Offset = new(0, 30);
        Assert.Equal(Vector2.Zero, view.Progress);
    }

    [Fact]
    public void A_long_entry_fills_its_box_while_it_is_erased()
    {
        var field = Focused();
        Device.Type(new('字', 60));
        var shown = field.Node.Find<Text>("").Value;
        Assert.InRange(shown.Length, 5, 30);
        // Half of the 60 letters are left, still more than the box can show, so the visible part
        // must look as full as before.
        for (var i = 0; i < 30; i++) Device.Press(Key.Backspace);
        Assert.Equal(shown, field.Node.Find<Text>("").Value);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pasted_book_is_cut_short_and_stalls_nothing(bool wraps)
    {
        var field = Focused();
        field.Node.Find<Text>("").Wraps = wraps;
        Device.Clipboard = new string('字', 6000) + "完";
        var before = GC.GetAllocatedBytesForCurrentThread();
        Device.Press(Key.Paste);
        Device.Press(Key.Home);
        // Allocated bytes stand in for time, as they don't depend on the machine's load. Paste and
        // Home together may use 8 MiB.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 8 << 20);
        Assert.Equal(InputField.MostLetters, field.Value.Length);
    }

    [Fact]
    public void A_field_that_is_locked_takes_no_more_typing()
    {
        var field = Focused();
        field.Interactable = false;
        Device.Type("字");
        Assert.Equal(("", false), (field.Value, Device.TakesText));
    }

    [Fact]
    public void A_field_may_keep_the_focus_when_its_entry_is_refused()
    {
        // Focused runs first, so the clone is taken from a field already emptied and can show its
        // hint.
        var (field, other) = (Focused(), gallery.Find("Settings/Name").Clone(Stage.Root).Find<InputField>(""));
        other.Hint = "请输入";
        // This runs while the focus is being given to the other field. The assignment made inside
        // must win over the one that set it off.
        field.EditEnded += _ => Input.Focus = field;
        Input.Focus = other;
        Assert.Equal((true, true, "请输入"), (field.HasFocus, Device.TakesText, other.Node.Find<Text>("").Value));
    }

    [Fact]
    public void Escape_leaves_a_field_before_it_reaches_the_game()
    {
        Device.Tap(gallery.Find("Settings/Name"));
        Device.Press(Key.Escape);
        // The field uses up the first Escape to give up its focus; the second one finds no field
        // and gets through.
        Assert.False(Input.WentDown(Key.Escape));
        Device.Press(Key.Escape);
        Assert.True(Input.WentDown(Key.Escape));
    }

    [Fact]
    public void A_link_is_found_under_the_pointer()
    {
        var text = gallery.Find<Text>("Writing/Link");
        var left = text.Node.LocalRect.X;
        // The points lie in the middle of the third, seventh and tenth stretch of 26 units, so
        // they don't depend on rounding at a border.
        Assert.Null(text.LinkAt(text.Node.ToCanvas(new(left + 2.5f * 26, 0))));
        Assert.Equal("ruins", text.LinkAt(text.Node.ToCanvas(new(left + 6.5f * 26, 0))));
        Assert.Null(text.LinkAt(text.Node.ToCanvas(new(left + 9.5f * 26, 0))));
    }

    /// <summary>
    /// Builds a clipped viewport of 400 by 600 over a column of button rows, each 100 high. The
    /// column's height follows from its rows, so it is laid out at once for tests that read places
    /// before a step. The high sorting order lifts the list above the gallery, which would
    /// otherwise compete for the pointer.
    /// </summary>
    static ScrollView LongList(int rows = 100)
    {
        var viewport = Box("viewport", 0, 0, 400, 600, Box("list", 0, 0, 400, 600));
        viewport.Clips = true;
        var content = Box("content", 0, 0, 400, 0, viewport);
        content.Add(new LineGroup { Axis = Axis.Down });
        content.Add(new ContentFit { FitsHeight = true, KeepsCorner = true });
        for (var i = 0; i < rows; i++) Box("row", 0, 0, 400, 100, content).Add<Button>();
        content.LayoutNow();
        viewport.Parent!.SortingOrder = 100;
        return viewport.Parent.Add<ScrollView>();
    }

    /// <summary>
    /// Gives the gallery's name field focus, empty and with a Limit of 0, which leaves
    /// InputField.MostLetters as its bound.
    /// </summary>
    InputField Focused()
    {
        var field = gallery.Find<InputField>("Settings/Name");
        field.Limit = 0;
        field.Value = "";
        Device.Tap(field.Node);
        return field;
    }
}
