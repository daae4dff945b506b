namespace Tavoro.Hotfix;

/// <summary>The idle battle on the home screen.</summary>
public sealed class ArcadeGame : GameBase
{
    public override GameMode GameMode => GameMode.Arcade;
}
