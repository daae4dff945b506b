namespace Tavoro.Engine;

/// <summary>Pictures by name, for code that must go on when one is missing.</summary>
public static class Art
{
    const int PlaceholderSide = 64;

    static readonly Sprite placeholder =
        new("missing", new Chequers(), new(0, 0, PlaceholderSide, PlaceholderSide)) { KeepsLayoutSize = true };

    /// <summary>Plain white, for surfaces of one colour.</summary>
    public static Sprite White => field ??= Sprites.Find("Piece/white") ?? Placeholder("sprite", "Piece/white", "the engine");

    /// <summary>Whether a name is that of a sprite or an effect.</summary>
    public static bool Exists(string name) => Sprites.Find(name) != null || (IsEffect(name) && EffectRecipe.Find(name) != null);

    /// <summary>A node that shows a piece of art at its natural size: an effect, a figure with its animator, or an image.</summary>
    public static Node Instantiate(string name, Node? parent = null)
    {
        var node = new Node(Path.GetFileName(name));
        if (IsEffect(name))
        {
            node.Add<Effect>().Load(name);
        }
        else if (name.StartsWith("Figure/", StringComparison.Ordinal) || name.StartsWith("Unit/", StringComparison.Ordinal))
        {
            node.Add<Figure>().Load(name);
            node.Add<Animator>();
        }
        else
        {
            node.Add<Image>().Load(name);
            node.Size = node.Find<Image>("").Measure(float.NaN);
        }
        node.SetParent(parent);
        return node;
    }

    /// <summary>Reports a missing picture and gives the chequered one that stands in for it.</summary>
    public static Sprite Placeholder(string kind, string name, string askedBy)
    {
        Log.Missing(kind, name, askedBy);
        return placeholder;
    }

    static bool IsEffect(string name) => name.StartsWith("Effect/", StringComparison.Ordinal);

    sealed class Chequers() : TexturePage("missing", PlaceholderSide, PlaceholderSide, mipmapped: false)
    {
        public override void Read(Span<byte> pixels)
        {
            var colors = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color>(pixels[..ByteCount]);
            for (var i = 0; i < colors.Length; i++) colors[i] = Color.Rgb((i % Width / 16 + i / Width / 16) % 2 == 0 ? 0xff00ff : 0x201020);
        }
    }
}
