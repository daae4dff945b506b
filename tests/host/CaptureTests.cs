/*
 * Checks in a real window that a capture cuts out the asked part of the canvas and saves it as a
 * picture in the profile folder.
 */
namespace Tavoro.Tests;

public sealed class CaptureTests
{
    [Fact]
    [Trait("kind", "slow")]
    public void A_capture_holds_that_part_of_the_canvas_however_the_window_frames_it()
    {
        using var profile = new TempFolder();
        using var window = new WindowDevice("capture", profile.Path, (800, 960));
        GameEntry.StartServices(GMConfigComponent.Load(profile.Path, "http://127.0.0.1:1/"));
        var (node, red) = (new Node("Red", Stage.Root), Color.Rgb(0xff0000));
        node.PlaceInCorner(new(100, 200, 40, 80));
        node.Add(new Image { Sprite = Art.White, Color = red });

        var picture = UIUtils.CaptureScreenShot(new Rect(100, 200, 80, 80), "part")!;

        // The 80 canvas units come out 40 pixels wide in this window. Red fills the left half,
        // pixels 0 to 19, so x = 10 is red and x = 30 is not.
        Assert.Equal((40, red), (picture.Width, picture[10, 20]));
        Assert.NotEqual(red, picture[30, 20]);
        Assert.True(File.Exists(profile["CacheImage/part.png"]));
        Assert.Throws<ArgumentException>(() => UIUtils.CaptureScreenShot(Canvas.Screen, "../part"));
    }
}
