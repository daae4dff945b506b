/*
 * Checks at every update whether a living hero is nearer than Reach while the board is playing,
 * and then wins the level once. IsReach latches the win, the hero is told to arrive, and the
 * model's animation takes over: its frame event swaps the lid, and its completion ends the game.
 */
namespace Tavoro.Hotfix;

/// <summary>The chest. When the hero is near it opens, and the level is won.</summary>
public sealed class PullStickGoal : PullStickEntity
{
    /// <summary>Canvas units from centre to centre.</summary>
    const float Reach = 100;

    const int OpeningSound = UiSound.Coins;

    Animator? armatureComponent;
    string defaultAnim = "";

    public bool IsReach { get; private set; }

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        // Without a model no handler is bound, so CheckIsReach has to end the game itself.
        if ((armatureComponent = Node.GetInChildren<Animator>()) is not { } model) return;
        defaultAnim = model.MotionNames.First();
        model.FrameEvent += _ => Open();
        model.Completed += _ => OnOpened();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds) => CheckIsReach();

    protected override void OnPlaced()
    {
        // OnPlaced runs at every show, so the latch and the lid must be reset here.
        IsReach = false;
        armatureComponent?.Play(defaultAnim, times: 1, fadeInSeconds: 0);
        armatureComponent?.Freeze();
        ShowLid(isOpen: false);
    }

    void CheckIsReach()
    {
        if (IsReach || Board is not { PlayStep: PullStickStep.Playing, Hero: { State: not PullStickCharacterMotion.Dead } hero }) return;
        // At exactly 100 units the hero is still too far; at 99 he arrives.
        if (Vector2.Distance(hero.Node.AnchoredPosition, Node.AnchoredPosition) >= Reach) return;

        IsReach = true;
        hero.Arrive();
        if (armatureComponent is null) OnOpened();
        else armatureComponent.Play(defaultAnim, times: 1);
    }

    void Open()
    {
        ShowLid(isOpen: true);
        SoundExtension.PlaySound(OpeningSound);
    }

    void OnOpened() => Board.GameOver(true);

    void ShowLid(bool isOpen)
    {
        Node.TryFind("Model/Shut")?.Active = !isOpen;
        Node.TryFind("Model/Open")?.Active = isOpen;
        Node.TryFind("Burst")?.Active = isOpen;
    }
}
