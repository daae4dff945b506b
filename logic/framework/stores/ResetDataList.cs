namespace Tavoro.Hotfix;

/// <summary>Every store made so far, so that a log-out or a new snapshot can empty them all.</summary>
public static class ResetDataList
{
    static readonly List<IBaseDao> singtonList = [];

    /// <summary>Resets the stores in creation order. A failing one must not leave the last player's data in the others.</summary>
    public static void Reset()
    {
        // By position: a store that is first used during the walk joins the list and is reset too.
        for (var i = 0; i < singtonList.Count; i++) Guard.Call(singtonList[i].RstData);
    }

    internal static void Add(IBaseDao store) => singtonList.Add(store);

    internal static void Clear() => singtonList.Clear();
}
