namespace Tavoro.Hotfix;

/// <summary>The hero's weapon, head, aura, hand or pendant. It repeats the animations of the body.</summary>
public sealed class HeroPartEntiy : HeroPiece
{
    /// <summary>The light of gear, by its quality. What a new hero wears is no gear, and has the first.</summary>
    static readonly Color[] QualityLights =
        [Color.Rgb(0x2f8cff), Color.Rgb(0x2fd070), Color.Rgb(0x2f8cff), Color.Rgb(0xa64cff), Color.Rgb(0xffa21f), Color.Rgb(0xff3a30)];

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
        var light = Data.IsShadow ? Color.Black : LightOf(Data.PartId);
        Node.Get<Effect>()?.Color = light;
        blade?.Paint(steel: Data.IsShadow ? Color.Black : Color.White, light);
        Events.On<AnimationData>(HeroEventType.PlayAnimation, Follow);
    }

    static Color LightOf(int partId) =>
        QualityLights[HotfixGameEntry.DataTable.All<GMEquipInfo>().FirstOrDefault(gear => gear.AniPartId == partId)?.Quality ?? 0];

    void Follow(AnimationData animation)
    {
        if (animation.IsShadow != Data.IsShadow) return;

        PlayAnimation(animation.Name, animation.Must);
        blade?.Follow(animation.Name);
    }
}
