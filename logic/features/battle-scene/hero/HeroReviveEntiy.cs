namespace Tavoro.Hotfix;

/// <summary>Takes the hero's place for one play of the relive animation.</summary>
public sealed class HeroReviveEntiy : TargetableObject<HeroEntiyData>
{
    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        PlayAnimation("revive_1", must: true);
        AddEffect(BattleEffects.Relive, sorting: -1);
    }

    protected override void OnAnimationComplete(string name) => HideEntity();
}
