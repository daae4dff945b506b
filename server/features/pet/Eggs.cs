namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.PetSendData;

/// <summary>Eggs are an article. From the opening of the pets on, one comes with each interval, whether or not anybody plays.</summary>
static class Eggs
{
    const int NoEggs = 10502;
    const int WeightsParam = 2904, PetsPerPaidEggParam = 3341, AdvertsParam = 3342;

    /// <summary>The moment from which the wait for the next egg is counted.</summary>
    public static long CountedFrom(Player player) => Of(player).LaidAt ?? player.Now;

    /// <summary>The pets that adverts may still bring today.</summary>
    public static int AdvertsLeft(Player player) => Math.Max(0, player.Params.GetIntValue(AdvertsParam) - Of(player).AdvertsToday);

    [Command(Command_UpdateEggNum)]
    static PetData Gather(Player player)
    {
        Lay(player);
        return new() { mEggTime = CountedFrom(player) };
    }

    [Command(Command_HatchPet)]
    static PetData Hatch(Player player, PetSendData wish)
    {
        Unlocks.Demand(player, EnumSystemId.Pet);
        var stock = Inventory.Count(player, ArticleType.PegEgg);
        var count = wish.mType == ForAdvert ? ClaimAdvert(player) : TakeEggs(player, wish.mType);
        var drawn = Draw(player, count).CountBy(race => race).ToList();
        var known = Pets.Owned(player).Select(pet => pet.mID).ToHashSet();
        var hatched = drawn.ConvertAll(each => Pets.Give(player, each.Key, each.Value));

        var shown = drawn.Select(each => new MallRspData
        {
            mId = each.Key,
            mGoodsId = each.Key,
            mCount = each.Value,
            mType = PetRules.GoodsType,
            mRare = !known.Contains(each.Key),
        });
        Pets.Tell(player);
        player.PushAfterReply(Command_RspRewardMall, new NetArray<MallRspData>(shown) { mType = (int)RewardShow.Popup });
        return new() { mPetItemDataList = hatched, mEggNum = stock - Inventory.Count(player, ArticleType.PegEgg) };
    }

    [On]
    static void LayWhileAway(Player player, LoggingIn _) => Lay(player);

    [On]
    static void LayWhilePlaying(Player player, Pulse _) => Lay(player);

    [On]
    static void Renew(Player player, NewDay _)
    {
        if (Of(player).AdvertsToday == 0) return;

        Of(player).AdvertsToday = 0;
        Pets.Tell(player);
    }

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.Pet, Unlocks.IsOpen(player, EnumSystemId.Pet) && Inventory.Count(player, ArticleType.PegEgg) > 0);

    static void Lay(Player player)
    {
        if (!Unlocks.IsOpen(player, EnumSystemId.Pet)) return;

        var seconds = Discounts.Rounded(player, Discounts.EggInterval, player.Params.GetIntValue(PetRules.EggSecondsParam));
        var (from, interval) = (CountedFrom(player), Math.Max(1, seconds) * TimeSpan.MillisecondsPerSecond);
        var due = Math.Max(0, (player.Now - from) / interval);
        Of(player).LaidAt = from + due * interval;
        Inventory.Give(player, ArticleType.PegEgg, due);
    }

    /// <summary>Takes the eggs and the price of a kind of hatch, and says how many pets come out.</summary>
    static int TakeEggs(Player player, int kind)
    {
        Refusal.Unless(kind is >= HatchOne and <= HatchAllForDiamonds, ErrorCode.BadArgument);
        var stock = Inventory.Count(player, ArticleType.PegEgg);
        Refusal.Unless(stock > 0, NoEggs);

        var eggs = PetRules.EggsOf(kind, stock);
        Inventory.Take(player, ArticleType.PegEgg, eggs);
        TaskEvents.Report(player, TaskEvent.EggsHatched, eggs);
        if (kind is HatchOne or HatchAll) return eggs;

        Inventory.Take(player, ArticleType.Diamond,
            Discounts.Rounded(player, Discounts.Hatching, eggs * player.Params.GetIntValue(PetRules.HatchPriceParam)));
        return eggs * player.Params.GetIntValue(PetsPerPaidEggParam);
    }

    // Nobody can check that the advert was watched: it is the daily limit that bounds what a client gets.
    static int ClaimAdvert(Player player)
    {
        Refusal.Unless(AdvertsLeft(player) > 0, ErrorCode.DailyLimit);
        Of(player).AdvertsToday++;
        return 1;
    }

    static IEnumerable<int> Draw(Player player, int count)
    {
        var (races, byQuality) = (player.Tables.All<GMPetRaceInfo>(), player.Params.GetArrayValue<int>(WeightsParam));
        int[] weights = [.. races.Select(race => byQuality[race.Quality - 1])];
        return Enumerable.Range(0, count).Select(_ => races[player.World.Random.Weighted(weights)].Id);
    }

    static Nest Of(Player player) => player.State<Nest>();

    [Saved("eggs")]
    sealed class Nest
    {
        /// <summary>When the last egg was due; none before the pets open.</summary>
        public long? LaidAt;

        public int AdvertsToday;
    }
}
