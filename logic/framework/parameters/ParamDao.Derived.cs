namespace Tavoro.Hotfix;

// The parameters that are looked up in a list, drawn, or computed from their row.
public sealed partial class ParamDao
{
    /// <summary>The ratio between the costs of two mercenary levels.</summary>
    public float MercenaryBaseNumber => 1.085f;

    /// <summary>The limit on the messages of a private chat.</summary>
    public int PrivateChatMsgCount => 20;

    /// <summary>The least seconds between two clicks.</summary>
    public float HeroClickInterval => 1 / Float(68);

    /// <summary>The least seconds between two attack animations.</summary>
    public float HeroAttackAnimInterval => 1 / Float(69);

    /// <summary>The parts of the hero's default look.</summary>
    public IReadOnlyList<int> HeroPart => HeroDefaultFashion;

    /// <summary>The article that stands in for any mercenary's own pieces.</summary>
    public ArticleType MercenaryThreeCommonPiece => (ArticleType)Int(1101);

    /// <summary>What making up for a missed sign-in costs, time after time.</summary>
    public IReadOnlyList<RewardData> SigninCost => Cached(300, static (row, self) => Tool.GetRewards(self.GetStringValue(row)));

    /// <summary>The property and the amount that the world boss gives to a guild's members.</summary>
    public KeyValuePair<int, double> WorldBossUinonBuff => Cached(521, static (row, self) => self.GetKeyValue<int, double>(row));

    /// <summary>The game time at which a weak point that appears now will vanish; drawn anew each time.</summary>
    public float CriticalWeaknessDelTime => (float)Time.Now + Draw(Floats(402));

    /// <summary>Drawn anew each time.</summary>
    public int CriticalWeaknessClickCount => Draw(Ints(403));

    /// <summary>Drawn anew each time.</summary>
    public int CriticalCount => Draw(Ints(406));

    /// <summary>Drawn anew each time.</summary>
    public float WorldBossMoveSpeed => Draw(Floats(522));

    /// <summary>Drawn anew each time.</summary>
    public float WorldBossMoveTime => Draw(Floats(523));

    /// <summary>The seconds that the critical bar lasts, with the player's bonus.</summary>
    public float CriticalBarDelTime => Float(401) + Bonus(EnumPropertyType.CirticalClickTime);

    /// <summary>The seconds that the critical mode lasts, with the player's bonus.</summary>
    public float CriticalTime => Float(407) + Bonus(EnumPropertyType.CirticalTime);

    /// <summary>A power of the current map level.</summary>
    public float CriticalIndex1 => (float)Math.Pow(MapLevel, Float(409));

    /// <summary>Grows by one with every third critical click, and with the current map level.</summary>
    public int CriticalIndex2 => (BattleProgress.Instance.Source?.SumCriticalClickCount ?? 0) / 3 + MapLevel / Int(410);

    static int MapLevel => BattleProgress.Instance.Source?.MapLevel ?? 0;

    /// <summary>The seconds after the first tap on a field boss; only -1, 0 and 1 count.</summary>
    public int FieldBossFirstTapSeconds => int.TryParse(GetStringValue(93), out var seconds) && Math.Abs(seconds) <= 1 ? seconds : 0;

    public string GetDragonTowerScoreStr(int score) => Texts(61).ElementAtOrDefault(score) ?? "";

    public string GetDragonTowerBattleScoreStr(int score) => Texts(70).ElementAtOrDefault(score) ?? "";

    /// <summary>The position of the first league whose bound is not below the level; one past the last when there is none.</summary>
    public int CrossServerLeagueLevelIndex(int level) => Ints(71).TakeWhile(bound => bound < level).Count();

    /// <summary>The icon of a profession, counted from 1.</summary>
    public string GetMercenaryIcon(int type) => Texts(211)[type - 1];

    /// <summary>The name of a profession, counted from 1.</summary>
    public string GetMercenaryName(int type) => Texts(212)[type - 1];

    /// <summary>What it takes to open a gem slot, counted from 1.</summary>
    public int GemOpenLevel(int level) => Ints(221)[level - 1];

    /// <summary>The name of an equipment tag, counted from 1.</summary>
    public string TagName(int tag) => Texts(250)[tag - 1];

    /// <summary>The colour of a rising or of a falling property value.</summary>
    public string GetProColor(bool isUp) => Texts(888)[isUp ? 1 : 0];

    public int GetWorldBossBigChallengeCount(bool isFree) => Ints(507)[isFree ? 0 : 1];

    public int GetWorldBossProMin(int index) => Ints(501).ElementAtOrDefault(index);

    public int GetWorldBossProMax(int index) => Ints(502).ElementAtOrDefault(index);

    public float GetWorldBossProConversionRatio(int index) => Floats(503).ElementAtOrDefault(index);

    public float GetWorldBossProMultiple(int index) => Floats(504).ElementAtOrDefault(index);

    public int GetWorldBossRrogressHeight(int index) => Ints(505).ElementAtOrDefault(index);

    public string QualityBorder(int quality) => tables.Find<GMQualityInfo>(quality)?.Border ?? "";

    public int QualityUpgradeFx(int quality) => tables.Find<GMQualityInfo>(quality)?.UpgradeFx ?? 0;

    public string QualityTag(int quality) => tables.Find<GMQualityInfo>(quality)?.Tag ?? "";

    /// <summary>The sprite of a player's head; empty for an unknown id.</summary>
    public string GetRoleHead(int headIconId) => tables.Find<GMPlayerHeadInfo>(headIconId)?.Icon ?? "";

    static T Draw<T>(T[] values) => values[Tool.SameProbability(values.Length)];

    static float Bonus(EnumPropertyType property) => (float)TempPropertyDao.Instance.GetTempPropertyValueByID(property);
}
