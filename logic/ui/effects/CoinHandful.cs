namespace Tavoro.Hotfix;

/// <summary>
/// Moves a drop of gold, which is seen as a few coins: they burst apart, bounce, lie and glint, and stream off one after another.
/// The first coin is the drop itself. Points are canvas points.
/// </summary>
sealed class CoinHandful : Component
{
    public const float FlightSeconds = 1.5f;

    const int DropsPerCoinLess = 2;
    const float PlainScale = 0.8f;
    const float JumpSeconds = 0.5f;
    const float BounceSeconds = 0.5f, BounceHeight = 62;

    /// <summary>Each further coin leaves so much earlier, and so arrives earlier.</summary>
    const float HeadStart = 0.11f;

    const float FramesPerSecond = 16, SecondsBetweenTurns = 1.9f, TurnSeconds = 0.5f;

    static readonly Vector2 Scatter = new(80, 20);

    /// <summary>From where a coin lay to the point that bends its way: it rises and swings out before it homes in.</summary>
    static readonly Vector2 Swerve = new(130, 260);

    static readonly string[] TurningPictures = ["Piece/coin_1", "Piece/coin_2", "Piece/coin_3", "Piece/coin_2"];

    Coin[] coins = [];
    Sprite?[] frames = [];
    Node glow = null!, pile = null!;
    Vector2 origin, counter;
    double jumpedAt;
    double? takenAt;

    /// <summary>The jump is over, so that the drop can be tapped.</summary>
    public bool HasLanded => Time.Now - jumpedAt >= JumpSeconds;

    /// <summary>How high the coins jump.</summary>
    public float JumpHeight { get; init; } = 400;

    /// <summary>The sorting order of the coins while they lie, if it is not that of the drop.</summary>
    public int? LyingOrder { get; set; }

    /// <summary>The field was so full that the drop is one small coin, without any light.</summary>
    public bool IsPlain { get; private set; }

    /// <summary>Throws the coins from where the node is: the fewer, the more drops are on the field already.</summary>
    public void Jump(Vector2 landing, int otherDrops)
    {
        var seen = Math.Max(1, coins.Length - otherDrops / DropsPerCoinLess);
        for (var i = 0; i < coins.Length; i++) coins[i].Picture.Node.Active = i < seen;
        IsPlain = seen == 1;
        coins[0].Picture.Node.Scale = new(IsPlain ? PlainScale : 1);
        origin = Node.Position;
        jumpedAt = Time.Now;
        takenAt = null;
        glow.Active = !IsPlain;
        var inwards = new Vector2(-landing.X / 7, 0);
        foreach (var coin in coins)
        {
            coin.Landing = landing + inwards + Chance.Within(Scatter);
            coin.Lift = 0.8f + Chance.Within(0.35f);
        }

        coins[0].Landing = landing;
        coins[0].Lift = 1;
        Update();
    }

    /// <summary>Sends the coins from wherever they are.</summary>
    public void Fly(Vector2 target)
    {
        foreach (var coin in coins) coin.Start = coin.Picture.Node.Position;
        counter = target;
        takenAt = Time.Now;
        glow.Active = false;
    }

    protected override void OnAttach()
    {
        glow = Node.Find("Glow");
        pile = Node.Find("Coins");
        coins = [.. pile.GetAllInChildren<Image>().Reverse().Select(picture => new Coin(picture))];
        frames = Array.ConvertAll(TurningPictures, Sprites.Find);
    }

    protected override void Update()
    {
        var age = (float)(Time.Now - jumpedAt);
        glow.SortingOrder = pile.SortingOrder = HasLanded && takenAt is null ? LyingOrder : null;
        for (var i = 0; i < coins.Length; i++)
        {
            var coin = coins[i];
            var flown = (float)(Time.Now - takenAt ?? 0) / (FlightSeconds - i * HeadStart);
            var point = takenAt is null ? OnJump(coin, age) : OnFlight(coin, flown);
            if (i == 0) Node.Position = point;
            else coin.Picture.Node.LocalPosition = point - Node.LocalPosition;

            var ownAge = age + i * coin.Lift / 3;
            var turns = takenAt != null || age < JumpSeconds + BounceSeconds || ownAge % SecondsBetweenTurns < TurnSeconds;
            coin.Picture.Sprite = frames[turns ? (int)(ownAge * FramesPerSecond) % frames.Length : 0];
            coin.Picture.Alpha = flown < 1 ? 1 : 0;
        }
    }

    Vector2 OnJump(Coin coin, float age)
    {
        var part = age / JumpSeconds;
        if (part < 1) return Vector2.Lerp(origin, coin.Landing, part) + new Vector2(0, JumpHeight * coin.Lift * 4 * part * (1 - part));

        // Two hops, the second lower and shorter.
        var hops = Math.Min((age - JumpSeconds) / (BounceSeconds * coin.Lift), 1);
        return coin.Landing + new Vector2(0, 2 * BounceHeight * (1 - hops) * Math.Abs(MathF.Sin(MathF.Tau * hops * MathF.Sqrt(hops))));
    }

    Vector2 OnFlight(Coin coin, float flown)
    {
        // Quick off the ground, a moment's hang, and faster and faster into the counter.
        var part = 0.25f * Ease.OutQuart.At(flown) + 0.75f * Ease.InCubic.At(flown);
        var bend = coin.Start + Swerve * coin.Lift;
        bend.Y = Math.Min(bend.Y, counter.Y);    // beyond the counter the screen ends
        return Vector2.Lerp(Vector2.Lerp(coin.Start, bend, part), Vector2.Lerp(bend, counter, part), part);
    }

    sealed class Coin(Image picture)
    {
        public Image Picture => picture;

        public Vector2 Landing { get; set; }

        /// <summary>Where its flight began.</summary>
        public Vector2 Start { get; set; }

        /// <summary>How lively it is beside the first coin, whose factor is 1.</summary>
        public float Lift { get; set; }
    }
}
