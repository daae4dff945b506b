namespace Tavoro.Hotfix;

/// <summary>A pin: a wall that slides out along its upper end when it is tapped.</summary>
public sealed class PullStickStick : PullStickWall
{
    /// <summary>Canvas units a second.</summary>
    const float SlideSpeed = 1000;

    const float SecondsUntilGone = 1;
    const int PullSound = 14002;

    public bool IsPulled { get; private set; }

    Animator Ring => Node.Find<Animator>("Ring");

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        Node.Find<Button>("ClickArea").Clicked += Pull;
    }

    /// <summary>Starts the slide, once, and only while the level is being played.</summary>
    public void Pull()
    {
        if (IsPulled || Board.PlayStep != PullStickStep.Playing) return;
        IsPulled = true;
        Node.IgnoresPointer = true;
        SoundExtension.PlaySound(PullSound);
        Ring.Stop();
        Routines.Start(Node.Scope, Slide());
    }

    protected override void OnPlaced()
    {
        base.OnPlaced();
        IsPulled = false;
        Node.IgnoresPointer = false;
        Ring.Play("beckon");
    }

    IEnumerator<Wait> Slide()
    {
        for (var moved = Advance(); moved < data.Size.Y; moved += Advance()) yield return Wait.NextFrame;
        Board.SetCondition(Switch);
        CheckBindingQuest(PullStickQuestTrigger.Attack);
        Timers.After(Node.Scope, SecondsUntilGone, Despaewn, onStep: _ => Advance());
    }

    float Advance()
    {
        var way = SlideSpeed * Time.Delta;
        Node.AnchoredPosition += Board.World.UpOf(Node) * way;
        return way;
    }
}
