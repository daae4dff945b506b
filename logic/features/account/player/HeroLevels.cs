namespace Tavoro.Hotfix;

/// <summary>The price of hero levels, as the client charges it and the server checks it.</summary>
public static class HeroLevels
{
    /// <summary>The gold for <paramref name="addLevel"/> levels from <paramref name="level"/> on, cut to three digits.</summary>
    public static BigNum Price(int level, int addLevel) => new BigNum(BindUserDao.UpgradeCost(level, addLevel)).ConvertBlockValue();
}

/// <summary>A number of hero levels on offer, and their price.</summary>
public readonly record struct UpgradHeroLevelData(int AddLevel, BigNum Cost);

/// <summary>The answer to a purchase of hero levels.</summary>
/// <param name="mLevel">The new level, or <see cref="NetValue.Refused"/>.</param>
/// <param name="mAddLevel">The levels that were bought.</param>
public sealed record HeroLevelReply(int mLevel, int mAddLevel = 0);
