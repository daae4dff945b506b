/*
 * Holds the pages in docs against the repository, so that a rename in the code fails here until
 * the docs follow. Regular expressions pick the code examples, paths and store names out of the
 * Markdown, and each find is looked up on disk or among the classes of the loaded assemblies.
 */
namespace Tavoro.Tests;

using System.Text.RegularExpressions;

public sealed partial class DocsTests
{
    static string Docs => Path.GetFullPath("../../docs", ResourceFiles.Root);

    static string AllPages => string.Concat(Directory.GetFiles(Docs, "*.md").Select(File.ReadAllText));

    /// <summary>A link to a source file, and the code that follows it.</summary>
    [GeneratedRegex(@"\]\((\S+\.cs)\):\s+```csharp\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Example { get; }

    /// <summary>A path from the root of the repository, in code letters.</summary>
    [GeneratedRegex(@"`((?:platform|host|logic|server|desktop|content|tools|tests|benchmarks)/[\w./-]*)[` ]")]
    private static partial Regex NamedPath { get; }

    [GeneratedRegex(@"\w+Dao\b")]
    private static partial Regex Store { get; }

    [Fact]
    public void Every_line_of_the_examples_stands_in_the_file_that_they_name()
    {
        var examples = Example.Matches(AllPages);
        Assert.NotEmpty(examples);
        Assert.All(examples, example =>
        {
            var source = File.ReadAllText(Path.Combine(Docs, example.Groups[1].Value));
            // Each line is sought by itself, cut at its first "//" and trimmed, so indentation and
            // remarks may differ and the order of lines is not tested. An empty line passes, as
            // every text contains it.
            Assert.All(example.Groups[2].Value.Split('\n'), line => Assert.Contains(line.Split("//")[0].Trim(), source));
        });
    }

    [Fact]
    public void Every_path_that_the_docs_name_exists()
    {
        // The path ends at a space or a backtick, so `tests/tools --all` yields tests/tools.
        var paths = NamedPath.Matches(AllPages).Select(match => match.Groups[1].Value).ToList();
        Assert.NotEmpty(paths);
        Assert.All(paths, path => Assert.True(Path.Exists(Path.Combine(Docs, "..", path))));
    }

    [Fact]
    public void Names_md_has_every_store_and_names_only_what_exists()
    {
        var page = File.ReadAllText(Path.Combine(Docs, "names.md"));
        var (stores, server, tests) = (ClassesBeside<Hotfix.MailDao>(), ClassesBeside<Server.GameServer>(), ClassesBeside<DocsTests>());
        // One check for each column of the table, in the order of the columns; a new column on the
        // page needs an entry here.
        Predicate<string>[] columns =
        [
            folder => Directory.Exists(Path.Combine(Docs, "../logic/features", folder)),
            _ => true,
            stores.Contains,
            server.Contains,
            layouts => Directory.Exists(Path.Combine(Docs, "../content/layouts", layouts)),
            word => tests.Contains($"{word}Tests"),
        ];

        // A row of six cells splits into eight parts, as the outer bars leave an empty one at each
        // end. Skip(2) then drops the heading and the rule below it.
        var features = page.Split('\n').Select(line => line.Split('|')).Where(row => row.Length == columns.Length + 2).Skip(2);
        // A cell may list several names with commas between them, and an empty cell names nothing
        // and passes.
        var unknown = features.SelectMany(row => columns.Zip(row.Skip(1), (exists, cell) =>
            cell.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Where(name => !exists(name))));

        Assert.Empty(unknown.SelectMany(names => names));
        // The other direction: each class whose name ends in Dao must stand somewhere on the page.
        Assert.Empty(stores.Where(name => name.EndsWith("Dao", StringComparison.Ordinal)).Except(Store.Matches(page).Select(match => match.Value)));
    }

    static HashSet<string> ClassesBeside<T>() => [.. typeof(T).Assembly.GetTypes().Where(type => !type.IsInterface).Select(type => type.Name)];
}
