/*
 * Collects the marked methods of the given types once, in the constructor, and answers lookups by
 * command, section key, owner and state, or owner and event from then on. Register checks each
 * signature against its mark and files all but the listeners in dictionaries, where a key has one
 * claimant. Listeners go into a lookup instead, since several may hear one event, and Raise calls
 * them in sorted order.
 */
using System.Reflection;

namespace Tavoro.Server;

/// <summary>The marked methods of all features. A wrong signature, or a command claimed twice, stops the start.</summary>
sealed class FeatureCatalog
{
    /// <summary>
    /// Instance methods are searched too, so that a marked one is refused by the constructor of
    /// FeatureMethod instead of being passed over in silence.
    /// </summary>
    const BindingFlags Declared =
        BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly Dictionary<string, FeatureMethod> commands = [];
    readonly Dictionary<string, FeatureMethod> httpCommands = [];
    readonly Dictionary<string, FeatureMethod> sections = [];
    readonly Dictionary<(Type Owner, Type State), FeatureMethod> starts = [];
    readonly ILookup<(Type Owner, Type? Event), FeatureMethod> listeners;

    public FeatureCatalog(IEnumerable<Type> types)
    {
        // Each mark gives its own entry, so a method with two commands is filed under both. The
        // sort matters for listeners: the lookup keeps it within each key.
        var methods = types.SelectMany(type => type.GetMethods(Declared))
            .SelectMany(method => method.GetCustomAttributes<FeatureAttribute>().Select(mark => new FeatureMethod(method, mark)))
            .OrderBy(method => (method.Mark as OnAttribute)?.Order)
            .ThenBy(method => method.Name, StringComparer.Ordinal)
            .ToList();

        // Must come before the lookup is built: it refuses listeners without an owner or an event,
        // which the key relies on.
        methods.ForEach(Register);
        listeners = methods.Where(method => method.Mark is OnAttribute).ToLookup(method => (method.Owner!, method.Argument));
    }

    /// <summary>The makers of the login snapshot's sections, by key.</summary>
    public IReadOnlyDictionary<string, FeatureMethod> Sections => sections;

    /// <summary>The handlers of both channels, with their commands.</summary>
    public IEnumerable<KeyValuePair<string, FeatureMethod>> Handlers => commands.Concat(httpCommands);

    public FeatureMethod? Command(string command) => commands.GetValueOrDefault(command);

    public FeatureMethod? HttpCommand(string command) => httpCommands.GetValueOrDefault(command);

    /// <summary>The maker of the first state of its type for a player or the world, if it has one.</summary>
    public FeatureMethod? Start<T>(object owner) => starts.GetValueOrDefault((owner.GetType(), typeof(T)));

    /// <summary>
    /// Matches the exact runtime types, so a listener for a base type of the event hears nothing.
    /// An exception from one listener keeps the later ones from running.
    /// </summary>
    public void Raise(object owner, object happened)
    {
        foreach (var listener in listeners[(owner.GetType(), happened.GetType())]) listener.Call(owner, happened);
    }

    static void Add<TKey>(Dictionary<TKey, FeatureMethod> methods, TKey key, FeatureMethod method) where TKey : notnull
    {
        if (!methods.TryAdd(key, method)) throw new InvalidOperationException($"{methods[key].Name} and {method.Name} both claim {key}.");
    }

    void Register(FeatureMethod method)
    {
        var ofPlayer = method.Owner == typeof(Player);
        var ofPlayerOrWorld = ofPlayer || method.Owner == typeof(World);
        var onlyMakes = method.Argument is null && method.Result != typeof(void);
        switch (method.Mark)
        {
            case CommandAttribute mark when ofPlayer:
                Add(commands, mark.Command, method);
                break;
            case HttpCommandAttribute mark when method.Owner == typeof(Caller):
                Add(httpCommands, mark.Command, method);
                break;
            case SnapshotAttribute mark when ofPlayer && onlyMakes:
                Add(sections, mark.Key, method);
                break;
            case StartAttribute when ofPlayerOrWorld && onlyMakes:
                Add(starts, (method.Owner!, method.Result), method);
                break;
            // Nothing to file here, as the constructor puts listeners into the lookup; without
            // this case they would fall through to the refusal. CountDay(Player, DayPlayed), for
            // example, ends here.
            case OnAttribute when ofPlayerOrWorld && method.Argument is not null:
                break;
            default:
                throw new InvalidOperationException($"{method.Name} lacks the signature that its {method.Mark.GetType().Name} describes.");
        }
    }
}
