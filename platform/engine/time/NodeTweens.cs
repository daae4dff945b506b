namespace Tavoro.Engine;

/// <summary>The usual motions. Each belongs to its node's <see cref="Node.Scope"/>, so it ends when the node is switched off.</summary>
public static class NodeTweens
{
    extension(Node node)
    {
        /// <summary>Moves the anchored position.</summary>
        public Tween MoveTo(Vector2 position, float seconds) =>
            Tween.From(node.Scope, seconds, () => node.AnchoredPosition,
                (from, t) => node.AnchoredPosition = Vector2.Lerp(from, position, t));

        /// <summary>Moves to a canvas point, in an arc of the given height.</summary>
        public Tween FlyTo(Vector2 canvasPoint, float seconds, float height = 0) =>
            Tween.From(node.Scope, seconds, () => node.Position, (from, t) => node.Position = Arc(from, canvasPoint, height, t));

        /// <summary>Moves the anchored position in an arc of the given height.</summary>
        public Tween JumpTo(Vector2 position, float height, float seconds) =>
            Tween.From(node.Scope, seconds, () => node.AnchoredPosition,
                (from, t) => node.AnchoredPosition = Arc(from, position, height, t))
                .Eased(Ease.Linear);

        public Tween ScaleTo(float scale, float seconds) => node.ScaleTo(new Vector2(scale), seconds);

        public Tween ScaleTo(Vector2 scale, float seconds) =>
            Tween.From(node.Scope, seconds, () => node.Scale, (from, t) => node.Scale = Vector2.Lerp(from, scale, t));

        /// <summary>Turns to an absolute angle, over as many full turns as it takes.</summary>
        public Tween RotateTo(float degrees, float seconds) =>
            Tween.From(node.Scope, seconds, () => node.Rotation, (from, t) => node.Rotation = float.Lerp(from, degrees, t));

        public Tween FadeTo(float alpha, float seconds) =>
            Tween.From(node.Scope, seconds, () => node.Alpha, (from, t) => node.Alpha = float.Lerp(from, alpha, t));

        /// <summary>Trembles and calms down. Only the picture moves, so shakes may overlap and never leave the node displaced.</summary>
        public Tween Shake(float strength, float seconds) =>
            Tween.Start(node.Scope, seconds, t => node.Nudge = strength * (1 - t) * AnyDirection()).Eased(Ease.Linear);

        /// <summary>Swings out by <paramref name="offset"/> and back. Only the picture moves.</summary>
        public Tween Punch(Vector2 offset, float seconds) =>
            Tween.Start(node.Scope, seconds, t => node.Nudge = offset * Swing(t)).Eased(Ease.Linear);

        /// <summary>Swells by a part of its size and settles. Only the picture changes.</summary>
        public Tween Pulse(float strength, float seconds) =>
            Tween.Start(node.Scope, seconds, t => node.Swell = 1 + strength * Swing(t)).Eased(Ease.Linear);
    }

    public static Tween TintTo(this Graphic graphic, Color color, float seconds) =>
        Tween.From(graphic.Node.Scope, seconds, () => graphic.Color, (from, t) => graphic.Color = Color.Lerp(from, color, t));

    static Vector2 Arc(Vector2 from, Vector2 to, float height, float t) =>
        Vector2.Lerp(from, to, t) + new Vector2(0, 4 * height * t * (1 - t));

    // Out to about 1, back a little beyond 0, and to rest.
    static float Swing(float t) => 1.55f * MathF.Sin(t * MathF.Tau) * MathF.Pow(1 - t, 1.7f);

    static Vector2 AnyDirection()
    {
        var (sin, cos) = MathF.SinCos(Stage.Dice.NextSingle() * MathF.Tau);
        return new(cos, sin);
    }
}
