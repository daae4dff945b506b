/*
 * Colours a part other than the body at each show and repeats the animations announced for the
 * same figure. A weapon that is a plain picture is rebuilt once, at init, as a FlyingBlade, which
 * then gets the colours and animations as well.
 */
namespace Tavoro.Hotfix;

/// <summary>The hero's weapon, head, aura, hand or pendant. It repeats the animations of the body.</summary>
public sealed class HeroPartEntiy : HeroPiece
{
    FlyingBlade? blade;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        if (userData is not HeroEntiyData { Part: HeroPart.Weapon } || Node.Get<Image>() is not { } picture) return;

        Node.Remove(picture);
        blade = Layouts.Instantiate("Units/Weapon", Node).Add(new FlyingBlade(picture.Sprite));
    }

    protected override void OnWorn()
    {
        var light = Data.IsShadow ? Color.Black : GearLight.Of(Data.PartId);
        Node.Get<Effect>()?.Color = light;
        blade?.Paint(steel: Data.IsShadow ? Color.Black : Color.White, light);
        Events.On<AnimationData>(HeroEventType.PlayAnimation, Follow);
    }

    void Follow(AnimationData animation)
    {
        // Parts of the hero and of the shadow hear the same event; without this check a blow of
        // one would move both.
        if (animation.IsShadow != Data.IsShadow) return;

        PlayAnimation(animation.Name, animation.Must);
        blade?.Follow(animation.Name);
    }
}
