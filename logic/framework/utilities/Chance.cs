namespace Tavoro.Hotfix;

/// <summary>Draws that keep the battle from looking and sounding the same twice.</summary>
static class Chance
{
    /// <summary>A number from minus <paramref name="reach"/> to plus it.</summary>
    public static float Within(float reach) => reach * (2 * Stage.Dice.NextSingle() - 1);

    public static float Between(float least, float most) => float.Lerp(least, most, Stage.Dice.NextSingle());

    public static Vector2 Within(Vector2 reach) => new(Within(reach.X), Within(reach.Y));

    public static T OneOf<T>(IReadOnlyList<T> choices) => choices[Stage.Dice.Next(choices.Count)];
}
