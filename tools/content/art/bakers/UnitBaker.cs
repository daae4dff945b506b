/*
 * Turns each row of art/units.tsv into a sheet that holds the unit's still sprite and a film for
 * each move with frames, once for each side. Sheets only sets up delegates, so the source files
 * are looked up when Inputs or Bake runs. Bake has Paint colour every file of the row, packs the
 * results, and then builds the films by looking up the sprites by file name.
 */
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The small animated figures of <c>units.tsv</c>: "Unit/NAME" in the player's colour, "Unit/NAME-foe" in the enemy's.</summary>
sealed class UnitBaker(ContentBuild build, SourcePackages sources)
{
    const string Stand = "stand";

    /// <summary>The brightness, of 255, at which a marked pixel takes exactly its side's colour.</summary>
    const float PureTeamColour = 197;

    static readonly string[] Moves = [Stand, "idle", "move", "attack", "shoot", "hurt", "die"];

    static readonly (string Suffix, Vector3 Colour)[] Teams = [("", Colour.Parse("#7d5fd2")), ("-foe", Colour.Parse("#c42c4a"))];

    /// <summary>The shades of magenta that mark where a unit wears its side's colour.</summary>
    static readonly HashSet<uint> TeamMarks =
    [
        0xF49AC1, 0x3F0016, 0x55002A, 0x690039, 0x7B0045, 0x8C0051, 0x9E005D, 0xB10069, 0xC30074, 0xD6007F,
        0xEC008C, 0xEE3D96, 0xEF5BA1, 0xF172AC, 0xF287B6, 0xF6ADCD, 0xF8C1D9, 0xFAD5E5, 0xFDE9F1,
    ];

    public IEnumerable<Sheet> Sheets() => RecipeRow.ReadAll(build, "art/units.tsv")
        .Select(row => new Sheet($"unit-{row.Name}", () => Inputs(row), sheet => Bake(sheet, row)));

    /// <summary>
    /// The row's text counts too, so that an edited recipe is baked anew even when its pictures
    /// stay the same.
    /// </summary>
    IEnumerable<string> Inputs(RecipeRow row) => Files(row).Select(file => Sheet.Stamp(Find(row, file))).Append(row.Text);

    FileInfo Find(RecipeRow row, string file) => sources.Find(row.Line, row["package"], row["folder"] + file);

    /// <summary>
    /// The still and the moves may share files, and Distinct keeps each once: a repeated key would
    /// make ToDictionary in Bake throw.
    /// </summary>
    static string[] Files(RecipeRow row) =>
        [.. Moves.SelectMany(move => Frames(row, move), (_, frame) => frame.File).Prepend(row["still"]).Distinct()];

    /// <summary>
    /// An empty stand cell falls back to the still as a single frame of no duration.
    /// </summary>
    static (string File, float Milliseconds)[] Frames(RecipeRow row, string move) =>
        move == Stand && row[move] == "" ? [(row["still"], 0)] : row.Pairs(move, ',');

    void Bake(SheetWriter sheet, RecipeRow row)
    {
        var files = Files(row);
        foreach (var (suffix, colour) in Teams)
        {
            var name = $"Unit/{row.Name}{suffix}";
            var pictures = files.Select(file => (name, row.Line.Blame(() => Paint(row, file, colour))));
            // The pairing relies on Pack returning its sprites in the order of the files.
            var sprites = files.Zip(sheet.Pack(PageStyle.Together, [.. pictures])).ToDictionary();
            sheet.Catalog.Add(sprites[row["still"]]);
            foreach (var move in Moves)
            {
                var frames = Array.ConvertAll(Frames(row, move), frame => new FilmFrame(sprites[frame.File], frame.Milliseconds / 1000));
                if (frames.Length > 0) sheet.Catalog.Add(new Film($"{name}/{move}", frames, Additive: false));
            }
        }
    }

    Bitmap Paint(RecipeRow row, string file, Vector3 team)
    {
        var picture = Raster.Load(Find(row, file));
        if (row.OneOf("team_colour", "yes", "no") == "yes") picture.Recolour(colour => Dress(colour, team));
        return picture.ToBitmap();
    }

    static Vector3 Dress(Vector3 colour, Vector3 team)
    {
        // With alpha 0 the number is 0xRRGGBB, the form of the marks; ToSkia's rounding absorbs
        // the small errors of dividing by alpha.
        if (!TeamMarks.Contains((uint)colour.ToSkia(alpha: 0))) return colour;
        var brightness = Vector3.Sum(colour) / 3 * 255;
        // 0xEC008C has brightness 125.3 and so lies 64% of the way from ink to the team's colour;
        // 0xFDE9F1 has 242.3 and mixes 22% of it into white.
        return brightness <= PureTeamColour
            ? Vector3.Lerp(Colour.Ink, team, brightness / PureTeamColour)
            : Vector3.Lerp(Vector3.One, team, (255 - brightness) / (255 - PureTeamColour));
    }
}
