namespace Tavoro.Hotfix;

/// <summary>The login snapshot: the whole state of a role, one section for each store that starts from one.</summary>
public sealed class AllData
{
    public PetData? mPetData;
    public GodEquipData? mGodEquipData;
    public BattleData? mBattleData;
    public GMUserData? mGMUserData;
    public ArticleData? mGoodsData;
    public MercenaryData? mMercenaryData;
    public GMEquipData? mGMEquipData;
    public MiningData? mMiningData;
    public TalentData? mTalentData;
    public MailData? mMailData;
    public MuseumData? mMuseumData;
    public UnionData? mUnionData;
    public TaskData? mTaskData;
    public GMFriendData? mFriendData;
    public WelfareData? mWelfareData;
    public AchievementData? mAchievementData;
    public UnionTaskData? mUnionTaskData;
    public GameNoticeData? mGameNoticeData;
    public FieldBossData? mFieldBossData;
    public List<IntKeyAndIntValue>? mGameData;
    public ActivityData? mActivityData;
    public RedDotData? mRedDotData;
    public GuideData? mGuideData;
    public IntKeyAndIntValue? mMiniGameLevel;
    public BattleBoxData? mBattleBoxData;
    public SwitchData? mSwitchData;
    public int mError;

    /// <summary>Whether it holds the sections for which an empty record would pass for a player who has lost everything.</summary>
    public bool IsComplete => this is { mGMUserData: not null, mGoodsData: not null, mGameData: not null, mBattleData: not null };
}
