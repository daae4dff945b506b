namespace Tavoro.Hotfix;

/// <summary>The screen on which the player signs in and chooses a server.</summary>
public sealed class LoginForm : UIBaseForm;
