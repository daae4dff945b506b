namespace Tavoro.Hotfix;

/// <summary>What the coins on the field are told. A member without a summary only keeps its number: nobody sends it.</summary>
public enum DropEventType
{
    /// <summary>The pointer has gone down: coins near it are collected.</summary>
    TouchProp = 1,

    /// <summary>The coins vanish unpaid, at a relive.</summary>
    Hide = 2,
    TouchDrop = 3,
}

/// <summary>The channel of the coins.</summary>
public sealed class DropEventArgs : ChannelEventArgs<DropEventArgs, DropEventType>;
