namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The relives that lie behind a player, the talents that they have bought, and the skills.</summary>
static class ReliveShare
{
    /// <summary>The points that are left for the player to spend.</summary>
    const int SparePoints = 2;

    [On]
    static void CountRelives(Player player, Preparing preparing)
    {
        var (progress, hero) = (Battle.Record(player), Profiles.Record(player));
        progress.mReliveNum = hero.mReincarnationLevel = preparing.Pick(1, 20, 65);
        progress.mGetTalentNum = Talents.Record(player).mTalentPoint = progress.mMaxMapLevel / ReliveRules.LevelsPerTalentPoint;
        hero.mReliveLevel = progress.mMaxMapLevel * 9 / 10;
        TaskEvents.Report(player, TaskEvent.Relives, progress.mReliveNum);
        SpendPoints(player);
    }

    /// <summary>Each skill has the levels that cost less than the hero's next one.</summary>
    [On]
    static void LearnSkills(Player player, Preparing preparing)
    {
        var budget = HeroLevels.Price(Profiles.Record(player).mRoleLevel, 1);
        foreach (var row in player.Tables.All<GMHeroSkillInfo>())
        {
            var count = row.MoneyCost.Count(step => new BigNum(step) < budget);
            var price = row.Price(0, count);
            var request = new UserSendData { mId = row.Id, mLevel = count, mNeedKey = price.Key, mNeedJingDu = price.JingDu };
            player.Ask(Command_HeroSkillUpgrade, request);
        }

        foreach (var row in player.Tables.All<GMHeroSSkillInfo>()) Inventory.Give(player, row.Id, preparing.Pick(1, 2, 4));
    }

    // A level at a time, by turns over the first few talents of each page.
    static void SpendPoints(Player player)
    {
        const int FavouritesOfPage = 3;
        var favourites = player.Tables.All<GMTalentInfo>().GroupBy(row => row.Group)
            .SelectMany(page => page.Take(FavouritesOfPage)).ToList();
        var tree = new TalentTree(Talents.Record(player), player.Tables);
        for (var turn = 0; Talents.Record(player).mTalentPoint - tree.Spent(excludeUpgrade: true) > SparePoints; turn++)
        {
            var row = favourites[turn % favourites.Count];
            if (tree.IsUnlocked(row)) player.Ask(Command_TalentUpgrade, new TalentData.UpgradeTalentData { mValue = [new(row.Id, 1)] });
        }
    }
}
