namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The properties that lower a price or a wait. They are added up from what the server knows a role to own, in the client's
/// arithmetic, so that the price shown is the price charged; what a client reports of its power buys nothing.
/// </summary>
static class Discounts
{
    public const int Smashing = (int)EnumPropertyType.SmashDiscount, EggInterval = (int)EnumPropertyType.EggIntervalDiscount;
    public const int Strengthening = (int)EnumPropertyType.StrengthenDiscount, Hatching = (int)EnumPropertyType.HatchDiscount;

    /// <summary>The share that is taken off, no higher than the property's cap: 0.25 for a quarter.</summary>
    public static BigNum Share(Player player, int propertyId)
    {
        var asked = new DiscountAsked(propertyId);
        player.Raise(asked);

        var (share, cap) = (new BigNum(asked.Percent.Key, asked.Percent.JingDu - 2), player.Tables.Row<GMPropertyInfo>(propertyId).Max);
        return cap != 0 && share > cap ? cap : share;
    }

    /// <summary>What is left of a price, to the nearest whole: smashing, hatching and the wait for an egg.</summary>
    public static int Rounded(Player player, int propertyId, BigNum price) => (int)(price * (BigNum.one - Share(player, propertyId)));

    /// <summary>What is left of a price, a fraction counting as a whole: strengthening.</summary>
    public static int RoundedUp(Player player, int propertyId, int price) =>
        (int)MathF.Ceiling((1 - (float)Share(player, propertyId)) * price);
}

/// <summary>Raised when a discount is needed. A feature that gives the property on the client adds the same here.</summary>
sealed record DiscountAsked(int PropertyId)
{
    /// <summary>The sum so far, in percent units.</summary>
    public BigNum Percent { get; set; }
}
