namespace Tavoro.Hotfix;

/// <summary>The rows of the sound table that every form shares.</summary>
public static class UiSound
{
    public const int None = 0;
    public const int Open = 10001, Click = 10002, Close = 10003;
    public const int Notice = 10005, Upgrade = 10007, Fanfare = 10008, Coins = 10009, Failure = 10015;

    /// <summary>A find comes into sight, and a rare one shines.</summary>
    public const int Reveal = 10030, Shine = 10031;
}
