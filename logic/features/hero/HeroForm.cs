namespace Tavoro.Hotfix;

/// <summary>The hero's panel over the battle.</summary>
public sealed class HeroForm : UIBaseForm;
