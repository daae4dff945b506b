namespace Tavoro.Hotfix;

/// <summary>The home screen around the battle. Its user data is the <see cref="ProcedureHotfixMain"/>.</summary>
public sealed class HomeForm : UIBaseForm
{
    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        ((ProcedureHotfixMain)userData!).StartGame(GameMode.Arcade);
    }
}
