namespace Tavoro.Hotfix;

sealed partial class BoxingGameBattleForm
{
    const float SecondsUntilHint = 2;

    /// <summary>The tutorial stops the bag just inside the window.</summary>
    const float GuideAngle = SandBagSwing.greatAngle - 0.1f;

    /// <summary>Asks for a level's first blow when the player hesitates.</summary>
    IEnumerator<Wait> ControlHint()
    {
        ShowHint(false);
        var hint = Timers.After(Scope, SecondsUntilHint, () => ShowHint(true));
        while (Swing.baseSpeed == 0) yield return Wait.NextFrame;
        hint.Cancel();
        ShowHint(false);
    }

    /// <summary>Holds the bag where it can be hit when it first comes back, until the player does so.</summary>
    IEnumerator<Wait> Guide()
    {
        while (!Swing.canHit || Swing.baseSpeed == 0) yield return Wait.NextFrame;
        while (Swing.angle > SandBagSwing.greatAngle) yield return Wait.NextFrame;

        Swing.angle = GuideAngle;
        Swing.canHit = true;
        ring.Follow(Swing);
        ShowGuide(true);
        while (Swing.canHit) yield return Wait.NextFrame;
        ShowGuide(false);
        mainForm.NeedGuide = false;
    }

    void ShowHint(bool isShown)
    {
        Node.SetActive("ControlHintNode", isShown);
        ShowFinger(isShown);
    }

    void ShowGuide(bool isShown)
    {
        Pause = isShown;
        Node.SetActive("GuideNode", isShown);
        ring.Spotlight(isShown ? Node.Find("GuideNode") : null);
        ShowFinger(isShown);
    }

    void ShowFinger(bool isShown)
    {
        var finger = Node.Find("EffectNode/eff_xinshou_shou");
        finger.Active = isShown;
        if (isShown) finger.Find("Hand").GetOrAdd<Animator>().Play("hint_point");
    }
}
