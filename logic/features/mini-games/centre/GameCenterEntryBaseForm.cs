namespace Tavoro.Hotfix;

/// <summary>One game of the centre: its menu page, and its play page from the server's consent until the result is left.</summary>
public abstract class GameCenterEntryBaseForm(Node root) : UIBaseForm
{
    readonly ScreenShake shake = new(root.Find("Content"));
    ActivityBase MenuForm = null!;

    /// <summary>The id of the game's activity.</summary>
    public abstract int GameId { get; }

    public abstract ArticleType TicketType { get; }

    /// <summary>The row of the help table behind the menu's help button.</summary>
    public abstract int HelpId { get; }

    /// <summary>The play page.</summary>
    public ActivityBase BattleForm { get; private set; } = null!;

    /// <summary>Only the play page: what is bought from the menu pops up there.</summary>
    public override bool IsRoundRunning => BattleForm.isOpen;

    protected abstract int BgmId { get; }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        MenuForm = new GameCenterEntryMenuBaseForm(Node.Find("Content/MenuNode"), this);
        BattleForm = CreateBattleForm(Node.Find("Content/BattleNode"));

        // The tap that leaves a result must not pay for the next round.
        MenuForm.Node.HearsEveryTap = false;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        SoundExtension.PlaySound(BgmId);
        shake.Stop();
        ToMenu();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        base.OnUpdate(elapseSeconds, realElapseSeconds);
        if (BattleForm.isOpen) BattleForm.Update();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        MenuForm.Show(false);
        BattleForm.Show(false);
        SceneMusic.Resume(isShutdown);
    }

    /// <summary>Keeps the player here until the start that he has paid for is answered.</summary>
    public void AwaitStart() => StayUntilAnswered(Constant.SocketKey.Command_PlayMiniGame);

    /// <summary>Swaps the menu for a new game.</summary>
    public void OnPlay()
    {
        MenuForm.CloseForm();
        BattleForm.OpenForm(null);
    }

    /// <summary>Swaps the game for the menu.</summary>
    public void ToMenu()
    {
        MenuForm.OpenForm(null);
        BattleForm.CloseForm();
    }

    /// <inheritdoc cref="ScreenShake.Start"/>
    public void DoShakeScreen(float duration, float cycle, float force) => shake.Start(duration, cycle, force);

    protected abstract ActivityBase CreateBattleForm(Node node);
}
