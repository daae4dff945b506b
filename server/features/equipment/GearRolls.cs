namespace Tavoro.Server;

using Tavoro.Hotfix;
using Piece = Hotfix.GMEquipData.EquipData;

/// <summary>How a new piece of gear comes out: its row, its level and its affixes.</summary>
static class GearRolls
{
    const int LevelShareParam = 2901, QualityWeightsParam = 2903, TopQualityBonusParam = 2905, RegionStartsParam = 3321;
    const int FirstDropId = 20000, IdsPerRegion = 100;
    const int TopQuality = 5;
    const int AffixDecimals = 3;

    /// <summary>A row of the gear that the boss of a level may drop: of its region, with a quality drawn for that level.</summary>
    public static GMEquipInfo RowAt(World world, int stage, EnumPart? part = null)
    {
        var weights = world.Params.GetArrayValue<string>(QualityWeightsParam)
            .Select(band => Tavoro.StringUtils.GetArray<int>(band, ',')!)
            .Last(band => band[0] <= stage)[1..];
        var (quality, region) = (world.Random.Weighted(weights) + 1, RegionOf(world, stage));
        return world.Random.Pick(world.Tables.All<GMEquipInfo>()
            .Where(row => (row.Id - FirstDropId) / IdsPerRegion == region && row.Quality == quality)
            .Where(row => part is null || row.Part == (int)part));
    }

    /// <summary>The level of a drop for a role that has come so far.</summary>
    public static int LevelAt(World world, int highestStage)
    {
        var rules = world.Params;
        var level = (int)Math.Round(highestStage * Between(world, rules.GetArrayValue<float>(LevelShareParam)));
        return Math.Clamp(level, 1, rules.EquipUpgradeMaxLevel);
    }

    /// <summary>A piece of a row, with as many of the row's affixes as its quality has.</summary>
    public static Piece Roll(World world, GMEquipInfo row, int level)
    {
        int[] affixes = [.. row.Skills];
        world.Random.Shuffle(affixes);
        var drawn = affixes.Take(world.Tables.Row<GMQualityInfo>(row.Quality).SkillCount);
        return Make(world, row.Id, row.Quality, level, drawn.Select(id => (id, AffixValue(world, id, row.Quality))));
    }

    /// <summary>A piece with these affixes, given by their factors at level 0. What they have above 1 grows with the level.</summary>
    public static Piece Make(World world, int rowId, int quality, int level, IEnumerable<(int Id, double Value)> affixes) => new()
    {
        mConfigId = rowId,
        mQuality = quality,
        mLevel = level,
        mSkills =
        [
            .. affixes.Select(affix => new Piece.SkillData
            {
                mSkillId = affix.Id,
                mProId = world.Tables.Row<GMEquipSkillInfo>(affix.Id).PropertyId,
                mValue = Math.Round(1 + (affix.Value - 1) * GearGrowth.OfSkill(level), AffixDecimals),
            }),
        ],
    };

    static double AffixValue(World world, int id, int quality)
    {
        var row = world.Tables.Row<GMEquipSkillInfo>(id);
        var value = Between(world, quality switch { <= 2 => row.QualityProVal2, 3 => row.QualityProVal3, _ => row.QualityProVal4 });
        return quality < TopQuality ? value : 1 + (value - 1) * world.Params.GetFloatValue(TopQualityBonusParam);
    }

    static int RegionOf(World world, int stage)
    {
        var mapRow = new MapTable(world.Tables).MapOf(stage) % world.Tables.All<GMMapInfo>().Count + 1;
        return world.Params.GetArrayValue<int>(RegionStartsParam).Count(start => start <= mapRow);
    }

    static double Between(World world, float[] bounds) => double.Lerp(bounds[0], bounds[1], world.Random.NextDouble());
}
