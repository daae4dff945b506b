namespace Tavoro.Content;

/// <summary>How the pages of a sheet are made.</summary>
/// <param name="Mipmapped">Its pictures are often drawn at less than half their size.</param>
/// <param name="Side">The most pixels across and down, but for a larger picture, which gets a page to itself.</param>
readonly record struct PageStyle(bool Mipmapped, int Side)
{
    /// <summary>A page is loaded whole, and a screen picks its pictures from all over a set: only tiny ones share a page.</summary>
    const int ScatteredSide = 256;

    /// <summary>For pictures that are all seen together and never drawn small, such as the frames of a film.</summary>
    public static readonly PageStyle Together = new(Mipmapped: false, 2048);

    /// <summary>For nine-slice pieces, whose lines would smear with mipmaps, and for pictures that are never drawn small.</summary>
    public static readonly PageStyle Exact = new(Mipmapped: false, ScatteredSide);

    public static readonly PageStyle Shrinkable = new(Mipmapped: true, ScatteredSide);

    /// <summary>Pixels of repeated edge around each picture; without them it would take colour from its neighbours.</summary>
    public int Edge => Mipmapped ? 4 : 1;

    /// <summary>The room that a side takes. With mipmaps it is a multiple of 8, so that three levels keep neighbours apart.</summary>
    public int Room(int pixels) => Mipmapped ? (pixels + 2 * Edge + 7) / 8 * 8 : pixels + 2 * Edge;
}
