/*
 * Turns a catalog into bytes and back, with no field names or lengths between the values, so each
 * reading method must take exactly what its writing partner put down, in the same order and types.
 * Pages come first, because sprites refer to them by their position in that list. A byte of traits
 * in each sprite tells which optional values follow. Films hold whole sprites of their own,
 * written by the same method as those of the catalog.
 */
namespace Tavoro.Engine;

/// <summary>The bytes of a <see cref="SpriteCatalog"/>: four counted lists, of pages, sprites, films and atlases.</summary>
static class SpriteCatalogFormat
{
    /// <summary>
    /// These bits are stored in the index, so a changed value makes an index written earlier
    /// unreadable. A sprite with scale 2 and a stance has 1 + 8 = 9: its scale and its stance
    /// follow, but no margins.
    /// </summary>
    [Flags]
    enum Traits : byte { Scaled = 1, Sliced = 2, KeepsLayoutSize = 4, Stands = 8, HasSharper = 16 }

    public static byte[] Write(SpriteCatalog catalog)
    {
        var frames = catalog.Films.SelectMany(film => film.Frames, (_, frame) => frame.Sprite);
        var sharper = catalog.Sprites.Select(sprite => sprite.Sharper).OfType<Sprite>();
        // WriteSprite looks up each page in the numbers made from this list, and a page that is
        // not in it makes that lookup throw. Distinct gives a shared page a single number.
        var pages = catalog.Sprites.Concat(frames).Concat(sharper).Select(sprite => sprite.Page).Distinct().ToList();
        var numbers = pages.Index().ToDictionary(page => page.Item, page => page.Index);

        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.WriteList(pages, page => WritePage(writer, page));
        writer.WriteList(catalog.Sprites, sprite => WriteSprite(writer, sprite, numbers));
        writer.WriteList(catalog.Films, film => WriteFilm(writer, film, numbers));
        writer.WriteList(catalog.Atlases, writer.Write);
        return bytes.ToArray();
    }

    public static SpriteCatalog Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var catalog = new SpriteCatalog();
        // The pages are made once and handed to both sprites and films, so pictures with the same
        // page number share one page object.
        var pages = reader.ReadList(() => ReadPage(reader));
        foreach (var sprite in reader.ReadList(() => ReadSprite(reader, pages))) catalog.Add(sprite);
        foreach (var film in reader.ReadList(() => ReadFilm(reader, pages))) catalog.Add(film);
        foreach (var atlas in reader.ReadList(reader.ReadString)) catalog.AddAtlas(atlas);
        return catalog;
    }

    static void WritePage(BinaryWriter writer, TexturePage page)
    {
        writer.Write(page.File);
        writer.Write(page.Width);
        writer.Write(page.Height);
        writer.Write(page.Mipmapped);
    }

    static TexturePage ReadPage(BinaryReader reader) =>
        new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadBoolean());

    static void WriteFilm(BinaryWriter writer, Film film, Dictionary<TexturePage, int> pages)
    {
        writer.Write(film.Name);
        writer.WriteList(film.Frames, frame =>
        {
            // The frame's sprite is written out in full, not as a reference, so after reading it
            // is a separate object even if the catalog has a sprite of that name.
            WriteSprite(writer, frame.Sprite, pages);
            writer.Write(frame.Seconds);
        });
        writer.Write(film.Additive);
    }

    static Film ReadFilm(BinaryReader reader, TexturePage[] pages) => new(
        reader.ReadString(),
        reader.ReadList(() => new FilmFrame(ReadSprite(reader, pages), reader.ReadSingle())),
        reader.ReadBoolean());

    static void WriteSprite(BinaryWriter writer, Sprite sprite, Dictionary<TexturePage, int> pages)
    {
        var (source, slices) = (sprite.Source, sprite.Slices);
        // A bleed without slices also sets Sliced, since both travel as one group of five numbers;
        // the four margins are then written as zeros.
        var traits = (sprite.Scale != 1 ? Traits.Scaled : 0)
            | (slices != default || sprite.Bleed != 0 ? Traits.Sliced : 0)
            | (sprite.KeepsLayoutSize ? Traits.KeepsLayoutSize : 0)
            | (sprite.Stance != null ? Traits.Stands : 0)
            | (sprite.Sharper != null ? Traits.HasSharper : 0);
        writer.Write(sprite.Name);
        writer.Write((byte)traits);
        writer.Write7BitEncodedInt(pages[sprite.Page]);
        WriteNumbers(writer, source.X, source.Y, source.Width, source.Height);
        if (traits.HasFlag(Traits.Scaled)) writer.Write(sprite.Scale);
        if (traits.HasFlag(Traits.Sliced)) WriteNumbers(writer, slices.Left, slices.Top, slices.Right, slices.Bottom, sprite.Bleed);
        // The sharper sprite is a complete record nested in this one, with traits and a page
        // number of its own. It stands before the stance, and the reader relies on that.
        if (sprite.Sharper is { } sharper) WriteSprite(writer, sharper, pages);
        if (sprite.Stance is not { } stance) return;
        WriteNumbers(writer, stance.Foot.X, stance.Foot.Y);
        writer.Write((byte)stance.Faces);
        writer.Write(stance.IsWhole);
        writer.Write(stance.StageScale);
    }

    static Sprite ReadSprite(BinaryReader reader, TexturePage[] pages)
    {
        var name = reader.ReadString();
        var traits = (Traits)reader.ReadByte();
        var page = pages[reader.Read7BitEncodedInt()];
        var sliced = (traits & Traits.Sliced) != 0;
        // Arguments and initialisers run in the order they are written here, and each read moves
        // the stream on. Reordering these lines, harmless elsewhere, would give values to the
        // wrong properties. KeepsLayoutSize takes no bytes, as its bit says it all.
        return new Sprite(name, page, new Rect(ReadPair(reader), ReadPair(reader)))
        {
            Scale = (traits & Traits.Scaled) != 0 ? reader.ReadSingle() : 1,
            Slices = sliced ? new Sides(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()) : default,
            Bleed = sliced ? reader.ReadSingle() : 0,
            KeepsLayoutSize = (traits & Traits.KeepsLayoutSize) != 0,
            Sharper = (traits & Traits.HasSharper) != 0 ? ReadSprite(reader, pages) : null,
            Stance = (traits & Traits.Stands) != 0 ? ReadStance(reader) : null,
        };
    }

    /// <summary>
    /// The foot, the facing and the whole flag are read as arguments before the initialiser reads
    /// the stage scale, which matches the end of WriteSprite.
    /// </summary>
    static Stance ReadStance(BinaryReader reader) =>
        new(ReadPair(reader), (Facing)reader.ReadByte(), reader.ReadBoolean()) { StageScale = reader.ReadSingle() };

    /// <summary>
    /// No count is written, so the reader must know from the traits how many numbers to take.
    /// </summary>
    static void WriteNumbers(BinaryWriter writer, params ReadOnlySpan<float> numbers)
    {
        foreach (var number in numbers) writer.Write(number);
    }

    static Vector2 ReadPair(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());
}
