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

    [Fact]
    public void Every_line_of_the_examples_stands_in_the_file_that_they_name()
    {
        var examples = Example.Matches(AllPages);
        Assert.NotEmpty(examples);
        Assert.All(examples, example =>
        {
            var source = File.ReadAllText(Path.Combine(Docs, example.Groups[1].Value));
            Assert.All(example.Groups[2].Value.Split('\n'), line => Assert.Contains(line.Split("//")[0].Trim(), source));
        });
    }

    [Fact]
    public void Every_path_that_the_docs_name_exists()
    {
        var paths = NamedPath.Matches(AllPages).Select(match => match.Groups[1].Value).ToList();
        Assert.NotEmpty(paths);
        Assert.All(paths, path => Assert.True(Path.Exists(Path.Combine(Docs, "..", path))));
    }
}
