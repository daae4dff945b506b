namespace Tavoro;

/// <summary>Finds how many levels of a divine piece cost less than a stock, up to the room below its highest level.</summary>
public readonly struct GodLevelSearch(int type, double nowLevel, double stock, double room)
{
    /// <summary>Doubles from two to this power, and then halves back; null when that many are not to be had.</summary>
    public double? FromPowerOfTwo(int exponent)
    {
        var levels = Math.Pow(2, exponent);
        if (!IsToBeHad(levels)) return null;

        for (; IsToBeHad(levels * 2); exponent++) levels *= 2;
        return Refine(levels, exponent);
    }

    /// <summary>Adds half of a count, a quarter and so on, wherever the stock allows.</summary>
    public double Refine(double levels, int halvings)
    {
        for (var step = levels / 2; halvings > 0 && levels + step != levels; halvings--, step /= 2)
        {
            var left = stock - BindGodEquipDao.UpgradeNum(levels + step, type, nowLevel);
            if (left <= 0) continue;
            if (levels + step > room) return room;

            levels += step;
            if (left < BindGodEquipDao.UpgradeOneNum(type, nowLevel)) break;
        }
        return levels;
    }

    bool IsToBeHad(double levels) => levels <= room && BindGodEquipDao.UpgradeNum(levels, type, nowLevel) < stock;
}
