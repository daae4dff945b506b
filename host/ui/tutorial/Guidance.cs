namespace Tavoro;

/// <summary>A spotlight: darkness over its node, with a hole through which one control is seen and tapped.</summary>
public abstract class Guidance : Component
{
    static readonly Color Darkness = Color.Rgb(0x0c0818).WithAlpha(0.72f);

    /// <summary>The control in the hole.</summary>
    public Node? Target { get; private set; }

    protected HoleMask Mask => field ??= Node.Add(new HoleMask { Color = Darkness });

    /// <summary>Puts the hole on a control; it follows when that moves.</summary>
    public virtual void Init(Node target)
    {
        Target = target;
        Node.TakesPointer = true;
        Node.GetOrAdd<GuidanceEventPenetrate>().SetTargetImage(target);
        Update();
    }

    /// <summary>Shapes the hole around a rectangle of the screen.</summary>
    protected abstract void Surround(Rect target);

    protected override void Update()
    {
        if (Target is { ActiveInTree: true }) Surround(Target.ScreenRect);
    }
}
