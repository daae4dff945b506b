/*
 * Keeps the code examples in forms.md true to the sources: it finds each link to a source file
 * followed by a code block, and looks up the block's lines in that file.
 */
namespace Tavoro.Tests;

using System.Text.RegularExpressions;

public sealed partial class FormGuideTests
{
    /// <summary>A link to a source file, and the code that follows it.</summary>
    [GeneratedRegex(@"\]\((\S+\.cs)\):\s+```csharp\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Example { get; }

    [Fact]
    public void Every_line_of_the_examples_stands_in_the_file_that_they_name()
    {
        var docs = Path.GetFullPath("../../docs", ResourceFiles.Root);
        var examples = Example.Matches(File.ReadAllText(Path.Combine(docs, "forms.md")));
        Assert.NotEmpty(examples);
        Assert.All(examples, example =>
        {
            var source = File.ReadAllText(Path.Combine(docs, example.Groups[1].Value));
            // Indentation and trailing comments are cut off first. Lines are sought one by one, so
            // their order is not checked.
            Assert.All(example.Groups[2].Value.Split('\n'), line => Assert.Contains(line.Split("//")[0].Trim(), source));
        });
    }
}
