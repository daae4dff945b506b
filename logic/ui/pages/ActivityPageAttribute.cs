namespace Tavoro.Hotfix;

/// <summary>
/// Makes an <see cref="ActivityBase"/>, whose constructor takes its node, the page of some activities. Their hub finds it by itself.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class ActivityPageAttribute(string layout, params int[] activities) : Attribute
{
    public string Layout { get; } = layout;

    /// <summary>Rows of the table ActivityDataInfo; each gets a page of its own.</summary>
    public int[] Activities { get; } = activities;
}
