namespace Tavoro.Engine;

/// <summary>An index of sounds and music: the content build writes it, the game reads it.</summary>
public sealed class SoundCatalog(IReadOnlyDictionary<string, SoundTake[]> takes)
{
    /// <summary>Its path within the resources.</summary>
    public const string FileName = "sounds.index";

    public static SoundCatalog Read(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        return new(reader.ReadList(() => (reader.ReadString(), reader.ReadList(() => ReadTake(reader)))).ToDictionary());
    }

    /// <summary>All takes of a group, or the one of a take's or a music's name; none for an unknown name.</summary>
    public IReadOnlyList<SoundTake> Find(string name) => takes.GetValueOrDefault(name, []);

    public byte[] ToBytes()
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.WriteList(takes, group =>
        {
            writer.Write(group.Key);
            writer.WriteList(group.Value, take => WriteTake(writer, take));
        });
        return bytes.ToArray();
    }

    static SoundTake ReadTake(BinaryReader reader) =>
        new(reader.ReadString(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadBoolean());

    static void WriteTake(BinaryWriter writer, SoundTake take)
    {
        writer.Write(take.File);
        writer.Write(take.Gain);
        writer.Write(take.Start);
        writer.Write(take.End);
        writer.Write(take.IsMusic);
    }
}
