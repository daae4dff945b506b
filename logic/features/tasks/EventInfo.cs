namespace Tavoro.Hotfix;

/// <summary>How far one event of a task has come.</summary>
public sealed class EventInfo
{
    /// <summary>A row of the table EventInfo.</summary>
    public int mEventId;

    /// <summary>The task's caption.</summary>
    public string? mContent;

    /// <summary>Which progress the forms show: the whole numbers for <see cref="EventPushData.CountType"/>, else the big ones.</summary>
    public int mNumType = EventPushData.CountType;

    public long mNum;
    public long mTarget;
    public string? mNumBigNum;
    public string? mTargetBigNum;
    public bool mIsComplete;

    /// <summary>The progress of a task that counts big numbers.</summary>
    public BigNum NumBigNum { get => Read(mNumBigNum); set => mNumBigNum = value.ToString(); }

    /// <summary>The goal of a task that counts big numbers.</summary>
    public BigNum TargetBigNum { get => Read(mTargetBigNum); set => mTargetBigNum = value.ToString(); }

    /// <summary>The progress as a bar shows it, from 0 to 1; 0 when there is no goal.</summary>
    public float Share => (IsBig, mTarget) switch
    {
        (true, _) => TargetBigNum > BigNum.zero ? (float)(HeldBigNum / TargetBigNum) : 0,
        (_, > 0) => (float)Math.Min(mNum, mTarget) / mTarget,
        _ => 0,
    };

    /// <summary>The progress and the goal, as they stand on that bar.</summary>
    public string Fraction => IsBig ? $"{HeldBigNum.Show()}/{TargetBigNum.Show()}" : $"{Math.Min(mNum, mTarget)}/{mTarget}";

    bool IsBig => mNumType != EventPushData.CountType;

    BigNum HeldBigNum => NumBigNum < TargetBigNum ? NumBigNum : TargetBigNum;

    /// <summary>Sets the progress to the goal.</summary>
    public void Fill()
    {
        mNum = mTarget;
        mNumBigNum = mTargetBigNum;
    }

    /// <summary>
    /// Adds an amount or rises to it, as the event's row says, up to the goal; says whether it did. It is the amount that decides
    /// between the whole numbers and the big ones.
    /// </summary>
    public bool Advance(GMEventInfo kind, EventPushData amount) =>
        amount.DataType == EventPushData.CountType ? Advance(kind.Adds, amount.Num) : Advance(kind.Adds, amount.NumBigNum);

    static BigNum Read(string? text) => text.IsNullOrEmpty() ? BigNum.zero : new(text);

    bool Advance(bool adds, long amount)
    {
        if (mNum >= mTarget || (!adds && amount <= mNum)) return false;

        mNum = adds ? mNum + Math.Min(amount, mTarget - mNum) : Math.Min(amount, mTarget);
        mIsComplete |= mNum == mTarget;
        return true;
    }

    bool Advance(bool adds, BigNum amount)
    {
        var (held, target) = (NumBigNum, TargetBigNum);
        if (held >= target || (!adds && amount <= held)) return false;

        var reached = adds ? held + amount : amount;
        NumBigNum = reached >= target ? target : reached;
        mIsComplete |= reached >= target;
        return true;
    }
}
