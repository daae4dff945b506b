/*
 * Expands a layout into the tree that LayoutBuild writes. Unfold puts arguments into an element's
 * attributes, then makes the element with Build or, for a template's name, goes on with the
 * template's root through UnfoldTemplate; a Slot leads back to what the template's user wrote. A
 * Use travels along and tells whose arguments and templates count at that point, and its chain of
 * outer uses leads a fault back to the layout's own line. Faults are reported without stopping the
 * work. CheckTree comes last, because it needs the finished names and children.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>Turns a layout file into plain elements: templates unfolded, parameters and colours put in, everything checked.</summary>
sealed partial class LayoutUnfolder(LayoutFiles files, Predicate<string> spriteExists, Predicate<string> effectExists)
{
    /// <summary>
    /// A circle of templates is recognised by depth alone, so harmless nesting of more than 30
    /// templates is reported as well.
    /// </summary>
    const int DeepestNesting = 30;

    /// <summary>The layout, or null if nothing of it could be made. Faults go to the build.</summary>
    public LayoutElement? Unfold(Written layout)
    {
        // A Use without user or outer marks the layout itself; the climbs in Fault and Blame end
        // there.
        var root = Unfold(layout.Element, new(layout.File, []), inGroup: false).FirstOrDefault();
        if (root != null) CheckTree(root, isRoot: true);
        return root;
    }

    [GeneratedRegex(@"\{([A-Za-z]\w*)\}")]
    private static partial Regex Parameter { get; }

    /// <summary>The elements that one stands for: one, none after a failed "if", or a slot's filling.</summary>
    List<Unfolded> Unfold(XElement element, Use use, bool inGroup, Dictionary<string, string>? overrides = null)
    {
        var word = element.Name.LocalName;
        if (word == "Slot") return FillSlot(element, use, inGroup);
        if (element.Nodes().OfType<XText>().FirstOrDefault(text => !string.IsNullOrWhiteSpace(text.Value)) is { } stray)
            Fault(element, use, $"'{stray.Value.Trim()}' stands outside any attribute");
        var attributes = element.Attributes().ToDictionary(a => a.Name.LocalName, a => PutArguments(a.Value, element, use));
        attributes.Remove("slot");
        // The arguments are in place by now, so if="{shown}" works, and an empty argument counts
        // as false. The children of a dropped element aren't looked at.
        if (attributes.Remove("if", out var condition) && condition is "" or "false") return [];
        // These come from the template's user with their arguments already put in. They are set
        // after the root's own values, so that they win.
        foreach (var (name, value) in overrides ?? []) Override(attributes, name, value);

        if (Enum.TryParse<ElementKind>(word, out var kind)) return [Build(kind, element, attributes, use, inGroup)];
        var templates = files.TemplatesFor(use.File);
        if (!templates.TryGetValue(word, out var template))
            Fault(element, use,
                "no such element or template" + Spelling.Suggestion(word, Enum.GetNames<ElementKind>().Concat(templates.Keys)));
        else if (use.Depth >= DeepestNesting) Fault(element, use, "the template contains itself");
        else return UnfoldTemplate(template, element, attributes, use, inGroup);
        return [];
    }

    /// <summary>Attributes that are no parameters go to the template's root.</summary>
    List<Unfolded> UnfoldTemplate(Written template, XElement user, Dictionary<string, string> attributes, Use use, bool inGroup)
    {
        // A slot without a name is null here, and so is the "slot" of a child that names none: the
        // two belong together.
        var slots = template.Element.Descendants("Slot").Select(slot => slot.Attribute("name")?.Value).ToHashSet();
        foreach (var child in user.Elements().Where(child => !slots.Contains(child.Attribute("slot")?.Value)))
            Fault(child, use, $"{template.Element.Name} has no slot for it");

        var arguments = template.Element.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value);
        var rest = new Dictionary<string, string>();
        // For a template with label="OK", a use with label="Go" pos="4 8" changes the argument
        // label and hands pos on to the template's root.
        foreach (var (name, value) in attributes) (arguments.ContainsKey(name) ? arguments : rest)[name] = value;
        // The template's own file decides which templates its content can use. The root takes the
        // user's place, so inGroup stays as it was.
        return Unfold(template.Element.Elements().First(), new(template.File, arguments, user, use, use.Depth + 1), inGroup, rest);
    }

    List<Unfolded> FillSlot(XElement slot, Use use, bool inGroup)
    {
        if (use is not { User: { } user, Outer: { } outer })
        {
            Fault(slot, use, "only a template has slots");
            return [];
        }
        var name = slot.Attribute("name")?.Value;
        var filling = user.Elements().Where(child => child.Attribute("slot")?.Value == name);
        // The filling was written outside the template, so it is unfolded with "outer" and sees
        // the parameters of that place. Whether it is in a group depends on where the slot stands.
        return [.. filling.SelectMany(child => Unfold(child, outer, inGroup))];
    }

    /// <summary>A place given by the user replaces the template's; "at", "size" and "pos" complete each other.</summary>
    static void Override(Dictionary<string, string> attributes, string name, string value)
    {
        // A new "size" drops "box" and "margin" but keeps "at" and "pos"; a new "box" drops the
        // other four.
        if (Array.Find(LayoutSchema.WaysOfPlacing, way => way.Contains(name)) is { } own)
        {
            foreach (var other in LayoutSchema.WaysOfPlacing.SelectMany(way => way).Except(own)) attributes.Remove(other);
        }
        attributes[name] = value;
    }

    /// <summary>An argument with several samples, "red|gold", makes as many values.</summary>
    string PutArguments(string value, XElement element, Use use)
    {
        if (Parameter.Match(value) is not { Success: true } match) return value;
        if (!use.Arguments.TryGetValue(match.Groups[1].Value, out var argument))
            Fault(element, use, $"no parameter {match.Value}" + Spelling.Suggestion(match.Groups[1].Value, use.Arguments.Keys));
        // The recursion handles the text after the first parameter. With c="red|gold",
        // "leaf-{c}.png" becomes "leaf-red.png|leaf-gold.png"; an unknown parameter is reported
        // and counts as empty.
        var rest = PutArguments(value[(match.Index + match.Length)..], element, use);
        return string.Join('|', (argument ?? "").Split('|').Select(part => value[..match.Index] + part + rest));
    }

    Unfolded Build(ElementKind kind, XElement element, Dictionary<string, string> attributes, Use use, bool inGroup)
    {
        var built = new Unfolded(kind, element, use);
        foreach (var (name, written) in attributes)
        {
            var value = Resolve(name, written, element);
            // An image with "fill" is a bar, which changes how its sample is read. A faulty
            // attribute is reported and left out, and an empty one counts as not written, apart
            // from "text".
            if (FaultOf(kind, name, value, isBar: attributes.GetValueOrDefault("fill", "") != "") is { } fault)
                Blame(name, element, use, fault);
            else if (value != "" || name == "text") built.Set(name, value);
        }
        CheckPlace(built, inGroup);
        // The children are told whether this element is a group, which decides what their own
        // "pos" means in CheckPlace.
        built.Children.AddRange(element.Elements().SelectMany(child => Unfold(child, use, built.IsGroup)));
        return built;
    }

    /// <summary>Only samples may differ from row to row; colours may be named.</summary>
    string Resolve(string attribute, string value, XElement element)
    {
        // The XML is asked, not the value: where the attribute is written with a parameter, a bar
        // separates samples and the first is kept, so "red|gold" gives "red". A bar written out in
        // the attribute stays.
        if (attribute != "sample" && element.Attribute(attribute)?.Value.Contains('{') == true) value = value.Split('|')[0];
        if (attribute is not ("tint" or "colour" or "outline")) return value;
        // This goes word by word because an outline has a width too: "2 ink" keeps its 2. A word
        // that the palette lacks stays; a hex colour then passes the schema, and a misspelt name
        // doesn't.
        return string.Join(' ', value.Split(' ').Select(word => files.Palette.GetValueOrDefault(word, word)));
    }

    string? FaultOf(ElementKind kind, string name, string value, bool isBar)
    {
        var known = LayoutSchema.AttributesOf(kind);
        if (!known.Contains(name)) return $"no attribute '{name}'" + Spelling.Suggestion(name, known);
        if (value == "") return null;

        // The sample of a filled image is a part, like that of a slider.
        var readAs = isBar && name == "sample" ? ElementKind.Slider : kind;
        if (LayoutSchema.Expectation(readAs, name, value) is { } form) return $"{name}=\"{value}\" should be {form}";
        if (name == "effect") return effectExists(value) ? null : $"no effect '{value}'";

        // A bar's sample was read as a Slider's, so it isn't looked up here as the name of a
        // sprite.
        string[] sprites = name switch
        {
            "sprite" or "pressed" or "disabled" => [value],
            "sample" when readAs is ElementKind.Image or ElementKind.Figure => value.Split('|'),
            _ => [],
        };
        return Array.Find(sprites, sprite => !spriteExists(sprite)) is { } missing ? $"no sprite '{missing}'" : null;
    }

    void CheckPlace(Unfolded element, bool inGroup)
    {
        // One attribute at most is taken from each way, so "at" with "size" passes and "box" with
        // "size" doesn't.
        if (LayoutSchema.WaysOfPlacing.Select(way => Array.Find(way, element.Has)).OfType<string>().ToArray() is [var one, var other, ..])
            Fault(element, $"'{one}' and '{other}' don't go together");
        if (element.IsStretched(inGroup)) return;

        var hasContent = element.IsGroup || element.Kind == ElementKind.Text || element.Has("sprite") || element.Has("sample");
        if (element.Fits is not (false, false) && !hasContent) Fault(element, "needs a size: it has no content to take it from");
        if (inGroup && !element.HasOwnPlace && element.Has("pos"))
            Fault(element, "'pos' has no meaning in a row, column or grid; with 'at' the node leaves it");
    }

    void CheckTree(Unfolded element, bool isRoot)
    {
        // The pattern fails for a missing Clip and for an empty one alike.
        if (element.Kind is ElementKind.Scroll or ElementKind.List
            && element.Children.Find(c => c.Kind == ElementKind.Clip) is not { Children.Count: > 0 })
            Fault(element, "needs a Clip with the content as its first child");
        if (element is { IsGroup: true, Children: [] } && element.Has("sample")) Fault(element, "has no child to repeat for its sample");

        var names = new HashSet<string>();
        foreach (var child in element.Children.Cast<Unfolded>())
        {
            if (child.Name != "" && !names.Add(child.Name)) Fault(child, $"its parent has another child '{child.Name}'");
            // A named node is reached through the names above it, so a nameless parent cuts it
            // off. The root is exempt.
            if (child.Name != "" && element.Name == "" && !isRoot) Fault(child, "code can't find it, because its parent has no name");
            CheckTree(child, isRoot: false);
        }
    }

    /// <summary>An attribute that isn't written on a template's root came from the template's user.</summary>
    void Blame(string attribute, XElement element, Use use, string text)
    {
        // If a template's root has no "tint", a bad tint came from the element that used it, so
        // the blame moves there, through several templates if need be.
        while (element.Attribute(attribute) is null && use is { User: { } user, Outer: { } outer })
        {
            element = user;
            use = outer;
        }

        Fault(element, use, text);
    }

    void Fault(Unfolded element, string text) => Fault(element.Source, element.Use, text);

    /// <summary>At the line in the layout itself, with the template's line that it led to.</summary>
    void Fault(XElement element, Use use, string text)
    {
        var (inner, user) = (new Written(use.File, element), element);
        while (use is { User: { } next, Outer: { } outer })
        {
            user = next;
            use = outer;
        }

        // For an element of the layout itself the text stands alone. Otherwise the fault lies at
        // the line that used the template, and the text adds the template's file and line.
        files.Fault(new(use.File, user), user == element ? text : $"in {inner.File}, line {inner.Line}, {inner.Tag}: {text}");
    }

    /// <summary>One use of a template: its arguments, the element that used it, and the use that this stood in.</summary>
    sealed record Use(string File, Dictionary<string, string> Arguments, XElement? User = null, Use? Outer = null, int Depth = 0);

    /// <summary>
    /// Keeps the XML and its Use, so that checks on the finished tree can still name a line.
    /// </summary>
    sealed class Unfolded(ElementKind kind, XElement source, Use use) : LayoutElement(kind, [])
    {
        public XElement Source => source;
        public Use Use => use;
    }
}
