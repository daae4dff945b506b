namespace Tavoro.Hotfix;

/// <summary>The body of the hero's black double. It does not strike yet: no skill calls it up.</summary>
public sealed class HeroShadowBodyEntiy : HeroPiece
{
    protected override void OnWorn() { }

    protected override void OnAnimationStart(string name) => Lead(name);
}
