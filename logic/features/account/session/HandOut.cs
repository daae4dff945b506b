/*
 * Turns a login snapshot into running stores by going through one ordered list of steps.
 * PlayerService.InitData calls Run once the stores are emptied and reads UserDao and BattleDao
 * right afterwards, so both must be filled by then. Steps that ignore their argument start stores
 * that take nothing from the snapshot here. Four sections are passed on as never null, the user,
 * game data, goods and battle, which are the four that AllData.IsComplete checks. Another section
 * can be null, and its store is started all the same.
 */
namespace Tavoro.Hotfix;

/// <summary>How a session begins: every store is started, with its section of the snapshot if it has one.</summary>
static class HandOut
{
    /// <summary>The order is fixed: a store may read what those above it hold, and their requests leave in this order.</summary>
    static readonly Action<AllData>[] Steps =
    [
        all => RedDotDao.Instance.InitData(all.mRedDotData),
        all => UserDao.Instance.InitData(all.mGMUserData!),
        all => UserDao.Instance.InitGameData(all.mGameData!),
        all => PetDao.Instance.InitData(all.mPetData),
        all => ArticleDao.Instance.InitData(all.mGoodsData!),
        all => GodEquipDao.Instance.InitData(all.mGodEquipData),
        all => MercenaryDao.Instance.InitData(all.mMercenaryData),
        all => EquipDao.Instance.InitData(all.mGMEquipData),
        all => MiningDao.Instance.InitData(all.mMiningData),
        all => BattleDao.Instance.InitData(all.mBattleData!),
        all => TalentDao.Instance.InitData(all.mTalentData),
        _ => MailDao.Instance.Init(),
        all => MuseumDao.Instance.InitData(all.mMuseumData),
        all => UnionTaskDao.Instance.InitData(all.mUnionTaskData),
        all => UnionDao.Instance.InitData(all.mUnionData),
        _ => MallDao.Instance.Init(),
        all => TaskDao.Instance.InitData(all.mTaskData),
        all => FriendDao.Instance.InitData(all.mFriendData),
        all => ActivityDao.Instance.InitData(all.mActivityData),
        all => WelfareDao.Instance.InitData(all.mWelfareData),
        all => AchievementDao.Instance.InitData(all.mAchievementData),
        all => NoticeDao.Instance.InitData(all.mGameNoticeData),
        all => FieldBossDao.Instance.InitData(all.mFieldBossData),
        _ => LocalDataDao.Instance.Init(),
        _ => SlotsDao.Instance.Init(),
        _ => SnatchTreasureDao.Instance.Init(),
        _ => ActiveTaskDao.Instance.Init(),
        _ => VIPCardDao.Instance.Init(),
        _ => SevenDayTargetDao.Instance.Init(),
        all => GuideDao.Instance.InitData(all.mGuideData),
        _ => GuideShowDao.Instance.Init(),
        _ => RushRankingDao.Instance.Init(),
        _ => RechargeDao.Instance.Init(),
        _ => MilepostDao.Instance.Init(),
        _ => PushGiftbagDao.Instance.Init(),
        _ => TempPropertyDao.Instance.InitDataProperty(),
        all => MiniGameDao.Instance.InitData(all.mMiniGameLevel),
        _ => OfflineDao.Instance.Init(),
        all => BattleBoxDao.Instance.InitData(all.mBattleBoxData),
        _ => SocialDao.Instance.Init(),
        _ => DailyBuffDao.Instance.Init(),
        _ => FestivalExchangeDao.Instance.Init(),
        _ => ExchangeTabs.Init(),
        _ => FirstRechargeDao.Instance.Init(),
        _ => TaskEventDao.Instance.Init(),
        _ => VipDao.Instance.Init(),
        _ => EveryDayRechargeDao.Instance.Init(),
        all => SwitchDao.Instance.InitData(all.mSwitchData),
        _ => MapDao.Instance.Init(),
        _ => TurntableDao.Instance.Init(),
        _ => FestivalSignInDao.Instance.Init(),
        _ => SkyTreeDao.Instance.Init(),
        _ => AlluviumDao.Instance.Init(),
        _ => PropsDeliveryDao.Instance.Init(),
        _ => ArtifactDao.Instance.Init(),
    ];

    /// <summary>Hands out a complete snapshot. A store that fails is logged, and doesn't keep the others from starting.</summary>
    public static void Run(AllData snapshot)
    {
        // The guard is around the single step, not the loop, so a failure ends only that step: if
        // PetDao throws, ArticleDao still gets its goods. UserDao has two steps, so its
        // InitGameData runs even when its InitData has failed. A later store that reads a failed
        // one finds it as the failure left it. Nothing is returned, so the caller goes on without
        // learning of a failure.
        foreach (var step in Steps) Guard.Call(step, snapshot);
    }
}
