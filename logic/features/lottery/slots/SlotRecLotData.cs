namespace Tavoro.Hotfix;

/// <summary>The answer to a draw, and to the purchase of a pack.</summary>
public sealed class SlotRecLotData : NetValue
{
    /// <summary>Below 0 it was refused.</summary>
    public int mValue;

    /// <summary>The tickets that the player holds now.</summary>
    public int mTime;

    public List<LotteryData> mLotDatas = [];
}

/// <summary>The outcome of one draw.</summary>
public sealed class LotteryData
{
    /// <summary>The values of <see cref="mGrade"/>.</summary>
    public const int Consolation = 0, First = 1, Second = 2, Third = 3;

    public int mGrade;

    /// <summary>Only the first entry is shown.</summary>
    public List<MallRspData> mReward = [];

    /// <summary>What a grade is called.</summary>
    public static string NameOf(int grade) => grade switch { First => "一等奖", Second => "二等奖", Third => "三等奖", _ => "安慰奖" };
}
