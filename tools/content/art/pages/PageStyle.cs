namespace Tavoro.Content;

/// <summary>How the pages of a sheet are made.</summary>
/// <param name="Mipmapped">Its pictures are often drawn at less than half their size.</param>
/// <param name="Side">The most pixels across and down, unless a single picture needs more.</param>
readonly record struct PageStyle(bool Mipmapped, int Side)
{
    /// <summary>For nine-slice pieces, whose lines would smear with mipmaps, and for pictures that are never drawn small.</summary>
    public static readonly PageStyle Exact = new(Mipmapped: false, 2048);

    public static readonly PageStyle Shrinkable = new(Mipmapped: true, 2048);

    /// <summary>For large sets of which few pictures are seen at once, so that little is loaded in vain.</summary>
    public static readonly PageStyle ShrinkableSmall = new(Mipmapped: true, 1024);

    /// <summary>For pictures that are seldom seen with their neighbours: four icons to a page, and anything larger alone.</summary>
    public static readonly PageStyle Scattered = new(Mipmapped: true, 400);

    /// <summary>For pictures that are seen alone and never drawn small.</summary>
    public static readonly PageStyle Alone = new(Mipmapped: false, Side: 0);

    /// <summary>Pixels of repeated edge around each picture; without them it would take colour from its neighbours.</summary>
    public int Edge => Mipmapped ? 4 : 1;

    /// <summary>The room that a side takes. With mipmaps it is a multiple of 8, so that three levels keep neighbours apart.</summary>
    public int Room(int pixels) => Mipmapped ? (pixels + 2 * Edge + 7) / 8 * 8 : pixels + 2 * Edge;
}
