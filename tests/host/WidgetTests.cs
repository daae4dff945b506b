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

        bind.PlayAnimation("attack_1");
        logic.Wait(0.2);
        bind.PlayAnimation("attack_1", must);
        logic.Wait(1);

        Assert.Equal(expected, string.Join(',', heard));
        Assert.True(bind.PlayAnimation("attack_1"));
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
        UIUtils.SetGray(picture.Node, true);

        UIUtils.SetGray(node, false);

        Assert.False(picture.Grey || picture.Node.Grey);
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
        Assert.Equal(("　　甲\n　　", 0), (label.Value, finished));

        typing.Recovery();
        logic.Wait(3);
        Assert.Equal(("　　甲\n　　乙", 1), (label.Value, finished));
    }
}
