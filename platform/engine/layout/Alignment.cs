namespace Tavoro.Engine;

/// <summary>One of the nine points of a rectangle.</summary>
public enum Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>The points of <see cref="Alignment"/> as fractions.</summary>
public static class AlignmentPoints
{
    extension(Alignment alignment)
    {
        /// <summary>Right and down: the share of the free room that lies before what is aligned.</summary>
        public Vector2 Share => new((int)alignment % 3 / 2f, (int)alignment / 3 / 2f);

        /// <summary>Right and up, as anchors and pivots count.</summary>
        public Vector2 Anchor => new(alignment.Share.X, 1 - alignment.Share.Y);
    }
}
