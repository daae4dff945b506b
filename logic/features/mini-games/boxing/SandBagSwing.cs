namespace Tavoro.Hotfix;

/// <summary>The pendulum of one level of the boxing game, and what a blow is worth where it is. Degrees, and degrees a second.</summary>
sealed class SandBagSwing
{
    /// <summary>What <see cref="CheckHit"/> says; a perfect hit is graded from 2 to 7.</summary>
    public const int HitsBoxer = -1, OutOfReach = 0, Good = 1;

    /// <summary>The window for a blow, seen from the boxer: the bag comes in at the second and hits him below the first.</summary>
    public const float faileAngle = -15, greatAngle = 5;

    /// <summary>Below this, a tap outside the window spends the swing.</summary>
    public const float earlyAngle = 45;

    const float perfectAngle = 8, WindowMiddle = (greatAngle + faileAngle) / 2;
    const int PerfectGrades = 6, FastestLevel = 5;

    /// <summary>The gentlest swing reaches this far.</summary>
    const float minAngle = 60;

    /// <summary>The fastest swing of the fastest level crosses the window in so many seconds.</summary>
    const float hitTime = 0.05f;

    const float OverTheTopChance = 0.2f, LeastDraw = 0.1f;
    /// <summary>The part of its speed that the fastest swing still has at the top.</summary>
    const double KeptAtTop = 0.2;

    const double DegreesPerRadian = 180 / Math.PI;

    readonly int level;

    /// <summary>For a pendulum of length 1.</summary>
    readonly double gravity;

    public SandBagSwing(int level)
    {
        this.level = level;
        levelMaxSpeed = (greatAngle - faileAngle) / hitTime / (2.5f - 0.3f * Math.Min(FastestLevel, level));
        gravity = GetMaxGravity(levelMaxSpeed, KeptAtTop);
        stableSpeed = (float)ToAngleSpeed(2 * Math.Sqrt(gravity));
        levelMinSpeed = -CalculaExterSpeed(minAngle, 0);
    }

    /// <summary>Speeds at the bottom: over the top with force, just up to it, and of the gentlest swing.</summary>
    public float levelMaxSpeed { get; }

    /// <inheritdoc cref="levelMaxSpeed"/>
    public float stableSpeed { get; }

    /// <inheritdoc cref="levelMaxSpeed"/>
    public float levelMinSpeed { get; }

    /// <summary>From hanging straight down, counter-clockwise.</summary>
    public float angle { get; set; }

    /// <summary>The speed that it has at the bottom of this swing, with its sign; 0 until the first blow.</summary>
    public float baseSpeed { get; private set; }

    /// <summary>This swing may still be hit.</summary>
    public bool canHit { get; set; } = true;

    public bool boxerRight { get; private set; }

    /// <summary>1 where away from the boxer is to the right, else -1.</summary>
    public int Away => boxerRight ? -1 : 1;

    /// <summary>The angle as the boxer sees it: it falls as the bag comes nearer.</summary>
    public float RelativeAngle { get => angle * Away; set => angle = value * Away; }

    bool firstHit => baseSpeed == 0;

    /// <summary>Swings on. At its highest point the bag turns, or it goes over the top and the boxer changes sides.</summary>
    public void CheckNextAngle(float seconds)
    {
        var before = SpeedAt(angle);
        var after = SpeedAt(angle + before * seconds);
        angle += (before + after) / 2 * seconds;
        if (before * after < 0)
        {
            canHit = true;
            baseSpeed = -baseSpeed;
        }
        else if (Math.Abs(angle) > 180)
        {
            canHit = true;
            boxerRight = !boxerRight;
            angle = MathF.IEEERemainder(angle, 360);
        }
    }

    /// <summary>What a blow would be just now.</summary>
    public int CheckHit()
    {
        if (RelativeAngle < faileAngle) return HitsBoxer;
        if (RelativeAngle >= greatAngle) return OutOfReach;
        var nearness = Math.Max(0, 1 - 2 * Math.Abs(RelativeAngle - WindowMiddle) / perfectAngle);
        return firstHit ? Good : Good + (int)MathF.Ceiling(nearness * PerfectGrades);
    }

    /// <summary>Sends the bag away with a strength of its own, from the window's middle at the nearest.</summary>
    public void Hit()
    {
        var overTheTop = !firstHit && Chance.Between(0, 1) < OverTheTopChance;
        baseSpeed = Away * (overTheTop
            ? float.Lerp(stableSpeed, levelMaxSpeed, Chance.Between(Math.Max(0, (2 - level) * 0.3f) + LeastDraw, 1))
            : float.Lerp(stableSpeed, levelMinSpeed, Chance.Between(LeastDraw, 1)));
        canHit = false;
        RelativeAngle = Math.Max(RelativeAngle, WindowMiddle);
    }

    static double ToLineSpeed(double angleSpeed) => angleSpeed / DegreesPerRadian;

    static double ToAngleSpeed(double lineSpeed) => lineSpeed * DegreesPerRadian;

    /// <summary>The gravity under which a swing keeps a part of its speed at the top.</summary>
    static double GetMaxGravity(double atBottom, double keep) => Math.Pow(ToLineSpeed(atBottom) / 2, 2) * (1 - keep * keep);

    float SpeedAt(float degrees) => CalculaExterSpeed(degrees, baseSpeed) * (baseSpeed < 0 ? -1 : 1);

    /// <summary>The speed at an angle; negative where the bag can't get to.</summary>
    float CalculaExterSpeed(float degrees, double atBottom)
    {
        var square = atBottom * atBottom - 2 * gravity * (1 - Math.Cos(degrees / DegreesPerRadian)) * DegreesPerRadian * DegreesPerRadian;
        return (float)Math.CopySign(Math.Sqrt(Math.Abs(square)), square);
    }
}
