/*
 * Draws a sealing from the state of its SealingFight, which it reads but never changes. Begin
 * sizes the zones for the rules and clears the lights, Follow moves zones and handle to their
 * present heights, and ShowStrike displays the latest grade and the progress towards the bonus.
 */
namespace Tavoro.Hotfix;

/// <summary>The picture of a <see cref="SealingFight"/>: zones, handle, the word for the last strike, and the way to the bonus.</summary>
sealed class SealingBar(Node node, Node heroGlow)
{
    const string Area = "Bg/Mask/Area/";
    const int BonusSound = 20048;

    readonly Node outer = node.Find(Area + "Attack"), inner = node.Find(Area + "PrefectAttack"), handle = node.Find(Area + "Handle");
    readonly Node words = node.Find("Bg/Score"), bonusGlow = node.Find("Fx2");
    readonly Image streak = node.Find<Image>("Bg/Streak");

    public void Begin(SealingRules rules, SealingFight fight)
    {
        outer.Height = rules.OuterHeight;
        inner.Height = rules.InnerHeight;
        End();
        Follow(fight);
    }

    public void Follow(SealingFight fight)
    {
        outer.AnchoredPosition = inner.AnchoredPosition = new(0, fight.Height);
        handle.AnchoredPosition = new(0, fight.Handle);
    }

    /// <summary>Answers a tap.</summary>
    public void Kick() => handle.Find("Gem").Pulse(0.35f, 0.15f);

    public void ShowStrike(SealingFight fight)
    {
        ShowGrade(fight.LastGrade);
        words.Pulse(0.25f, 0.2f);
        // The glow still holds the state from the strike before, so the sound plays only when the
        // bonus starts; this must stay ahead of the next line.
        if (fight.IsMultiple && !bonusGlow.Active) SoundExtension.PlaySound(BonusSound);
        bonusGlow.Active = fight.IsMultiple;
        heroGlow.Active = fight.IsMultiple;
        streak.Fill = fight.Streak;
    }

    /// <summary>Puts out all lights.</summary>
    public void End()
    {
        ShowGrade(null);
        bonusGlow.Active = false;
        heroGlow.Active = false;
        streak.Fill = 0;
    }

    void ShowGrade(StrikeGrade? shown)
    {
        // Null equals no grade and so puts all out. The children of words and the Fx nodes,
        // numbered from 1, must follow the enum's order.
        foreach (var (index, grade) in Enum.GetValues<StrikeGrade>().Index())
            words.Children[index].Active = handle.Find($"Fx{index + 1}").Active = grade == shown;
    }
}
