namespace Tavoro;

/// <summary>Where the game logic shows the host its power, in developer mode.</summary>
public static class BindTempPropertyDao
{
    /// <summary>Takes the totals and the sets by source as texts "id|value", and keeps none: it is the place for a breakpoint.</summary>
    public static void PushTempPropertys(List<string> allProp, Dictionary<int, List<string>> props)
    {
    }
}
