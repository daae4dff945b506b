namespace Tavoro;

/// <summary>The kinds of advertisement. The numbers travel in the platform's replies.</summary>
public enum AdsType { AT_Banner_Top = 1, AT_Banner_Bottom, AT_Interstitial, AT_RewardVideo, AT_Native, AT_FullScreenVideo }
