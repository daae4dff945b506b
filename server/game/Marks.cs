namespace Tavoro.Server;

/// <summary>Marks a static method as a part of a feature. The server finds it by itself.</summary>
[AttributeUsage(AttributeTargets.Method)]
public abstract class FeatureAttribute : Attribute;

/// <summary>
/// <c>Reply Name(Player player, Payload payload)</c> answers a socket command. The payload may be left out;
/// without a reply the answer is a plain success.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class CommandAttribute(string command) : FeatureAttribute
{
    public string Command { get; } = command;

    /// <summary>Whether only accounts with GM rights may send it.</summary>
    public bool GmOnly { get; init; }

    /// <summary>Whether it only asks how things stand. Its answer is not stored, so a repeat runs it again.</summary>
    public bool ReadOnly { get; init; }
}

/// <summary><c>Reply Name(Caller caller, Payload payload)</c> answers an HTTP command, which anybody may send.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HttpCommandAttribute(string command) : FeatureAttribute
{
    public string Command { get; } = command;
}

/// <summary><c>Record Name(Player player)</c> gives the section of the login snapshot that <c>AllData</c> has under this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SnapshotAttribute(string key) : FeatureAttribute
{
    public string Key { get; } = key;
}

/// <summary>
/// <c>State Name(Player player)</c> makes a role's state, and <c>State Name(World world)</c> a shared one, when it is first asked for.
/// A state without such a method starts as a new object.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StartAttribute : FeatureAttribute;

/// <summary><c>void Name(Player player, Event e)</c> or <c>(World world, Event e)</c> hears the events of that type raised there.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnAttribute : FeatureAttribute
{
    /// <summary>Lower ones hear it first; equal ones go by the names of class and method.</summary>
    public int Order { get; init; }
}
