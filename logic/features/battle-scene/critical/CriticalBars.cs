namespace Tavoro.Hotfix;

/// <summary>The two bars of the critical mode, one after the other in the same place, and the seconds above them.</summary>
sealed class CriticalBars(Node root)
{
    const float PunchSeconds = 0.1f;

    static readonly Vector2 Punch = new(0, 10);

    readonly Slider slPower1 = root.Find<Slider>("Power1"), slPower2 = root.Find<Slider>("Power2");
    readonly Image fire1 = root.Find<Image>("Power1/Fill Area/eff_crit_cao_fire/fire");
    readonly Image fire2 = root.Find<Image>("Power2/Fill Area/eff_crit_cao_fire01/glowa/fire");
    readonly Text txtHit = root.Find<Text>("Power1/Fill Area/Hit"), txtTime = root.Find<Text>("TimeBg/Time");
    readonly Text goal = root.Find<Text>("Power1/Fill Area/Goal");
    readonly Animator animPower = root.Add<Animator>();

    /// <summary>Brings in the bar of the clicks.</summary>
    public void ShowFirst() => Play("Power1Show", slPower1);

    /// <summary>Lets it burst into light, or fall.</summary>
    public void HideFirst(bool isSuccess) => Play(isSuccess ? "Power1Hide1" : "Power1Hide2", slPower1);

    /// <summary>Brings in the bar of the critical time, full.</summary>
    public void ShowSecond()
    {
        ShowLeft(1);
        Play("Power2Show", slPower2);
    }

    public void HideSecond() => Play("Power2Hide", slPower2);

    public void ShowClicks(int count, int needed)
    {
        Fill(slPower1, fire1, (float)count / needed);
        txtHit.Value = $"{count}";
        goal.Value = $"/{needed}";
    }

    public void PunchCount() => txtHit.Node.Punch(Punch, PunchSeconds);

    /// <summary>Shows the part of the critical time that is left.</summary>
    public void ShowLeft(float part) => Fill(slPower2, fire2, part);

    public void ShowTime(float seconds) => txtTime.Value = $"{(int)MathF.Ceiling(Math.Max(seconds, 0))}S";

    static void Fill(Slider bar, Image fire, float part)
    {
        bar.Value = part;
        fire.Dissolve = 1 - bar.Value;
    }

    void Play(string motion, Slider bar)
    {
        slPower1.Node.Active = bar == slPower1;
        slPower2.Node.Active = bar == slPower2;
        animPower.Play(motion, fadeInSeconds: 0);
    }
}
