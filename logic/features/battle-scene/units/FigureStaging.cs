namespace Tavoro.Hotfix;

/// <summary>Puts painted figures on the field in proportion to each other.</summary>
public static class FigureStaging
{
    /// <summary>Stands a figure on its node's position, at a share of the size of a stage figure.</summary>
    /// <param name="figure">A painting, or any other picture, which is then as high as a stage figure.</param>
    /// <param name="share">1 is a stage figure of 560 units.</param>
    /// <param name="cutFade">Canvas units over which it fades out above a cut.</param>
    public static void Stand(this Figure figure, float share, float cutFade)
    {
        var stageScale = figure.Sprite?.Stance?.StageScale ?? Figure.NaturalHeight / (figure.Sprite?.Size.Y ?? Figure.NaturalHeight);
        figure.Node.Pivot = new(0.5f, 0);
        figure.Node.Size = new(0, Figure.NaturalHeight * stageScale * share);
        figure.CutFade = cutFade / (stageScale * share);
    }
}
