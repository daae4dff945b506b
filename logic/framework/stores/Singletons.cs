namespace Tavoro.Hotfix;

/// <summary>The singletons made so far. They are bound to the bus and tables of one run, so each start begins without them.</summary>
static class Singletons
{
    static readonly List<Action> Forgetters = [];

    public static void Track(Action forget) => Forgetters.Add(forget);

    public static void ForgetAll()
    {
        foreach (var forget in Forgetters) forget();
        Forgetters.Clear();
        ResetDataList.Clear();
    }
}
