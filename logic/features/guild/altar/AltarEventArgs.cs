namespace Tavoro.Hotfix;

/// <summary>What the unit of the guild's altar is told.</summary>
public enum AltarEventType { HideAltar = 1, UpdateAltar = 2 }

/// <summary>The altar's channel.</summary>
public sealed class AltarEventArgs : ChannelEventArgs<AltarEventArgs, AltarEventType>;
