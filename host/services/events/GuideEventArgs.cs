namespace Tavoro;

/// <summary>The kinds of <see cref="GuideEventArgs"/>; the game logic has more of its own.</summary>
public enum GuideEventType
{
    ClickEnemy = 1, BossTime = 2, GuideSSkill = 3, GuideSkill = 4, DropEquip = 5, OpenChat = 6, SetChatContent = 7, MallRewardGuide = 8,
    GuideFinger = 9,
}

/// <summary>The host's channel for the tutorial.</summary>
public sealed class GuideEventArgs(GuideEventType eventType, object? userData = null)
    : HostChannelEventArgs<GuideEventType>(eventType, userData);
