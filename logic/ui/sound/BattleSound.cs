namespace Tavoro.Hotfix;

/// <summary>The rows of the sound table that the battle plays by number.</summary>
public static class BattleSound
{
    public const int BossIncoming = 10010;
    public const int BossBlow = 20022;
    public const int ClockTick = 20168;
    public const int CriticalBlow = 21021;
    public const int CoinTaken = 21031;
}
