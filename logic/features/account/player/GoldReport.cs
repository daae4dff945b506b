namespace Tavoro.Hotfix;

/// <summary>The gold held, as the server is told of it.</summary>
public sealed class GoldReport : UserSendData
{
    /// <summary>The request indexes of the purchases whose prices the amount still includes.</summary>
    public int[]? mUnanswered;

    /// <summary>The latest <see cref="MallRspOrderData.mReceipt"/> whose gold the amount includes.</summary>
    public long mReceipt;
}
