namespace Tavoro.Hotfix;

/// <summary>An offer of goods for goods, at a festival or a wheel.</summary>
public sealed class ExchangeItemData
{
    public int mId;
    public string mCostReward = "";
    public string mHarvestReward = "";
    public int mSurplusTimes;

    /// <summary>The limit; below 0 there is none.</summary>
    public int mAllTimes;

    public bool IsUsedUp => mSurplusTimes <= 0 && mAllTimes >= 0;
}

/// <summary>The answer to an exchange.</summary>
public sealed class ExchangeGetRewardData
{
    /// <summary>The <see cref="mValue"/> of a success.</summary>
    public const int Done = 1;

    public int mValue;
    public int ActivityId;

    /// <summary>The id of the offer.</summary>
    public int mId;

    /// <summary>The offer as it stands now; a refusal may come without it.</summary>
    public ExchangeItemData? mExchangeItemData;

    /// <summary>Puts the offer in the place of its older copy.</summary>
    public void ApplyTo(List<ExchangeItemData>? offers)
    {
        if (mExchangeItemData != null && offers?.FindIndex(offer => offer.mId == mId) is >= 0 and var place)
            offers[place] = mExchangeItemData;
    }
}
