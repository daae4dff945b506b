namespace Tavoro.Tests;

public class ControlTests : EngineTest
{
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
        button.Clicked += () => throw new InvalidOperationException("first listener");
        button.Clicked += () => clicks++;
        Device.Tap(button.Node);
        Watch.ExpectDefect("first listener");

        var cover = Box("cover", 0, 0, 1080, 1920);
        cover.TakesPointer = true;
        Device.Tap(button.Node);
        cover.Destroy();

        Device.Drag(button.Node.ScreenRect.Center, new(540, 100));
        button.Interactable = false;
        Device.Tap(button.Node);
        Assert.Equal(1, clicks);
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

        Device.Drag(from, from + new Vector2(0, 700));
        Assert.True(view.Offset.Y < 0);
        Device.Wait(1);
        AssertNear(Vector2.Zero, view.Offset);

        Input.Push(InputEvent.Move(from));
        Input.Push(InputEvent.Wheel(-50));
        Device.Wait(1);
        Assert.Equal(1, view.Progress.Y, 0.001f);
    }

    [Fact]
    public void A_strip_passes_a_drag_across_its_way_to_the_list_around_it()
    {
        var outer = gallery.Find<ScrollView>("Rewards/Scroll View");
        var strip = Box("strip", 0, 0, 300, 130, outer.Content.Find("Second"));
        var viewport = Box("viewport", 0, 0, 300, 130, strip);
        viewport.Clips = true;
        Box("content", 0, 0, 900, 130, viewport);
        var inner = strip.Add(new ScrollView { Horizontal = true, Vertical = false });

        Device.Drag(strip.ScreenRect.Center, strip.ScreenRect.Center - new Vector2(160, 8));
        Assert.True(inner.Offset.X > 100 && outer.Offset.Y == 0);
        Device.Drag(strip.ScreenRect.Center, strip.ScreenRect.Center - new Vector2(8, 160));
        Assert.True(inner.Offset.X < 170 && outer.Offset.Y > 100);
    }

    [Fact]
    public void Toggles_of_a_group_exclude_each_other()
    {
        var (first, second) = (gallery.Find<Toggle>("Settings/Music"), gallery.Find<Toggle>("Settings/Sound"));
        first.Group = second.Group = "one";
        var heard = new List<bool>();
        first.Changed += heard.Add;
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
        Assert.Equal(1, slider.Value);
    }

    [Fact]
    public void An_input_field_takes_Chinese_and_edits_whole_characters()
    {
        var (field, submitted) = (gallery.Find<InputField>("Settings/Name"), "");
        field.Limit = 4;
        field.Submitted += value => submitted = value;
        Device.Type("无焦点");
        Device.Tap(field.Node);
        Assert.True(Device.TakesText);

        Input.Push(InputEvent.Composing("jian"));
        Device.Press(Key.Backspace);
        Device.Type("剑𠮷\n心");
        Device.Press(Key.Left);
        Device.Press(Key.Backspace);
        Device.Clipboard = "<u>";
        Device.Press(Key.Paste);
        Device.Press(Key.Enter);
        Assert.Equal("剑<u心", submitted);
        Assert.False(Device.TakesText);
    }

    [Fact]
    public void Escape_leaves_a_field_before_it_reaches_the_game()
    {
        Device.Tap(gallery.Find("Settings/Name"));
        Device.Press(Key.Escape);
        Assert.False(Input.WentDown(Key.Escape));
        Device.Press(Key.Escape);
        Assert.True(Input.WentDown(Key.Escape));
    }

    [Fact]
    public void A_link_is_found_under_the_pointer()
    {
        var text = gallery.Find<Text>("Writing/Link");
        var left = text.Node.LocalRect.X;
        Assert.Null(text.LinkAt(text.Node.ToCanvas(new(left + 2.5f * 26, 0))));
        Assert.Equal("ruins", text.LinkAt(text.Node.ToCanvas(new(left + 6.5f * 26, 0))));
        Assert.Null(text.LinkAt(text.Node.ToCanvas(new(left + 9.5f * 26, 0))));
    }
}
