namespace Tavoro;

/// <summary>Shows a film on the image of its node, frame by frame and on real time. The last frame stays.</summary>
public sealed class UIVideoImage : Component
{
    Film? movie;
    float seconds;

    public event Action? videoPlayerFinished;

    /// <summary>Starts a film from its beginning.</summary>
    public void Play(Film film)
    {
        movie = film;
        seconds = 0;
        Show(film);
    }

    protected override void Update()
    {
        if (movie is not { } film) return;

        seconds += Time.RealDelta;
        Show(film);
        if (seconds < film.Duration) return;

        movie = null;
        Guard.Call(videoPlayerFinished);
    }

    void Show(Film film)
    {
        var image = Node.Find<Image>("");
        image.Sprite = film.At(seconds);
        image.Additive = film.Additive;
    }
}
