/*
 * Run finds the cache folder of each sheet, has BakeMissing fill the gaps, then merges the folders
 * into one catalogue. A sheet that fails adds a fault and is left out.
 */
using System.Collections.Concurrent;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>Bakes the sheets that the cache lacks, copies all pages into the resources, and joins their catalogues.</summary>
sealed class SpriteBuild(ContentBuild build, BakeCache cache, TextWriter progress)
{
    /// <summary>Progress is reported after every so many sheets.</summary>
    const int ReportEvery = 25;

    public SpriteCatalog Run(IEnumerable<Sheet> sheets)
    {
        var wanted = new List<(Sheet Sheet, string Folder)>();
        foreach (var sheet in sheets) RecipeException.Collect(build, () => wanted.Add((sheet, cache.FolderOf(sheet))));
        if (!wanted.TrueForAll(entry => BakeCache.Holds(entry.Folder))) BakeMissing(wanted);

        var (catalog, pages) = (new SpriteCatalog(), new ResultFolder(build, SheetWriter.PageFolder));
        // A folder is still absent here if its bake failed.
        foreach (var (_, folder) in wanted.Where(entry => Directory.Exists(entry.Folder)))
        {
            var baked = SpriteCatalog.Read(folder);
            foreach (var sprite in baked.Sprites) catalog.Add(sprite);
            foreach (var film in baked.Films) catalog.Add(film);
            foreach (var page in new DirectoryInfo(folder).GetFiles("*.page")) pages.Copy(page, page.Name);
        }
        pages.RemoveStale();
        return catalog;
    }

    void BakeMissing(List<(Sheet Sheet, string Folder)> wanted)
    {
        progress.WriteLine("Baking art (all of it takes about a minute, once)");
        using var turn = cache.WaitForTurn();
        // Asked again under the lock, as another build may have baked them meanwhile. FindAll also
        // renews the date of each folder it finds, so Tidy must come after it to spare those still
        // wanted.
        var missing = wanted.FindAll(entry => !BakeCache.Holds(entry.Folder));
        cache.Tidy();
        var done = 0;
        var cores = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        // Without buffering, a thread takes one sheet at a time, so none waits behind a slow one
        // in the same batch.
        Parallel.ForEach(Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering), cores, entry =>
        {
            RecipeException.Collect(build, () => BakeCache.Bake(entry.Sheet, entry.Folder));
            // The returned count belongs to this thread, while done may move on. Of 60 sheets, 25,
            // 50 and 60 are reported.
            var count = Interlocked.Increment(ref done);
            if (count % ReportEvery == 0 || count == missing.Count) progress.WriteLine($"Baked {count} of {missing.Count} sheets");
        });
    }
}
