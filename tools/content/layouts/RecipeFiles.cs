using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Tavoro.Content;

/// <summary>Motions and particle effects: a folder with one file for each feature becomes the one resource that the engine reads.</summary>
static class RecipeFiles
{
    /// <summary>The files that make a resource.</summary>
    public static IEnumerable<string> Of(ContentBuild build, string resource) =>
        Directory.GetFiles(Path.Combine(build.Content, "art", Path.GetFileNameWithoutExtension(resource)), "*.xml").Order();

    /// <summary>Proves each file with the engine's reader and writes the resource. Gives each name's file; null after a fault.</summary>
    public static Dictionary<string, string>? Join<T>(ContentBuild build, string resource, Func<string, Dictionary<string, T>> read)
    {
        var (files, joined, faultsBefore) = (new Dictionary<string, string>(), new XElement("Recipes"), build.Faults.Count);
        foreach (var path in Of(build, resource))
        {
            var file = Path.GetRelativePath(build.Content, path);
            try
            {
                foreach (var name in read(path).Keys)
                    if (!files.TryAdd(name, file)) build.Fault(file, 1, $"'{name}' is in {files[name]} already.");
                joined.Add(XDocument.Load(path).Root!.Elements());
            }
            catch (XmlException fault)
            {
                build.Fault(file, fault.LineNumber, fault.Message);
            }
        }
        if (build.Faults.Count > faultsBefore) return null;

        build.Write(resource, Encoding.UTF8.GetBytes(joined.ToString()));
        return files;
    }
}
