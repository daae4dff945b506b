using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Tavoro.Hotfix;

/// <summary>Small helpers for nodes, buttons and counting maps that most forms and stores use.</summary>
public static class GMEngineExtension
{
    /// <summary>The most entries that a visit of a map reaches, unless told otherwise.</summary>
    const int MostVisits = 1000;

    /// <summary>What is going to switch a node off after its effects.</summary>
    static readonly ConditionalWeakTable<Node, Job> hidings = [];

    /// <summary>Switches the node on or off; nothing happens when it is so already.</summary>
    public static void TrySetActive(this Node node, bool set) => node.Active = set;

    /// <summary>
    /// Restarts the effects at and below the node, drawn <paramref name="order"/> above their surroundings. Those switched off stay still.
    /// With <paramref name="autoHide"/> the node is switched off once the longest has played, unless they have been restarted since.
    /// </summary>
    public static void PlayFx(this Node node, int order, bool autoHide = false)
    {
        var offset = OrderOffsetAround(node) + order;
        var longest = 0f;
        foreach (var effect in node.GetAllInChildren<Effect>().Where(effect => effect.Node.ActiveInTree))
        {
            effect.Node.SortingOrder = null;
            effect.Node.OrderOffset = offset;
            effect.Play();
            longest = Math.Max(longest, effect.Duration);
        }

        if (longest == 0) return;

        // Not the node's own scope: an effect whose form closes early must not play again when the form reopens.
        if (hidings.TryGetValue(node, out var older)) older.Cancel();
        if (autoHide) hidings.AddOrUpdate(node, Timers.After(Scope.Application, longest, () => node.Active = false));
    }

    /// <summary>Has the node drawn <paramref name="order"/> above its parent, wherever its form comes to lie.</summary>
    public static void DrawAboveSurroundings(this Node node, int order)
    {
        node.SortingOrder = null;
        node.OrderOffset = OrderOffsetAround(node) + order;
    }

    /// <summary>Makes the button unusable and grey.</summary>
    public static void Disable(this Button btn) => btn.SetDisable(true);

    /// <summary>Makes the button usable and restores its colours.</summary>
    public static void Enable(this Button btn) => btn.SetDisable(false);

    /// <summary>Disables the button when <paramref name="set"/>, else enables it.</summary>
    public static void SetDisable(this Button btn, bool set)
    {
        btn.Interactable = !set;
        btn.Node.Grey = set;
    }

    /// <summary>Adds to the entry under the key, or starts it with the value.</summary>
    public static void AddExt<TKey, TValue>(this Dictionary<TKey, TValue> map, TKey key, TValue value)
        where TKey : notnull where TValue : IAdditionOperators<TValue, TValue, TValue> =>
        map[key] = map.TryGetValue(key, out var stored) ? stored + value : value;

    /// <summary>Adds a property to the entry under its id, or starts the entry with a copy, so the caller's object never changes.</summary>
    public static void AddExt(this Dictionary<int, PropertyInfo> map, PropertyInfo value) =>
        map[value.Id] = map.TryGetValue(value.Id, out var stored) ? stored + value : value.Clone();

    extension<TKey, TValue>(Dictionary<TKey, TValue> map) where TKey : notnull
    {
        /// <summary>Visits the first <paramref name="maxCount"/> entries. The action must not add or remove any.</summary>
        public void Foreach(Action<TKey, TValue>? action, int maxCount = MostVisits)
        {
            if (action is null) return;
            foreach (var (key, value) in map.Take(maxCount)) action(key, value);
        }

        /// <summary>Visits the first <paramref name="maxCount"/> keys.</summary>
        public void ForeachKey(Action<TKey>? action, int maxCount = MostVisits) => map.Foreach((key, _) => action?.Invoke(key), maxCount);

        /// <summary>Visits the first <paramref name="maxCount"/> values.</summary>
        public void ForeachValue(Action<TValue>? action, int maxCount = MostVisits) =>
            map.Foreach((_, value) => action?.Invoke(value), maxCount);
    }

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? target) => string.IsNullOrEmpty(target);

    static int OrderOffsetAround(Node node) =>
        node.Parent is { SortingOrder: null } parent ? parent.OrderOffset ?? OrderOffsetAround(parent) : 0;
}
