namespace Tavoro.Hotfix;

/// <summary>Puts painted figures on the field and into forms in proportion to each other.</summary>
public static class FigureStaging
{
    extension(Figure figure)
    {
        /// <summary>The canvas units that it is wide, and that it reaches above its ground line.</summary>
        public Vector2 StandingSize => figure.NaturalSize * figure.Node.Height / Figure.NaturalHeight;

        Vector2 NaturalSize => figure.Sprite is { } sprite
            ? sprite.Size with { Y = sprite.Stance?.Foot.Y * sprite.Scale ?? sprite.Size.Y }
            : new(Figure.NaturalHeight);

        /// <summary>Stands it on its node's position. A picture that is no painting counts as high as a stage figure.</summary>
        /// <param name="share">Of the size of a stage figure.</param>
        /// <param name="cutFade">Canvas units over which it fades out above a cut.</param>
        /// <param name="largest">The room that it must fit in.</param>
        public void Stand(float share, float cutFade, Vector2 largest)
        {
            var stageScale = figure.Sprite?.Stance?.StageScale ?? Figure.NaturalHeight / figure.NaturalSize.Y;
            var fitting = largest / figure.NaturalSize;
            var scale = Math.Min(stageScale * share, Math.Min(fitting.X, fitting.Y));
            figure.Node.Pivot = new(0.5f, 0);
            figure.Node.Size = new(0, Figure.NaturalHeight * scale);
            figure.CutFade = cutFade / scale;
        }
    }
}
