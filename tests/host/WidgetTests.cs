/*
 * Exercises widgets and their helpers on a real node tree, with one 200-unit node below Stage.Root
 * that each test dresses with the components it needs. The tests act through the components or the
 * simulated device, let time pass with Wait, and then read what was heard or shown. xunit builds a
 * new instance for each case, so nothing carries over. StagedLogic stands before the node, since
 * field initialisers run in textual order and the node hangs itself below Stage.Root.
 */
namespace Tavoro.Tests;

public sealed class WidgetTests : IDisposable
{
    readonly StagedLogic logic = new();
    readonly Node node = new("Widget", Stage.Root) { Size = new(200) };

    public void Dispose() => logic.Dispose();

    [Theory]
    [InlineData(false, "start attack_1,frameEvent attack,complete attack_1")]
    [InlineData(true, "start attack_1,frameEvent attack,start attack_1,frameEvent attack,complete attack_1")]
    public void A_running_animation_starts_anew_only_if_it_must_and_reports_without_a_figure(bool must, string expected)
    {
        var bind = node.Add<SkeletonAnimationBind>();
        List<string> heard = [];
        foreach (var type in new[] { EventObject.START, EventObject.FRAME_EVENT, EventObject.COMPLETE })
            bind.AddDBEventListener(type, (eventType, name) => heard.Add($"{eventType} {name}"));

        // No figure has been given to the component, so the events have to come from the clip's
        // timing alone.
        bind.PlayAnimation("attack_1");
        logic.Wait(0.2);
        // At 0.2 seconds the frame event has passed but not the end. Without the force this call
        // leaves the run alone; with it the run begins anew, so the first run's complete is never
        // heard.
        bind.PlayAnimation("attack_1", must);
        logic.Wait(1);

        Assert.Equal(expected, string.Join(',', heard));
        Assert.True(bind.PlayAnimation("attack_1"));
    }

