/*
 * Turns each row of the two tables into a take: a playable file plus its gain, bounds and kind.
 * Sounds go before music, because a music row fails on a name that a sound or group has taken.
 * Stale files are removed last, once the rows have registered theirs.
 */
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>Turns <c>sounds.tsv</c> and <c>music.tsv</c> into playable files and their index.</summary>
sealed class SoundBuild(ContentBuild build, SourcePackages sources)
{
    readonly ResultFolder folder = new(build, "sounds");
    readonly Dictionary<string, SoundTake[]> takes = [];

    public void Run()
    {
        foreach (var row in RecipeRow.ReadAll(build, "art/sounds.tsv")) RecipeException.Collect(build, () => AddSound(row));
        foreach (var row in RecipeRow.ReadAll(build, "art/music.tsv")) RecipeException.Collect(build, () => AddMusic(row));
        build.Write(SoundCatalog.FileName, new SoundCatalog(takes).ToBytes());
        folder.RemoveStale();
    }

    void AddSound(RecipeRow row)
    {
        var take = Take(row, "lead_ms", "ms", isMusic: false);
        // Rows step1 and step2 of group step fill three keys, the last with both takes. Distinct
        // keeps a row whose group is its own name from counting twice.
        foreach (var name in new[] { row.Name, row["group"] }.Distinct()) takes[name] = [.. takes.GetValueOrDefault(name, []), take];
    }

    void AddMusic(RecipeRow row)
    {
        if (!takes.TryAdd(row.Name, [Take(row, "start_ms", "end_ms", isMusic: true)])) throw row.Line.Mistake("a sound has the same name");
    }

    SoundTake Take(RecipeRow row, string startColumn, string endColumn, bool isMusic)
    {
        var (start, end) = (row.Number(startColumn) / 1000, row.Number(endColumn) / 1000);
        if (start < 0 || end <= start) throw row.Line.Mistake($"{startColumn} must lie between 0 and {endColumn}");
        // Decibels become an amplitude factor: 0 gives 1, and -20 gives 0.1.
        return new(Publish(row), MathF.Pow(10, row.Number("gain_db") / 20), start, end, isMusic);
    }

    string Publish(RecipeRow row)
    {
        var source = sources.Find(row);
        // Whatever is not .ogg must parse as WAV; a failed conversion becomes a mistake of this
        // row.
        return source.Extension == ".ogg"
            ? folder.Copy(source, $"{row.Name}.ogg")
            : folder.Write($"{row.Name}.wav", row.Line.Blame(() => Wave.ToPlain16Bit(File.ReadAllBytes(source.FullName))));
    }
}
