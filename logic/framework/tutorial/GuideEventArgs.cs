namespace Tavoro.Hotfix;

/// <summary>What the tutorial and the screens that it steers tell each other.</summary>
public enum GuideEventType
{
    ClickEnemy = 1,
    BossTime = 2,
    GuideSSkill = 3,
    GuideSkill = 4,
    DropEquip = 5,
    MallRewardGuide = 8,
    GuideFinger = 9,
    GuideHeroLevel = 10,
    GuideHeroShadowSkill = 11,
    GuideOpenForm = 12,
    CloseVipAniForm = 13,
    OpenRightBtnStatus = 14,
    Critical = 15,
    MainCityFlyTree = 16,
    MainCityUnion = 17,
}

/// <summary>The channel of the tutorial.</summary>
public sealed class GuideEventArgs : ChannelEventArgs<GuideEventArgs, GuideEventType>;
