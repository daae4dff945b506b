/*
 * Holds the vocabulary of the event bus: an integer id says which event is raised, and a string
 * key pushed with it narrows down what happened. Two styles live side by side. Some features use
 * one id and tell their actions apart by key, as Mining does with 16001; others give each action
 * its own id, as PushGiftbag does with 22001 to 22003. Constants are copied into the calling code
 * at compile time, so assemblies that use a changed value have to be rebuilt together. The blocks
 * are not in numeric order, so search the whole class for a number before giving it to a new
 * event.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Event ids of the event bus, a feature to a paragraph; the keys after an id are those pushed with it.</summary>
    public static class Notification
    {
        /// <summary>
        /// Ids 1 to 5 lie below the feature ranges, which start at 1001. Most of those are a block
        /// number times a thousand plus a counter: 15012 is entry 12 of block 15.
        /// </summary>
        public const int EventId_LoadingOpenForm = 1;
        public const int EventId_CloseForm = 2;
        public const int EventId_GameData = 3;
        public const int EventId_GameSetting = 4;
        /// <summary>
        /// nameof makes the text equal to the identifier, here GameDataUpdate. A rename carries
        /// over to code that uses the constant, but not to text typed by hand or read from data.
        /// </summary>
        public const string GameDataUpdate = nameof(GameDataUpdate);
        /// <summary>
        /// The id is the number 5 and SystemRefresh below is text, so the two cannot stand in for
        /// each other. LoginGetAllData follows the same id, which means that a handler has to read
        /// the key to know which of the two arrived.
        /// </summary>
        public const int EventId_SystemRefresh = 5;
        public const string SystemRefresh = nameof(SystemRefresh);
        public const string LoginGetAllData = nameof(LoginGetAllData);

        public const int EventId_RefreshMoney = 1001;
        public const int EventId_RefreshDiamond = 1002;
        public const int EventId_RefreshGodEquip = 1003;

        public const int EventId_RefreshMercenaryDPS = 2001;
        public const int EventId_MercenaryUpgradeLevel = 2002;
        public const int EventId_MercenaryUpgradeSkill = 2003;
        public const int EventId_MercenaryUpgradeEquip = 2004;
        /// <summary>
        /// An id, although it lacks the EventId_ prefix: the type tells the roles apart, int for an
        /// id and string for a key. The number 2005 is not taken in this class.
        /// </summary>
        public const int ChangeMercenaryAttackInterval = 2006;
        /// <summary>
        /// The base number of the block comes after 2006 because its keys follow it. The ids 2001
        /// to 2006 carry their meaning in the number alone, while the story reward and the chip
        /// refresh share 2000 and differ by key.
        /// </summary>
        public const int EventId_Mercenary = 2000;
        public const string MercenaryStoryGetReward = nameof(MercenaryStoryGetReward);
        public const string MercenaryChipRefresh = nameof(MercenaryChipRefresh);
        /// <summary>
        /// A second keyed id in the same block. By the order of the list, the two upgrade keys
        /// below go with 2007 and not with EventId_Mercenary.
        /// </summary>
        public const int EventId_MercenaryEquip = 2007;
        public const string MercenaryEquipUpgrade = nameof(MercenaryEquipUpgrade);
        public const string MercenaryGodEquipUpgrade = nameof(MercenaryGodEquipUpgrade);

        /// <summary>
        /// Three ids stand before the first key of this block, so position alone does not show
        /// which key goes with which id. Look at the code that raises the event before reusing a
        /// key.
        /// </summary>
        public const int EventId_Pet = 3001;
        public const int EventId_RefreshPetDps = 3002;
        public const int EventId_ChangePet = 3003;
        public const string PetRefresh = nameof(PetRefresh);
        public const string UpdatePetDps = nameof(UpdatePetDps);
        public const string ChangeBattlePet = nameof(ChangeBattlePet);
        public const string PetAdvancedRefresh = nameof(PetAdvancedRefresh);
        public const string PetUpgradeRefresh = nameof(PetUpgradeRefresh);
        public const string PetFeedRefresh = nameof(PetFeedRefresh);

        public const int EventId_Article = 4000;
        public const string ArticleEditor = nameof(ArticleEditor);

        public const int EventId_TempProperty = 5001;
        public const string UpdateTempProperty = nameof(UpdateTempProperty);
        public const string InitTempProperty = nameof(InitTempProperty);
        /// <summary>
        /// This and the next constant are ids again, 5002 and 5003, although they follow string
        /// keys and have no prefix. They are events of their own and not further keys of 5001.
        /// </summary>
        public const int TempPropertyUpdateCompleted = 5002;
        public const int TempPropertyItemUpdate = 5003;

        public const int EventId_GodEquip = 6001;
        public const int EventId_SetListMax = 6002;
        public const int EventId_SetInfoData = 6003;
        public const int EventId_SetGodRandomData = 6004;
        public const int EventId_RebackBoolSmash = 6005;
        public const int EventId_UpgradeGodEquip = 6006;
        public const int EventId_RackGodStoneNum = 6007;
        public const int EventId_GainGod = 6008;
        /// <summary>
        /// The counter jumps from 6008 to 6010; 6009 is not taken in this class.
        /// </summary>
        public const int EventId_GainCallBack = 6010;
        public const int EventId_GodBack = 6011;
        public const string UpdateGodEquipForm = nameof(UpdateGodEquipForm);
        /// <summary>
        /// A key, whereas EventId_GainGod above is an event of its own with the number 6008.
        /// Handling one does not cover the other, so check both when the gaining of equipment
        /// changes.
        /// </summary>
        public const string GainGodEquip = nameof(GainGodEquip);
        public const string SmashGodEquip = nameof(SmashGodEquip);

        /// <summary>
        /// One id serves the long run of keys down to UpdateAutoUseSkill, from health and stage to
        /// dropped goods. Code that handles 7001 therefore has to branch on the key and ignore
        /// those it does not know. A new action of this kind takes a new key, not a new id.
        /// </summary>
        public const int EventId_Home = 7001;
        public const string UpdateHP = nameof(UpdateHP);
        public const string UpdateBattle = nameof(UpdateBattle);
        public const string UpdateEnemy = nameof(UpdateEnemy);
        public const string UpdateStage = nameof(UpdateStage);
        public const string UpdateTask = nameof(UpdateTask);
        public const string NextLevel = nameof(NextLevel);
        public const string CloseHomeItemForm = nameof(CloseHomeItemForm);
        public const string ChangeBgImage = nameof(ChangeBgImage);
        public const string ShowGoldNum = nameof(ShowGoldNum);
        public const string HeroSkillUpgradeHome = nameof(HeroSkillUpgradeHome);
        public const string UpdateDps = nameof(UpdateDps);
        public const string HomeOpenForm = nameof(HomeOpenForm);
        public const string HomePointAtSkill = nameof(HomePointAtSkill);
        public const string HomeOverflowEnemy = nameof(HomeOverflowEnemy);
        public const string HomeOverflowLevel = nameof(HomeOverflowLevel);
        public const string HomeFlyGodEnd = nameof(HomeFlyGodEnd);
        public const string HomeDropGoods = nameof(HomeDropGoods);
        public const string HomeGetDropReward = nameof(HomeGetDropReward);
        public const string HomeCloseGame = nameof(HomeCloseGame);
        public const string LoginToHome = nameof(LoginToHome);
        public const string UpdateShadowDps = nameof(UpdateShadowDps);
        public const string UpdateAutoUseSkill = nameof(UpdateAutoUseSkill);
        /// <summary>
        /// Kept apart from 7001, with three keys of its own for the phases enter, start and end.
        /// </summary>
        public const int EventId_BattleCritical = 7002;
        public const string BattleCriticalEnter = nameof(BattleCriticalEnter);
        public const string BattleCriticalStart = nameof(BattleCriticalStart);
        /// <summary>
        /// The text has no l before End, since nameof copies the identifier letter by letter; text
        /// typed elsewhere has to match that.
        /// </summary>
        public const string BattleCriticaEnd = nameof(BattleCriticaEnd);

        public const int EventId_RefreshEquipEditor = 8001;
        public const int EventId_RefreshEquipStrengthen = 8002;
        /// <summary>
        /// Four gem actions share 8003 and are told apart by key, while 8001 and 8002 above need
        /// none. Selling and gaining go with 8011 further down, so a handler for gems does not see
        /// them.
        /// </summary>
        public const int EventId_EquipGem = 8003;
        public const string EquipGemInlay = nameof(EquipGemInlay);
        public const string EquipGemMerge = nameof(EquipGemMerge);
        public const string EquipGemDemount = nameof(EquipGemDemount);
        public const string EquipGemOneKeyInlay = nameof(EquipGemOneKeyInlay);
        public const int EventId_Equip = 8011;
        public const string EquipSell = nameof(EquipSell);
        public const string EquipGained = nameof(EquipGained);

        /// <summary>
        /// The two socket ids lie above the other numbers of the class, the next highest being
        /// 56001, so feature blocks can grow without meeting them. Connecting has its own id,
        /// 99999, while reconnecting is a key that goes with 99998.
        /// </summary>
        public const int SocketConnect = 99999;
        public const int EventId_Socket = 99998;
        public const string SocketReConnect = nameof(SocketReConnect);

        public const int EventId_Battle = 9001;
        public const int EventId_BattleMaxLevelUpdate = 9002;

        /// <summary>
        /// Carries the nine keys below, down to RefreshSSkill; 10801 to 10805 then mark single
        /// events by number. HeroSkillUpgrade is not the same key as HeroSkillUpgradeHome, which
        /// belongs to EventId_Home.
        /// </summary>
        public const int EventId_User = 10800;
        public const string HeroUpgrade = nameof(HeroUpgrade);
        public const string HeroSkillUpgrade = nameof(HeroSkillUpgrade);
        public const string HeroBuySSkill = nameof(HeroBuySSkill);
        public const string HeroUseSSkill = nameof(HeroUseSSkill);
        public const string HeroRelive = nameof(HeroRelive);
        /// <summary>
        /// This key and the two after it differ by one word: Final, nothing, or Base. They are
        /// three separate texts, so a handler for one of the attack values does not react to the
        /// others.
        /// </summary>
        public const string RefreshFinalHeroAtk = nameof(RefreshFinalHeroAtk);
        public const string RefreshHeroAtk = nameof(RefreshHeroAtk);
        public const string RefreshBaseHeroAtk = nameof(RefreshBaseHeroAtk);
        public const string RefreshSSkill = nameof(RefreshSSkill);
        public const int EventId_RefreshMP = 10801;
        public const int EventId_RefreshHeroBattleProperty = 10802;
        public const int EventId_HeroRename = 10803;
        public const int EventId_HeroPartChange = 10804;
        public const int EventId_HeroSelectHead = 10805;
        public const int EventId_PlayerDetail = 10901;
        public const string RefreshPlayerDetail = nameof(RefreshPlayerDetail);
        public const string RefreshPlayerInfo = nameof(RefreshPlayerInfo);

        public const int EventId_DailyBuff = 11001;
        public const int EventId_TalentUpdatePoint = 11002;
        public const int EventId_TalentUpgrade = 11003;
        public const int EventId_TalentReset = 11004;

        public const int EventId_Mail = 12000;
        /// <summary>
        /// A key in spite of its EventId_ prefix, as is the next one. The text leaves the prefix
        /// out, so replacing the literal with nameof would change the value from UpdateMail to
        /// EventId_UpdateMail.
        /// </summary>
        public const string EventId_UpdateMail = "UpdateMail";
        public const string EventId_ReadMail = "ReadMail";

        public const int EventId_RefreshMuseumData = 13002;
        public const int EventId_RefreshMuseumQualityData = 13003;
        public const int EventId_ClickMuseumEquip = 13004;
        /// <summary>
        /// Because the value is a number, respelling this identifier changes nothing that is sent.
        /// That holds for the int constants here, but not for strings built with nameof.
        /// </summary>
        public const int EventId_BulidMuseumEquip = 13005;

        public const int EventId_Chat = 14001;
        public const string UpdateChat = nameof(UpdateChat);
        public const string PushChat = nameof(PushChat);
        /// <summary>
        /// Refusals of chat have three forms: this key with 14001, the id 15027 for the union, and
        /// PrivateChatRefused with 20001. A change to how a refusal is shown has to look at the
        /// three of them.
        /// </summary>
        public const string ChatRefused = nameof(ChatRefused);

        /// <summary>
        /// The union block gives a number to each action, without a gap from 15001 to 15027, so
        /// 15028 is the next free entry.
        /// </summary>
        public const int EventId_UnionChangeTotem = 15001;
        public const int EventId_UnionBuild = 15002;
        public const int EventId_UnionData = 15003;
        public const int EventId_UnionAcceptMember = 15004;
        public const int EventId_RamdomUnionName = 15005;
        public const int EventId_AllUnionData = 15006;
        public const int EventId_OtherUnionData = 15007;
        public const int EventId_UnionApplicationData = 15008;
        /// <summary>
        /// Not to be confused with EventId_OtherUnionData, which is 15007. Both are int, so the
        /// compiler accepts one in place of the other.
        /// </summary>
        public const int EventId_UnionOtherData = 15009;
        public const int EventId_ChangeAppiont = 15010;
        public const int EventId_UnionDonate = 15011;
        public const int EventId_UnionShopId = 15012;
        public const int EventId_UnionShopStatusList = 15013;
        public const int EventId_UnionSendChatList = 15014;
        public const int EventId_UnionBackChat = 15015;
        public const int EventId_UnionBackAllChat = 15016;
        public const int EventId_UnionRewardList = 15017;
        public const int EventId_JoinUnion = 15018;
        public const int EventId_LeaveUnion = 15019;
        public const int EventId_KickUnion = 15020;
        public const int EventId_UnionBossTimer = 15021;
        public const int EventId_AddActivity = 15022;
        public const int EventId_FinshUnionTask = 15023;
        public const int EventId_UnionChallenge = 15024;
        public const int EventId_ChangeManPos = 15025;
        public const int EventId_ChangeUnionStatus = 15026;
        public const int EventId_UnionChatRefused = 15027;
        /// <summary>
        /// Lower case with underscores, unlike the nameof keys around it, so the text cannot be
        /// worked out from the constant's name.
        /// </summary>
        public const string Leave_Guild = "leave_guild";
        /// <summary>
        /// The text says create where the identifier says Bulid; search for create_guild to find
        /// places that use the raw text.
        /// </summary>
        public const string Bulid_Guild = "create_guild";

        /// <summary>
        /// Twelve keys share this id. Some begin with the whole of another, as MiningBattleReward
        /// begins with MiningBattle, so compare complete keys and not prefixes.
        /// </summary>
        public const int EventId_Mining = 16001;
        public const string MiningRenewed = nameof(MiningRenewed);
        public const string MiningUnlock = nameof(MiningUnlock);
        public const string MiningOpenOrRefresh = nameof(MiningOpenOrRefresh);
        public const string MiningHelpData = nameof(MiningHelpData);
        public const string MiningStart = nameof(MiningStart);
        public const string MiningComplete = nameof(MiningComplete);
        public const string MiningGetReward = nameof(MiningGetReward);
        public const string MiningBattle = nameof(MiningBattle);
        public const string MiningBattleRecord = nameof(MiningBattleRecord);
        public const string MiningBattleReward = nameof(MiningBattleReward);
        public const string MiningBattlePillageData = nameof(MiningBattlePillageData);
        public const string MiningBattlePillage = nameof(MiningBattlePillage);

        public const int EventId_Friend = 17001;
        public const string FriendUpdateFriend = nameof(FriendUpdateFriend);
        public const string FriendUpdateApply = nameof(FriendUpdateApply);
        public const string FriendUpdateRecommend = nameof(FriendUpdateRecommend);
        public const string FriendUpdatePower = nameof(FriendUpdatePower);
        public const string FriendAddFriend = nameof(FriendAddFriend);

        /// <summary>
        /// Within block 18 the hundreds separate the activities: 180 for slots, 181 for snatch
        /// treasure, 182 for rewards, 183 for recharge, 184 for active tasks, 185 for the VIP card,
        /// 187 for the festival and 188 for its exchange. So 18104 is entry 4 of group 181.
        /// </summary>
        public const int EventId_SlotsData = 18001;
        public const int EventId_SlotsRecordData = 18002;
        public const int EventId_SlotsLottery = 18003;
        public const int EventId_SlotsAddLotteryTime = 18004;
        public const int EventId_SnatchTreasureData = 18101;
        public const int EventId_SnatchTreasureLottery = 18102;
        public const int EventId_SnatchTreasureRefresh = 18103;
        public const int EventId_SnatchTreasureLotteryTen = 18104;
        public const int EventId_SnatchTreasureTip = 18105;
        public const int EventId_SnatchTreasureLotteryError = 18106;
        public const int EventId_RewardData = 18201;
        public const int EventId_RewardUnLock = 18202;
        public const int EventId_RewardGetAward = 18203;
        public const int EventId_RewardAddedProgress = 18204;
        public const int EventId_RechargeData = 18301;
        public const int EventId_RechargeGetAward = 18302;
        public const int EventId_RefreshActiveData = 18401;
        public const int EventId_GetActiveTaskBox = 18402;
        public const int EventId_GetActiveTaskAward = 18403;
        public const int EventId_OneActiveTaskData = 18404;
        public const int EventId_OneActiveBoxData = 18405;

        /// <summary>
        /// Two ids numbered in the 51 range stand here in the middle of block 18. Three more
        /// Milepost ids, 50001 to 50003, are near the end of the class, so a change to that feature
        /// has to cover both places.
        /// </summary>
        public const int EventId_MilepostRefreshData = 51201;
        public const int EventId_MilepostRefreshCurrData = 51202;

        public const int EventId_RefreshVIPCardData = 18501;
        public const int EventId_BuyVIPCardSuccess = 18502;
        public const int EventId_GetVIPAwardSuccess = 18503;
        public const int EventId_FestivalRechargeData = 18701;
        public const int EventId_FestivalRechargeGetAward = 18702;
        public const int EventId_FestivaToMall = 18703;
        public const int EventId_FestivaTurntableData = 18704;
        public const int EventId_FestivaTurntableLottery = 18705;
        public const int EventId_FestivaTurntableShopData = 18706;
        public const int EventId_FestivaTurntableShopOneData = 18707;
        public const int EventId_FestivaTurntableStatus = 18708;
        public const int EventId_FestivaTurntableRecord = 18709;
        public const int EventId_FestivalSignData = 18710;
        /// <summary>
        /// Unlike the festival ids above, which differ by number, this one covers three steps by
        /// key: first filling the exchange data, refreshing it, and refreshing the currency.
        /// </summary>
        public const int EventId_FestivalExchange = 18801;
        public const string InitExchangeData = nameof(InitExchangeData);
        public const string RefreshExchangeData = nameof(RefreshExchangeData);
        public const string RefreshExchangeCurrency = nameof(RefreshExchangeCurrency);

        public const int EventId_TaskEvent = 19001;
        public const int EventId_AchieveEvent = 19002;
        public const string AchieveUpdateUI = nameof(AchieveUpdateUI);
        public const string AchieveStarUpdateUI = nameof(AchieveStarUpdateUI);
        public const string AchRefreshData = nameof(AchRefreshData);

        public const int EventId_PrivateChat = 20001;
        public const string PrivateChatInfo = nameof(PrivateChatInfo);
        public const string PrivateChatAdd = nameof(PrivateChatAdd);
        public const string PrivateChatRefused = nameof(PrivateChatRefused);

        public const int EventId_WelfareOnline = 21002;
        public const int EventId_WelfareRebateDiamond = 21003;
        public const int EventId_WelfareRebateStone = 21004;
        public const int EventId_WelfareRebateRefresh = 21005;
        public const int EventId_WelfareBuyRebate = 21006;
        public const int EventId_WelfareGetExchangeCode = 21007;
        public const int EventId_WelfareGetCurrOpenView = 21008;
        public const int EventId_WelfareGetSevenDaySignIn = 21009;
        public const int EventId_WelfareRefreshSevenDaySignIn = 21010;
        public const int EventId_WelfareGetStrengthen = 21011;
        public const int EventId_WelfareRefreshStrengthen = 21012;
        public const int EventId_WelfareRefreshAllData = 21013;
        public const int EventId_WelfareData = 21014;
        /// <summary>
        /// A literal that differs from the constant's name, so nameof cannot replace it without
        /// changing the value. The same goes for online_reward below.
        /// </summary>
        public const string SignDay = "sign";
        public const string OnlineReward = "online_reward";

        public const int EventId_PushGiftbagSelect = 22001;
        public const int EventId_PushGiftbagAdd = 22002;
        public const int EventId_PushGiftbagDel = 22003;

        public const int EventId_DragonTower = 23001;
        public const string DragonTowerInfo = nameof(DragonTowerInfo);
        public const string DragonTowerStart = nameof(DragonTowerStart);
        public const string DragonTowerEnd = nameof(DragonTowerEnd);
        public const string DragonTowerBuyPower = nameof(DragonTowerBuyPower);

        /// <summary>
        /// Search for both SavenDay and SevenDay when working on this block: four ids use the first
        /// spelling and 24006 the second. The number 24004 is not taken.
        /// </summary>
        public const int EventId_SavenDayRefreshAllData = 24001;
        public const int EventId_SavenDayBuyGiftBag = 24002;
        public const int EventId_SavenDayGetBoxReward = 24003;
        public const int EventId_SavenDayClsoe = 24005;
        public const int EventId_SevenDayRefreshData = 24006;

        public const int EventId_GiftEvent = 25001;
        public const string RequestGiftPrizes = nameof(RequestGiftPrizes);
        public const string BuyGiftCharge = nameof(BuyGiftCharge);

        public const int EventId_RushRankingSelectItem = 26001;
        public const int EventId_RushRankingDataRec = 26002;
        public const int EventId_RushRankingDataAdd = 26003;
        public const int EventId_RushRankingDataRemove = 26004;

        public const int EventId_System = 27001;
        public const string SystemOpen = nameof(SystemOpen);
        /// <summary>
        /// The text is RefreshMainCityBtn, without the Status of the identifier, so a search for
        /// the constant's name does not find raw uses of the key.
        /// </summary>
        public const string RefreshMainCityBtnStatus = "RefreshMainCityBtn";

        /// <summary>
        /// By number this falls in the same thousand as private chat, 20001, and so does
        /// EventId_GMSystemEvent with 20601. Here the thousand does not identify the feature.
        /// </summary>
        public const int EventId_RankEvent = 20301;
        public const string RequestRank = nameof(RequestRank);
        public const string RequestToWorship = nameof(RequestToWorship);

        public const int EventId_RedDot = 51001;
        public const string PullRedDotData = nameof(PullRedDotData);
        public const string RemoveRedDotID = nameof(RemoveRedDotID);
        public const string RemoveRedDotName = nameof(RemoveRedDotName);

        public const int EventId_CrossServerLeague = 30001;
        public const string CrossServerLeagueInfo = nameof(CrossServerLeagueInfo);
        public const string CrossServerLeagueRank = nameof(CrossServerLeagueRank);

        public const int EventId_FieldDropGold = 31001;
        public const int EventId_StartFight = 31002;
        public const int EventId_CallBoss = 31003;
        public const int EventId_BackBossStatus = 31004;
        public const int EventId_SynBossStatus = 31005;
        public const int EventId_KillBoss = 31006;
        public const int EventId_BackOtherFieldBossData = 31007;
        public const int EventId_BackBossRewardData = 31008;
        /// <summary>
        /// Separate from EventId_FieldDropGold, 31001, in spite of the near-identical name; the
        /// suffix Show is all that tells them apart when reading a call.
        /// </summary>
        public const int EventId_FieldDropGoldShow = 31009;

        public const int EventId_GMSystemEvent = 20601;
        public const string RequestGMSystem = nameof(RequestGMSystem);

        /// <summary>
        /// The tracking keys are written in lower case with underscores, and most are literals
        /// whose text differs from the identifier: StatisticsDungeonEnter holds enter_dungeon, with
        /// the words in the other order.
        /// </summary>
        public const int EventId_StatisticsTrack = 33001;
        public const string StatisticsAdStart = "ad_start";
        public const string StatisticsAdEnd = "ad_end";
        public const string StatisticsDungeonEnter = "enter_dungeon";
        public const string StatisticsDungeonCompleted = "dungeon_completed";
        public const string StatisticsDungeonFail = "dungeon_fail";
        /// <summary>
        /// This and the next two constants are in lower case because nameof turns the identifier
        /// into the text. Recasing them to match their neighbours would change the keys that are
        /// sent.
        /// </summary>
        public const string unlock_mercenary = nameof(unlock_mercenary);
        public const string mercenary_levelup = nameof(mercenary_levelup);
        public const string mercenary_reborn = nameof(mercenary_reborn);
        /// <summary>
        /// The double s is part of the text; another spelling would be another key.
        /// </summary>
        public const string StatisticsDissconnection = "dissconnection";

        public const int EventId_Guide = 34001;
        public const string GuideCloseForm = nameof(GuideCloseForm);
        public const string GuideEnd = nameof(GuideEnd);
        public const string GuideFinger = nameof(GuideFinger);
        /// <summary>
        /// The identifier, and with it the text, reads Unfore, whereas the next two keys have
        /// Unforce. A search for Unforce alone misses this one.
        /// </summary>
        public const string UnforeGuideFinger = nameof(UnforeGuideFinger);
        public const string UnforceGuideShow = nameof(UnforceGuideShow);
        public const string NextUnforceGuide = nameof(NextUnforceGuide);
        public const int EventId_GuideAlluvium = 34011;
        /// <summary>
        /// From here to EventId_GuideAlluviumFormClose the constants are string keys that go with
        /// 34011, despite the prefix of an id. Their text omits that prefix.
        /// </summary>
        public const string EventId_GuideAlluviumData = "GuideAlluviumData";
        public const string EventId_GuideAlluviumGetUnLockReward = "GuideAlluviumGetUnLockReward";
        public const string EventId_GuideAlluviumGetEventReward = "GuideAlluviumGetEventReward";
        public const string EventId_GuideAlluviumGoForm = "GuideAlluviumGoForm";
        public const string EventId_GuideAlluviumFormClose = "GuideAlluviumFormClose";
        public const int EventId_GuideAlluviumShowRedPoint = 34012;
        public const int EventId_GuideAlluviumPos = 34012;

        public const int EventId_PlumetaEvent = 35001;
        public const string Plumeta_CreateRoleStart = "CreateRoleStart";
        public const string Plumeta_CreateRoleEnd = "CreateRoleEnd";
        public const string Plumeta_RoleLoginStart = "RoleLoginStart";
        public const string Plumeta_RoleLoginEnd = "RoleLoginEnd";
        public const string Plumeta_ServerChooseStart = "ServerChooseStart";
        public const string Plumeta_ServerChooseEnd = "ServerChooseEnd";
        public const string Plumeta_UserPay = "UserPay";
        public const string Plumeta_UpdateLevel = "UpdateLevel";
        /// <summary>
        /// The one key of this group in lower case with an underscore; the others are in the form
        /// of CreateRoleStart. Comparison of strings in C# minds case, so keep it exactly.
        /// </summary>
        public const string Plumeta_GameStart = "game_start";
        public const string Plumeta_GetUidEnd = "GetUidEnd";

        public const int EventId_Battle_ClickGod = 36001;
        public const string ClickGod = nameof(ClickGod);

        public const int EventId_Sdk = 37001;
        /// <summary>
        /// Asking for a change of account and its success are two keys with the same id, so a
        /// handler that tests for the start of the text would take one for the other.
        /// </summary>
        public const string SdkChangeAccount = nameof(SdkChangeAccount);
        public const string SdkChangeAccountSuccess = nameof(SdkChangeAccountSuccess);
        public const string SdkBindMobilePhone = nameof(SdkBindMobilePhone);
        public const string ReloginChooseArea = nameof(ReloginChooseArea);

        public const int EventId_Notice = 38001;
        public const string NoticeRead = nameof(NoticeRead);
        public const string NoticeTVShow = nameof(NoticeTVShow);

        public const int EventId_EquipSet = 39001;
        public const string EquipSetInfo = nameof(EquipSetInfo);
        public const string EquipSetActive = nameof(EquipSetActive);
        public const string EquipSetEquip = nameof(EquipSetEquip);
        public const string EquipSetDel = nameof(EquipSetDel);

        public const int EventId_MiniGame = 40001;
        public const string MiniGameShowReward = nameof(MiniGameShowReward);
        public const string MiniGameGetReward = nameof(MiniGameGetReward);
        public const string MiniGameRefresh = nameof(MiniGameRefresh);
        /// <summary>
        /// The second id of the mini games. By the order of the list, results, tickets, exchange
        /// and ranking go with 40002, while showing and getting the reward and MiniGameRefresh go
        /// with 40001.
        /// </summary>
        public const int EventId_GameCenter = 40002;
        public const string MiniGameResult = nameof(MiniGameResult);
        public const string MiniGameStart = nameof(MiniGameStart);
        public const string MiniGameExchange = nameof(MiniGameExchange);
        public const string MiniGameExchangeList = nameof(MiniGameExchangeList);
        public const string RefreshTicket = nameof(RefreshTicket);
        public const string RefreshCanBuyTicket = nameof(RefreshCanBuyTicket);
        public const string MiniGameRefreshSize = nameof(MiniGameRefreshSize);
        public const string MiniGameRefreshRanking = nameof(MiniGameRefreshRanking);
        public const string MiniGameRefreshRankingReward = nameof(MiniGameRefreshRankingReward);
        public const string MiniGameAllGameRank = nameof(MiniGameAllGameRank);

        public const int EventId_BattleBox = 41001;
        public const string BattleBoxDrop = nameof(BattleBoxDrop);
        public const string BattleBoxReward = nameof(BattleBoxReward);
        public const string BattleBoxRefresh = nameof(BattleBoxRefresh);
        public const string BattleBoxUnlockSlot = nameof(BattleBoxUnlockSlot);
        public const string BattleBoxSelectBox = nameof(BattleBoxSelectBox);
        public const string BattleBoxDropNum = nameof(BattleBoxDropNum);
        public const string BattleBoxAdOpen = nameof(BattleBoxAdOpen);

        /// <summary>
        /// An id without the prefix, as is the next. The numbers 40301 and 40302 lie in the
        /// thousand of the mini games but belong to the first gift.
        /// </summary>
        public const int FirstGiftData = 40301;
        public const int ChangeFirstGiftData = 40302;

        public const int EventId_EquipUpgrade = 42001;
        public const string EquipUpgrade = nameof(EquipUpgrade);
        public const string EquipUpgradeSelectUpdate = nameof(EquipUpgradeSelectUpdate);

        public const int EventId_Ad = 43001;
        public const string AdInfo = nameof(AdInfo);
        public const string AdUpdateCount = nameof(AdUpdateCount);
        /// <summary>
        /// The end of an advert has two keys: AdEnd with 43001 and StatisticsAdEnd, whose text is
        /// ad_end, with the tracking id 33001. The texts differ, so one cannot replace the other.
        /// </summary>
        public const string AdEnd = nameof(AdEnd);

        /// <summary>
        /// An id, not a key. The same number is A_Event_Att2 in Constant.EventId, so name the
        /// constant in code and logs instead of writing 10101.
        /// </summary>
        public const int UserData = 10101;

        public const int AllAvatarData = 51601;
        public const int ChangeAvatarData = 51602;

        public const int EventId_VIPAllData = 44001;
        public const int EventId_VIPGetBoxReward = 44002;
        public const int EventId_VIPGetFreeReward = 44003;
        public const int EventId_VIPBuyGiftBag = 44004;
        public const int EventId_VIPGoMallForm = 44005;
        public const int EventId_VIPBroadcast = 44006;
        public const int EventId_VIPSelectPoint = 44007;

        public const int EventId_MergeServer = 45001;
        public const string MergeServerSystemInfo = nameof(MergeServerSystemInfo);
        /// <summary>
        /// Ends with the whole of SigninInfo, the key that goes with the ordinary sign-in id 46001.
        /// Testing for part of the text would mix up the two features.
        /// </summary>
        public const string MergeServerSigninInfo = nameof(MergeServerSigninInfo);
        public const string MergeServerSigninGetReward = nameof(MergeServerSigninGetReward);

        public const int EventId_Signin = 46001;
        public const string SigninInfo = nameof(SigninInfo);
        public const string SigninEnter = nameof(SigninEnter);

        public const int EventId_DayRechargeData = 47001;
        public const int EventId_DayRechargeGoForm = 47002;

        public const int EventId_Map = 48001;
        public const string CheckMapReward = nameof(CheckMapReward);
        public const string GetMapReward = nameof(GetMapReward);

        public const int EventId_WorldBoss = 49001;
        public const string WorldBossInfo = nameof(WorldBossInfo);
        public const string WorldBossStart = nameof(WorldBossStart);
        public const string WorldBossEnd = nameof(WorldBossEnd);
        public const string WorldBossRank = nameof(WorldBossRank);
        /// <summary>
        /// The turntable has its own id and tells its actions apart by key. The festival turntable
        /// does the same job the other way round, with an id for each action from 18704 to 18709,
        /// so code for one cannot be copied to the other unchanged.
        /// </summary>
        public const int EventId_WorldBossTurntable = 49002;
        public const string WorldBossTurntableData = nameof(WorldBossTurntableData);
        public const string WorldBossTurntableLottery = nameof(WorldBossTurntableLottery);
        public const string WorldBossTurntableShopData = nameof(WorldBossTurntableShopData);
        public const string WorldBossTurntableShopOneData = nameof(WorldBossTurntableShopOneData);
        public const string WorldBossTurntableStatus = nameof(WorldBossTurntableStatus);
        public const string WorldBossTurntableSwitch = nameof(WorldBossTurntableSwitch);
        public const string WorldBossTurntableRecord = nameof(WorldBossTurntableRecord);

        public const int EventId_MilepostAllData = 50001;
        public const int EventId_MilepostGoForm = 50002;
        public const int EventId_MilepostBoxData = 50003;

        public const int EventId_ShowMall = 52001;
        public const int EventId_FreeBox = 52002;
        public const int EventId_ShowFinish = 52003;
        public const string RefreshFreeBox = nameof(RefreshFreeBox);

        public const int EventId_MercenaryThree = 53001;
        public const string MercenaryThreeEnter = nameof(MercenaryThreeEnter);
        public const string MercenaryThreeSkillReset = nameof(MercenaryThreeSkillReset);
        /// <summary>
        /// The text says Update where the identifier says Select. Use the constant on both sides,
        /// since text typed from its name would not match.
        /// </summary>
        public const string MercenaryThreeSkillSelect = "MercenaryThreeSkillUpdate";
        public const string MercenaryThreeGuide = nameof(MercenaryThreeGuide);

        public const int EventId_SkyTreeRefreshData = 54001;
        public const int EventId_SkyTreeUnLockEffect = 54002;
        public const int EventId_SkyTreeUpgradeEffect = 54003;

        public const int EventId_PropsDeliveryRefreshData = 55001;

        /// <summary>
        /// The highest number among the feature blocks. Its key ArtifactRefreshAll begins with
        /// ArtifactRefresh, so here too the whole key has to be compared.
        /// </summary>
        public const int EventId_Artifact = 56001;
        public const string ArtifactRefreshAll = nameof(ArtifactRefreshAll);
        public const string ArtifactRefresh = nameof(ArtifactRefresh);
        public const string ArtifactExchangePiece = nameof(ArtifactExchangePiece);
    }
}
