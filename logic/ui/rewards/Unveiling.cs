namespace Tavoro.Hotfix;

/// <summary>
/// The moment of a precious find, on the template of that name: it trembles in the dark or in its egg, bursts into light, and says its
/// name. Its form ends it at any tap.
/// </summary>
public sealed class Unveiling
{
    const int Burst = 211;
    const float ShortestSuspense = 0.4f, SuspenseOfQuality = 0.13f, SeenSeconds = 1.6f;
    const float ShadeSeconds = 0.15f, FlashSeconds = 0.35f, PopSeconds = 0.4f, CapSeconds = 0.5f;

    /// <summary>In the dark it is smaller; it trembles by so many degrees at last, and so many times.</summary>
    const float DarkSize = 0.72f, TrembleDegrees = 7, Trembles = 7;

    /// <summary>What is wide reaches so far beyond its place; what ends at a cut also down, behind the plate with its name.</summary>
    const float Aside = 70, Down = 120;

    static readonly Vector2 CapFlight = new(260, 520);
    static readonly Color Silhouette = Color.Rgb(0x140c2c);
    static readonly string[] Eggs = ["blue", "blue", "blue", "violet", "gold", "gold"];

    readonly Node node, thing, egg, cap, light, rays, title;
    readonly Image picture, cracks, flash;
    readonly Image[] lights;
    Action? ended;

    public Unveiling(Node node)
    {
        this.node = node;
        thing = node.Find("Thing");
        picture = thing.Find<Image>("Picture");
        egg = thing.Find("Egg");
        cap = egg.Find("Cap");
        cracks = egg.Find<Image>("Cracks");
        light = node.Find("Light");
        rays = light.Find("Rays");
        title = node.Find("Title");
        flash = node.Find<Image>("Flash");
        lights = [light.Find<Image>("Glow"), .. rays.GetAllInChildren<Image>()];
        rays.Add(new LightRotate { Speed = 0.4f });
        node.Active = false;
    }

    public bool IsRunning => ended != null;

    /// <summary>The suspense is over, so that the player has seen what it is.</summary>
    public bool IsRevealed { get; private set; }

    /// <param name="stays">It waits for a tap once it is revealed.</param>
    /// <param name="ended">Called once, when it has gone; not if its form closes first.</param>
    public void Start(PreciousFind find, bool stays, Action ended)
    {
        node.Active = false;
        node.Active = true;
        this.ended = ended;
        IsRevealed = false;
        Dress(find);
        Routines.Start(node.Scope, Steps(find, stays));
    }

    /// <summary>Ends it wherever it is.</summary>
    public void End()
    {
        var then = ended;
        Drop();
        then?.Invoke();
    }

    /// <summary>Takes it away, as its form opens anew or closes.</summary>
    public void Drop()
    {
        ended = null;
        node.Active = false;
    }

    void Dress(PreciousFind find)
    {
        picture.Load(find.Picture);
        var isCut = picture.Sprite?.Stance is { IsWhole: false };
        picture.Node.Stretch(new(-Aside, 0, -Aside, isCut ? -Down : 0));
        title.SetActive("Floor", !isCut);
        picture.Color = Silhouette;
        picture.Node.Active = !find.IsHatched;
        egg.Active = find.IsHatched;
        var colour = Eggs[find.Quality];
        egg.SetImage("Shell", $"Piece/egg_{colour}_shell");
        egg.SetImage("Cap", $"Piece/egg_{colour}_cap");
        egg.Alpha = 1;
        cap.Nudge = Vector2.Zero;
        cap.Rotation = 0;
        foreach (var part in lights) part.Color = QualityLook.LightOf(find.Quality);
        title.SetQualityName("Text", find.Name, find.Quality);
        title.SetQualityPlate("Quality", find.Quality);
        title.Active = false;
        flash.Alpha = 0;
        node.Alpha = 0;
    }

    IEnumerator<Wait> Steps(PreciousFind find, bool stays)
    {
        node.FadeTo(1, ShadeSeconds);
        SoundExtension.PlayUISound(find.IsHatched ? UiSound.Reveal : UiSound.Shine);
        yield return Wait.For(Tween.Start(node.Scope, ShortestSuspense + SuspenseOfQuality * find.Quality, Tremble).Eased(Ease.Linear));

        Reveal(find);
        yield return Wait.Seconds(SeenSeconds);

        // It fades as slowly as a form takes its first taps, so that one that was meant to end it reaches nothing below.
        if (stays) yield break;
        yield return Wait.For(node.FadeTo(0, TapGuard.Usual));
        End();
    }

    void Tremble(float part)
    {
        thing.Rotation = TrembleDegrees * part * MathF.Sin(part * part * Trembles * MathF.Tau);
        thing.Swell = float.Lerp(DarkSize, 0.9f, part);
        light.Alpha = 0.12f + 0.5f * part * part;
        rays.Swell = float.Lerp(0.3f, 0.7f, part);
        cracks.Fill = part * 1.2f;
    }

    void Reveal(PreciousFind find)
    {
        IsRevealed = true;
        thing.Rotation = 0;
        picture.Node.Active = true;
        picture.Color = Color.White;
        light.Alpha = 1;
        cracks.Fill = 0;
        Tween.Start(node.Scope, FlashSeconds, part =>
        {
            flash.Alpha = 1 - part;
            picture.Flash = 1 - part;
            rays.Swell = float.Lerp(0.7f, 1, part);
        });
        Tween.Start(thing.Scope, PopSeconds, part => thing.Swell = float.Lerp(0.5f, 1, part)).Eased(Ease.OutBack);
        if (find.IsHatched) BreakEgg();

        title.Active = true;
        title.Alpha = 0;
        title.FadeTo(1, 0.1f);
        title.Pulse(0.3f, PopSeconds);
        FxDao.Instance.Play(thing, Burst);
        SoundExtension.PlaySound(UiSound.Fanfare);
    }

    // The cap flies off, and the shell falls away from what stands in it.
    void BreakEgg() => Tween.Start(egg.Scope, CapSeconds, part =>
    {
        cap.Nudge = CapFlight * part + new Vector2(0, -700 * part * part);
        cap.Rotation = -200 * part;
        egg.Alpha = 1 - part * part;
    }).Then(() => egg.Active = false);
}
