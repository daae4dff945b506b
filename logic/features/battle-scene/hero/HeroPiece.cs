using static Tavoro.Hotfix.Constant.OrganismAction;

namespace Tavoro.Hotfix;

/// <summary>What the body and the other parts share: they hang on the hero's root, and give way to a newer entity of their part.</summary>
public abstract class HeroPiece : TargetableObject<HeroEntiyData>
{
    const float FigureShare = 0.76f, ShadowAlpha = 0.8f;

    /// <summary>A painting that ends at the knee fades into the light of the dais over so many units.</summary>
    const float CutFade = 46;

    /// <summary>The shadow has no dais: it rises out of the floor like smoke.</summary>
    const float ShadowFade = 190;

    static readonly Vector2 Largest = new(420, 420);

    HeroEntiy Root => (HeroEntiy)((Tavoro.HotfixEntityLogic)EntityLogic.ParentEntity!).HotfixEntity;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        Node.Get<Figure>()?.Face(Facing.Right);
    }

    public sealed override void OnShow(object? userData)
    {
        base.OnShow(userData);
        if (!TryAttachTo(Data.OwnerId, Data.ChildPos)) return;

        armatureBind.sortingOrder = Data.Sorting;
        Node.Get<Figure>()?.Stand(FigureShare, Data.IsShadow ? ShadowFade : CutFade, Largest);
        Node.Get<Figure>()?.Color = Data.IsShadow ? Color.Black.WithAlpha(ShadowAlpha) : Color.White;
        PlayAnimation(Wait1, must: true);
        Events.On<HidePartData>(HeroEventType.HidePart, OnHidePart);
        Root.RetireOlder(Data.Part);
        OnWorn();
    }

    /// <summary>Called at each show, once the part hangs on its root.</summary>
    protected abstract void OnWorn();

    /// <summary>Has the other parts repeat an animation of the body.</summary>
    protected void Lead(string name) =>
        GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.PlayAnimation, new AnimationData(name, Must: true, Data.IsShadow)));

    void OnHidePart(HidePartData replaced)
    {
        if (replaced.heroPart == Data.Part && replaced.isShadow == Data.IsShadow && Root.GetPartSerId(Data.Part) != Data.Id) HideEntity();
    }
}
