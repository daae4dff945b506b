namespace Tavoro.Hotfix;

/// <summary>Makes the last seconds of a fight felt: the clock beats, it ticks, and the edges of the screen flush red.</summary>
sealed class FightClock(Node face, Node alarm)
{
    const int UrgentSeconds = 5;

    int shownSeconds;

    /// <summary>The seconds that are left after this step. Steps add up to a little more or less than their seconds.</summary>
    public static float AfterStep(float seconds) => MathF.Max(0, MathF.Round(seconds - Time.Delta, 3));

    /// <summary>What a clock reads: 1 all through the last second.</summary>
    public static int WholeSeconds(float seconds) => (int)MathF.Ceiling(seconds);

    public void Reset()
    {
        shownSeconds = 0;
        alarm.Alpha = 0;
        face.Swell = 1;
    }

    /// <summary>Follows the time that is left.</summary>
    public void Show(float seconds)
    {
        if (WholeSeconds(seconds) == shownSeconds) return;

        shownSeconds = WholeSeconds(seconds);
        if (shownSeconds is < 1 or > UrgentSeconds) return;

        face.Pulse(0.25f, 0.45f);
        alarm.Alpha = 1;
        alarm.FadeTo(0, 0.9f);
        SoundExtension.PlaySound(BattleSound.ClockTick);
    }
}
