/*
 * Loads the layout XML and sorts it by root element for LayoutUnfolder. The constructor reads the
 * files one after another; Take puts colours in Palette, hands templates to Define and keeps the
 * rest as Layouts. TemplatesFor then tells which templates a file may use. The shared folder has
 * to be read first, because the other folders start with a copy of its templates.
 */
using System.Xml;
using System.Xml.Linq;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>An element and the file, relative to the layouts, that it is written in.</summary>
readonly record struct Written(string File, XElement Element)
{
    public int Line => ((IXmlLineInfo)Element).LineNumber;

    public string Tag => Element.Attribute("name") is { } name ? $"<{Element.Name} name=\"{name.Value}\">" : $"<{Element.Name}>";
}

/// <summary>All files of content/layouts, sorted into layouts, templates by folder, and the palette.</summary>
sealed class LayoutFiles
{
    const string Folder = "layouts", SharedFolder = "Common";

    readonly ContentBuild build;
    readonly Dictionary<string, Dictionary<string, Written>> templates = [];

    public LayoutFiles(ContentBuild build)
    {
        this.build = build;
        var root = Path.Combine(build.Content, Folder);
        var files = Directory.GetFiles(root, "*.xml", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(root, path).Replace('\\', '/'));
        // False sorts before true, so the files of Common come first; the rest follow in an order
        // that doesn't depend on the disk.
        foreach (var file in files.OrderBy(file => FolderOf(file) != SharedFolder).ThenBy(file => file, StringComparer.Ordinal))
        {
            try { Take(new(file, XDocument.Load(Path.Combine(root, file), LoadOptions.SetLineInfo).Root!)); }
            catch (XmlException fault) { build.Fault($"{Folder}/{file}", fault.LineNumber, fault.Message); }
        }
    }

    /// <summary>The forms, pages and rows.</summary>
    public List<Written> Layouts { get; } = [];

    /// <summary>Colours by name.</summary>
    public Dictionary<string, string> Palette { get; } = [];

    /// <summary>The templates that a file may use: the shared ones and those of its own folder.</summary>
    public Dictionary<string, Written> TemplatesFor(string file)
    {
        var folder = FolderOf(file);
        // The copy keeps a folder's own templates out of the others. It is made at the first
        // request, and shared templates added later wouldn't appear in it. A subfolder doesn't
        // inherit from its parent folder.
        if (!templates.TryGetValue(folder, out var known)) templates[folder] = known = new(templates.GetValueOrDefault(SharedFolder) ?? []);
        return known;
    }

    public void Fault(Written at, string text) => build.Fault($"{Folder}/{at.File}", at.Line, $"{at.Tag}: {text}");

    /// <summary>
    /// The template's own element is left out of the search, since its attributes are the
    /// parameters with their defaults.
    /// </summary>
    static bool IsUsed(XAttribute parameter) => parameter.Parent!.Descendants().Attributes()
        .Any(attribute => attribute.Value.Contains($"{{{parameter.Name}}}"));

    /// <summary>
    /// "Common/Button.xml" gives "Common"; a file without a folder has no slash, and Max turns the
    /// -1 into an empty name.
    /// </summary>
    static string FolderOf(string file) => file[..Math.Max(0, file.LastIndexOf('/'))];

    void Take(Written document)
    {
        switch (document.Element.Name.LocalName)
        {
            case "Palette":
                foreach (var colour in document.Element.Attributes()) Palette[colour.Name.LocalName] = colour.Value;
                break;
            case "Templates":
                foreach (var definition in document.Element.Elements()) Define(document with { Element = definition });
                break;
            default:
                Layouts.Add(document);
                break;
        }
    }

    void Define(Written template)
    {
        // TryAdd comes last in the chain, so a template with a bad name or root isn't registered.
        // As the shared templates are copied into "known", a folder can't redefine one.
        var (name, known) = (template.Element.Name.LocalName, TemplatesFor(template.File));
        if (Enum.TryParse<ElementKind>(name, out _)) Fault(template, "is an element of the language; choose another name");
        else if (template.Element.Elements().Count() != 1) Fault(template, "a template has one root element");
        else if (!known.TryAdd(name, template)) Fault(template, $"is a template of {known[name].File} already");

        // UnfoldTemplate would take such an attribute for an argument, and it would no longer
        // reach the template's root.
        foreach (var parameter in template.Element.Attributes().Where(attribute => LayoutSchema.IsCommon(attribute.Name.LocalName)))
            Fault(template, $"'{parameter.Name}' belongs to every element and can't be a parameter");
        foreach (var parameter in template.Element.Attributes().Where(parameter => !IsUsed(parameter)))
            Fault(template, $"nothing in it uses its parameter '{parameter.Name}'");
    }
}