    [Fact]
    public void A_listener_hears_a_drop_and_while_selected_the_keys()
    {
        List<string> heard = [];
        var listener = EventTriggerListener.GetListener(node);
        listener.onDrop += _ => heard.Add("drop");
        listener.onSubmit += _ => heard.Add("submit");
        listener.onDeselect += _ => heard.Add("deselect");
        // Both nodes are 200 units large and 400 apart, so the drag begins well outside the
        // listener's node.
        var other = new Node("Other", Stage.Root) { Size = new(200), AnchoredPosition = new(0, 400) };
        // The handler does nothing; the drag merely needs a source that takes it.
        other.Add<PointerArea>().Dragged += _ => { };

        logic.Device.Tap(node);
        logic.Device.Press(Key.Enter);
        // Pressing on the other node takes the selection away before the drop arrives. The second
        // Enter therefore adds no submit.
        logic.Device.Drag(other.ScreenRect.Center, node.ScreenRect.Center);
        logic.Device.Press(Key.Enter);

        Assert.Equal(["submit", "deselect", "drop"], heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shaped_button_takes_taps_only_on_its_shape(bool byAlpha)
    {
        node.TakesPointer = true;
        node.Add<Image>().Sprite = new Picture(8, 8, (x, y) => x + y < 8 ? Color.White : Color.Clear).ToSprite("upper left half");
        if (byAlpha) node.Add<UIAlphaButton>();
        else node.Add<UIPolygonButton>().Polygon = [new(-100, 100), new(100, 100), new(-100, -100)];

        // Screen y grows downwards, polygon y upwards. At one pixel per unit, minus 50 falls on
        // picture pixel (2, 2), whose sum 4 is below 8 and so opaque; plus 50 falls on (6, 6),
        // whose sum 12 is clear.
        Assert.Same(node, Input.NodeAt(node.ScreenRect.Center - new Vector2(50)));
        Assert.Null(Input.NodeAt(node.ScreenRect.Center + new Vector2(50)));
    }

    [Fact]
    public void A_bound_value_shows_each_change_until_it_is_unbound()
    {
        var (value, label, heard) = (new BindFloat(0.5f), node.Add<Text>(), new List<float>());
        value.Bind(new Action<float>(heard.Add));
        label.BindValue(value);

        value.Value = 0.5f;
        value.Value = 1 / 3f;
        label.UnbindValue(value);
        value.Value = 1;

        // Four values are heard for three assignments: the first 0.5 arrives while binding, and
        // assigning the equal 0.5 is reported as well.
        Assert.Equal([0.5f, 0.5f, 1 / 3f, 1], heard);
        // The label was unbound before the 1. This float would print as 0.33333334 by default, so
        // the label rounds to seven digits.
        Assert.Equal("0.3333333", label.Value);
    }

    [Fact]
    public void A_listener_hears_taps_and_leaves_its_node_as_it_found_it()
    {
        List<Node> tapped = [];
        EventTriggerListener.GetListener(node).onClick += tapped.Add;
        logic.Device.Tap(node);
        logic.Wait(0.1);
        EventTriggerListener.RemoveListener(node);

        Assert.Equal([node], tapped);
        Assert.False(node.TakesPointer);
    }

    [Fact]
    public void Colour_comes_back_to_all_below_a_node_however_it_was_taken()
    {
        var picture = new Node("", node).Add<Image>();
        UIUtils.SetGray(picture, true);
        // Grey is set at two levels, on the component and on its node, and one call further up has
        // to clear both.
        UIUtils.SetGray(picture.Node, true);

        UIUtils.SetGray(node, false);

        Assert.False(picture.Grey || picture.Node.Grey);
    }

    [Fact]
    public void A_label_takes_the_colours_of_its_button_also_on_a_copy()
    {
        node.Add<Button>();
        var label = new Node("Text", node).Add<Text>();
        label.Node.Add(new TextExt { NormalColor = Color.Black });
        label.Node.Add<OutlineExt>().DisabledColor = Color.Clear;
        var copy = node.Clone(Stage.Root);

        copy.Find<Button>("").Interactable = false;

        // Black and clear were set above; white and grey are defaults. Disabling the copy's button
        // must leave the first label in its normal colours.
        Assert.Equal((Color.Black, Color.White), (label.Color, label.OutlineColor));
        Assert.Equal((Color.Rgb(0x808080), Color.Clear), (copy.Find<Text>("Text").Color, copy.Find<Text>("Text").OutlineColor));
    }

    [Fact]
    public void A_number_and_a_slider_run_evenly_and_end_exactly()
    {
        var (label, slider) = (node.Add<Text>(), node.Add<Slider>());
        // The target exceeds an int and the precision of a float, so a run calculated in either
        // would miss the last digits.
        label.JumpNumber(100, 123_456_789_123, 1);
        slider.SmoothValue(0.8f, 1);
        logic.Wait(0.5);
        // Half of the second gives half of 0.8; the tolerance allows for the length of a step.
        Assert.Equal(0.4, slider.Value, 0.03);
        logic.Wait(0.6);
        Assert.Equal(("123456789123", 0.8f), (label.Value, slider.Value));
    }

    [Fact]
    public void A_web_picture_that_fails_gives_way_to_the_default_unless_the_image_has_been_given_another()
    {
        var (failed, reused, failures) = (node.Add<Image>(), new Node("", node).Add<Image>(), 0);
        foreach (var image in new[] { failed, reused })
            UIUtils.GetNetImage("file:///head.png", image, "Piece/well", onFail: () => failures++);
        // The image gets its new picture while the request is still under way. Its failure then
        // neither sets the default nor calls onFail, hence one failure for two requests.
        UIUtils.ReplaceImageInAtlas(reused, "Piece/dot");
        logic.Wait(0.1);

        Assert.Equal(("Piece/well", true, "Piece/dot", 1), (failed.Sprite?.Name, failed.Enabled, reused.Sprite?.Name, failures));
    }

    [Fact]
    public void Typing_hurries_over_blanks_and_can_be_held()
    {
        var (label, typing, finished) = (node.Add<Text>(), node.Add(new TrendsText { TextIndent = 2 }), 0);
        typing.Finished += () => finished++;
        typing.Play("甲\n乙");
        logic.Wait(1.1);
        typing.Pause();
        logic.Wait(5);
        // The indent of the second line is already there although its first character isn't, since
        // blanks cost no typing time. The five held seconds add nothing.
        Assert.Equal(("　　甲\n　　", 0), (label.Value, finished));

        typing.Recovery();
        logic.Wait(3);
        Assert.Equal(("　　甲\n　　乙", 1), (label.Value, finished));
    }
}
