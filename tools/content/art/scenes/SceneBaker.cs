using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The composed pictures of <c>scenes/*.xml</c>. Those of one file are baked together.</summary>
sealed class SceneBaker(SceneLibrary library)
{
    public IEnumerable<Sheet> Sheets() => library.Pictures
        .Where(picture => !picture.Value.Has("preview"))
        .Select(picture => (Name: picture.Key, Recipe: picture.Value))
        .GroupBy(picture => Path.GetFileNameWithoutExtension(picture.Recipe.Line.File))
        .Select(file => new Sheet(
            $"scene-{file.Key}",
            () => file.SelectMany(picture => library.Inputs(picture.Recipe).Append(picture.Name)),
            sheet => Bake(sheet, [.. file])));

    void Bake(SheetWriter sheet, (string Name, Layer Recipe)[] pictures)
    {
        var painted = pictures.AsParallel().AsOrdered()
            .Select(picture => ($"Scene/{picture.Name}", new ScenePainter(library).Paint(picture.Recipe, zoom: 1).ToBitmap()));
        // What has a foot is put into other pictures at any size; a ground is shown as it is.
        var style = Array.Exists(pictures, picture => picture.Recipe.Has("foot")) ? PageStyle.Shrinkable : PageStyle.Exact;
        foreach (var ((_, recipe), sprite) in pictures.Zip(sheet.Pack(style, [.. painted])))
            sheet.Catalog.Add(sprite with { Stance = recipe.Has("foot") ? new(recipe.Pair("foot"), Facing.Front, IsWhole: true) : null });
    }
}
