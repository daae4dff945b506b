namespace Tavoro.Hotfix;

/// <summary>What the mall's commands send; each leaves at 0 what it has no use for.</summary>
/// <param name="mId">The goods.</param>
/// <param name="mType">By the command: a mall type, a <see cref="GoodsSource"/> or a kind of box.</param>
/// <param name="mOrderId">With a new order, the oldest one that is not confirmed.</param>
public sealed record MallSendData(int mId = 0, int mCount = 0, int mType = 0, string? mOrderId = null);

/// <summary>The answer to a purchase for diamonds and to a wish for free goods. The goods themselves are delivered apart.</summary>
public sealed record MallBuyReply(int mValue, int mCount, int mType, int mId)
{
    public const int Accepted = 1;
}
