namespace Tavoro.Hotfix;

/// <summary>Brings the login screen to life. Each motion starts from the loading screen's still picture, so the change is unseen.</summary>
static class TitleMotion
{
    const float DawnSeconds = 1.5f;
    const float ShineEvery = 5, ShineSeconds = 1.3f, FirstShineAfter = 0.6f;

    /// <summary>What the still picture lacks.</summary>
    static readonly string[] Lights = ["BgNode/Sunlight", "Embers", "ContentNode/LogoImage/Sparkle"];

    /// <summary>What swells and sinks again: by how much, and in how many seconds each way.</summary>
    static readonly (string Path, float By, float Seconds)[] Breaths =
    [
        ("BgNode/Sky", 0.05f, 16),
        ("BgNode/Hero", 0.012f, 2.4f),
        ("ContentNode/EntryNode/BtnStart", 0.02f, 0.9f),
        ("ContentNode/EntryNode/Glow", 0.12f, 0.9f),
    ];

    /// <summary>Plays until the form closes.</summary>
    public static void Play(Node form)
    {
        foreach (var (path, by, seconds) in Breaths)
        {
            var node = form.Find(path);
            node.Swell = 1;
            Tween.Start(form.Scope, seconds, part => node.Swell = 1 + by * part).Eased(Ease.InOutSine).Looped(toAndFro: true);
        }

        foreach (var light in Lights.Select(form.Find))
        {
            light.Alpha = 0;
            Tween.Start(form.Scope, DawnSeconds, part => light.Alpha = part);
        }

        var shine = form.Find("ContentNode/LogoImage/Shine");
        Sweep(shine, 0);
        Tween.Start(form.Scope, ShineEvery, part => Sweep(shine, part * ShineEvery / ShineSeconds)).Delayed(FirstShineAfter).Looped();
    }

    /// <summary>Each band is a window onto a white copy of the letters: the windows move, and the copies stay over the title.</summary>
    static void Sweep(Node shine, float part)
    {
        shine.Active = part is > 0 and < 1;
        var x = float.Lerp(-0.6f, 0.6f, part) * shine.Width;
        for (var i = 0; i < shine.Children.Count; i++)
        {
            var band = shine.Children[i];
            band.Nudge = new(x, 0);
            band.Children[0].Nudge = new(-x, 0);
        }
    }
}
