namespace Tavoro.Hotfix;

/// <summary>The amount that goes with a task event: a count or a big number.</summary>
public sealed class EventPushData
{
    public const int CountType = 1;
    public const int BigNumType = 2;

    /// <summary>Which of the two amounts is meant.</summary>
    public int DataType = CountType;

    public long Num;
    public BigNum NumBigNum;

    public EventPushData(long num = 0) => Num = num;

    public EventPushData(BigNum num) => (DataType, NumBigNum) = (BigNumType, num);
}
