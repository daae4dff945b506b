namespace Tavoro.Hotfix;

// The kinds of gems, and what those in a part amount to.
public sealed partial class GemDao
{
    /// <summary>The gems of each part, from the lowest level up.</summary>
    readonly ILookup<EnumPart, GMGemInfo> dicPartConfig = GetConfigs().OrderBy(gem => gem.Level).ToLookup(gem => (EnumPart)gem.Part);

    public static IReadOnlyList<GMGemInfo> GetConfigs() => HotfixGameEntry.DataTable.All<GMGemInfo>();

    /// <summary>The gem that an article is, or null.</summary>
    public static GMGemInfo? GetConfigByArticleId(int articleId) => HotfixGameEntry.DataTable.Find<GMGemInfo>(articleId);

    /// <summary>The properties of one gem with their factors.</summary>
    public static KeyValuePair<int, double>[] PropertiesOf(GMGemInfo gem) => Tavoro.StringUtils.GetKeyValArray<int, double>(gem.Pro);

    /// <summary>How many levels of gems there are.</summary>
    public static int GemMaxLevel() => GetConfigs().DistinctBy(gem => gem.Level).Count();

    /// <summary>The gem of a part and a level, or null.</summary>
    public GMGemInfo? GetConfig(EnumPart part, int level) => dicPartConfig[part].FirstOrDefault(gem => gem.Level == level);

    /// <summary>The article in a slot; 0 for none.</summary>
    public int GetSlotGem(EnumPart part, int slot) => GemsOf(part).ElementAtOrDefault(slot);

    /// <summary>The sum of the levels of the gems in a part.</summary>
    public int GetGemLevelByPart(EnumPart part) => GemsOf(part).Sum(LevelOf);

    /// <summary>A new map of what the gems in a part give; those with the same property multiply.</summary>
    public Dictionary<int, BigNum> GetGemProByPart(EnumPart part)
    {
        Dictionary<int, BigNum> products = [];
        foreach (var (id, value) in GemsOf(part).Select(GetConfigByArticleId).OfType<GMGemInfo>().SelectMany(PropertiesOf))
            products[id] = products.GetValueOrDefault(id, BigNum.one) * (BigNum)value;
        return products;
    }

    static int[] GemsOf(EnumPart part) => EquipDao.Instance.GetPart(part).mGems;

    static int LevelOf(int articleId) => GetConfigByArticleId(articleId)?.Level ?? 0;
}
