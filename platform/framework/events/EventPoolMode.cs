namespace Tavoro.Framework;

/// <summary>What an event pool tolerates; everything else is an error.</summary>
[Flags]
public enum EventPoolMode
{
    Default = 0,
    AllowNoHandler = 1,
    AllowMultiHandler = 2,
    AllowDuplicateHandler = 4,
}
