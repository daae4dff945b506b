/*
 * Shows two looping fires for as long as a UnitePower event asks, and plays a ring with a sound
 * when the worn parts change. The constructor starts the fires, and after that ShowFires only
 * shows or hides them. OnOpen copies the worn parts, and OnPartChange compares against that copy.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The fires over the party while unite power lasts, and the ring that rises when the hero's looks change.</summary>
sealed class HomeHeroEffects : HomeDisplay
{
    const int UnitePowerEffect = 34, ChangeSkinEffect = 61;
    const int ChangeSkinSound = 11014;

    readonly Node root;
    readonly Node[] fires;
    readonly int[] parts = new int[RoleAniPartData.PartCount];
    Job? skillTimer;

    public HomeHeroEffects(Node node)
    {
        root = node;
        fires = [node.Find("skill_4_1"), node.Find("skill_4_2")];
        foreach (var fire in fires) FxDao.Instance.Play(fire, UnitePowerEffect, autoRecycle: false)?.Effect.Loops = true;
    }

    public override void OnOpen(Subscriptions events)
    {
        events.On<float>(HeroEventType.UnitePower, OnUnitePower);
        events.On(EventId_HeroPartChange, OnPartChange);
        // The answer is dropped: this only sets the state to compare with, so opening plays no
        // ring.
        TakeParts();
    }

    public override void OnClose() => ShowFires(false);

    void OnUnitePower(float seconds)
    {
        ShowFires(true);
        // Without this the earlier timer would put out the new fires: 10 seconds asked for at 0
        // and again at 4 must end at 14, not at 10.
        skillTimer?.Cancel();
        skillTimer = Timers.After(root.Scope, seconds, () => ShowFires(false));
    }

    void ShowFires(bool isShown)
    {
        foreach (var fire in fires) fire.Active = isShown;
    }

    void OnPartChange()
    {
        if (!TakeParts()) return;

        FxDao.Instance.Play(root.Find("ChangeSkin"), ChangeSkinEffect);
        SoundExtension.PlaySound(ChangeSkinSound);
    }

    /// <summary>Remembers what the hero wears, and says whether any of it is new.</summary>
    bool TakeParts()
    {
        var isChanged = false;
        for (var index = 0; index < parts.Length; index++)
        {
            // Compared before it is overwritten, and without stopping at the first difference, so
            // that every part is copied.
            isChanged |= parts[index] != UserDao.Instance.Parts[index];
            parts[index] = UserDao.Instance.Parts[index];
        }

        return isChanged;
    }
}
