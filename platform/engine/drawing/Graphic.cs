namespace Tavoro.Engine;

/// <summary>A component that is seen.</summary>
public abstract class Graphic : Component
{
    /// <summary>Multiplies the picture.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>This graphic alone is drawn without colour.</summary>
    public bool Grey { get; set; }

    /// <summary>The alpha of <see cref="Color"/>, from 0 to 1.</summary>
    public float Alpha { get => Color.Alpha; set => Color = Color.WithAlpha(value); }

    /// <summary>Adds its quads. It must not change the tree.</summary>
    protected internal abstract void Draw(DrawList list, in Placed placed);

    internal override Component CreateCopy()
    {
        var copy = (Graphic)base.CreateCopy();
        copy.Color = Color;
        copy.Grey = Grey;
        return copy;
    }

    /// <summary>A colour as vertices hold it, with the fading and greying from above.</summary>
    protected Color Ink(Color color, in Placed placed, bool additive = false)
    {
        if (Grey || placed.Grey) color = color.Greyed;
        var alpha = (byte)(color.A * Math.Min(1, placed.Alpha) + 0.5f);
        return (color * new Color(alpha, alpha, alpha)) with { A = additive ? (byte)0 : alpha };
    }

    /// <summary>The effect bytes of a picture: how grey, how white and how far dissolved it is.</summary>
    protected Color Look(in Placed placed, float flash = 0, float dissolve = 0) =>
        new((byte)(Grey || placed.Grey ? 255 : 0), Color.ToByte(flash), Color.ToByte(dissolve), 0);
}
