using System.Text;

namespace Tavoro.Content;

/// <summary>Checks the list of the features that stay closed and ships it as bare ids, one a line.</summary>
static class UnbuiltList
{
    public const string FileName = "unbuilt.txt";

    public static void Build(ContentBuild build, SourceTable systems)
    {
        var ids = new SortedSet<int>();
        foreach (var (index, line) in File.ReadLines(Path.Combine(build.Content, FileName)).Index())
        {
            var entry = line.Split('#')[0].Trim();
            if (entry.Length == 0) continue;
            if (!int.TryParse(entry, out var id) || !systems.Has(id)) Fault($"expected the id of a row in {systems.Name}");
            else if (!ids.Add(id)) Fault("expected each id once");

            void Fault(string expected) => build.Fault(FileName, index + 1, $"{expected}; found '{entry}'");
        }
        build.Write(FileName, Encoding.UTF8.GetBytes(string.Concat(ids.Select(id => $"{id}\n"))));
    }
}
