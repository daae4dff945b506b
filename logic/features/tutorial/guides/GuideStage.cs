namespace Tavoro.Hotfix;

/// <summary>A moment of the battle that may start a guide: the start of a level (kind 0) or its boss (kind 1).</summary>
public readonly record struct GuideStage(int Level, int Kind)
{
    /// <summary>Reads "level_kind"; null for anything else.</summary>
    public static GuideStage? Parse(string? text) =>
        text?.Split('_') is [var first, var second] && int.TryParse(first, out var level) && int.TryParse(second, out var kind)
            ? new(level, kind)
            : null;

    /// <summary>Whether this moment meets a trigger.</summary>
    public bool Meets(string? operation, GuideStage trigger) => Kind == trigger.Kind && operation switch
    {
        ">" => Level > trigger.Level,
        "=" => Level == trigger.Level,
        ">=" => Level >= trigger.Level,
        _ => false,
    };
}
