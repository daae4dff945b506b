namespace Tavoro.Hotfix;

/// <summary>What has become of an exchange code.</summary>
public enum ExchangeCodeResult { Granted, UsedUp, Expired, AlreadyHad, Wrong }

/// <summary>The answer to an exchange code.</summary>
public sealed class GetExchangeCode : NetValue
{
    /// <summary>Or <see cref="NetValue.Refused"/>.</summary>
    public int mValue;

    public ExchangeCodeResult mResult;
}
