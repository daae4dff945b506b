using System.Reflection;

namespace Tavoro.Hotfix;

/// <summary>The page of each activity, as the marks <see cref="ActivityPageAttribute"/> give them.</summary>
sealed class ActivityPageCatalog : Singleton<ActivityPageCatalog>
{
    Dictionary<int, (Type Class, string Layout)> pages = Read(typeof(ActivityBase).Assembly.GetTypes());

    public bool Has(int activityId) => pages.ContainsKey(activityId);

    /// <summary>Makes a page under a node.</summary>
    public ActivityBase Make(int activityId, Node parent)
    {
        var (type, layout) = pages[activityId];
        var node = Layouts.Instantiate(layout, parent);
        return (ActivityBase)Activator.CreateInstance(type, node)!;
    }

    /// <summary>Knows these classes in place of the module's.</summary>
    public void Use(params Type[] classes) => pages = Read(classes);

    static Dictionary<int, (Type, string)> Read(Type[] types) =>
        (from type in types
         where type.IsSubclassOf(typeof(ActivityBase))
         from mark in type.GetCustomAttributes<ActivityPageAttribute>()
         from id in mark.Activities
         select (id, (type, mark.Layout))).ToDictionary();
}
