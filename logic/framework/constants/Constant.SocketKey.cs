/*
 * Gives names to the command codes shared with the game server, so that calling code refers to a
 * constant and not to a bare number. The codes are text, and GetBlack looks a command up in mBlack
 * by its exact characters. Since mBlack is built from these constants, renumbering one here
 * changes its entry there with no second edit. Client and server must agree on a code, so a value
 * can't be altered on this side alone. Constants are compiled into the code that uses them, so a
 * separately built assembly keeps the old text until it is rebuilt.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>The commands of the game server; each feature owns a block of a hundred.</summary>
    public static class SocketKey
    {
        /// <summary>
        /// A string and not an int: "010000" is the same number but would not match. The block
        /// starts at 00, and dividing by 100 gives its number, 100 for both 10000 and 10023.
        /// </summary>
        public const string Command_AllData = "10000";
        public const string Command_SystemRefresh = "10001";
        public const string Command_UserOffline = "10002";
        public const string Command_BackGameRefresh = "10003";
        public const string Command_GameData = "10004";
        public const string Command_OnlineSurplusTime = "10005";
        /// <summary>
        /// Listed in mBlack, so GetBlack("10006") returns true, while 10005 and 10007 on either
        /// side return false. The compiler accepts two constants with the same text; a new command
        /// that reused "10006" would be taken for this one there too.
        /// </summary>
        public const string Command_HeartBeat = "10006";
        public const string Command_EnterHome = "10007";
        public const string Command_SwitchData = "10008";
        public const string Command_PushOfflineData = "10009";
        /// <summary>
        /// Also in mBlack. Membership goes by the single code and not by a range, so another
        /// frequent report has to be added to that set by name.
        /// </summary>
        public const string Command_SendTempProperty = "10010";
        public const string Command_BanTips = "10011";
        /// <summary>
        /// A jump inside the block sets a group apart: 10011 is followed by 10021 to 10023. A loop
        /// from the first number to the last would meet values that have no constant here.
        /// </summary>
        public const string Command_AdInfo = "10021";
        public const string Command_AdStart = "10022";
        public const string Command_AdEnd = "10023";

        /// <summary>
        /// User, hero, money, map and battle commands share block 101, so the first word of a name
        /// does not tell which block it is in.
        /// </summary>
        public const string Command_UserData = "10101";
        public const string Command_BattleData = "10102";
        public const string Command_HeroRecovery = "10103";
        public const string Command_HeroUpgrade = "10104";
        public const string Command_HeroSkillUpgrade = "10105";
        public const string Command_HeroBuySSkill = "10106";
        public const string Command_HeroUseSSkill = "10107";
        /// <summary>
        /// mBlack holds this command and Command_StatisticsMoney, but not Command_CheckMoney, for
        /// which GetBlack returns false.
        /// </summary>
        public const string Command_UpdateMoney = "10108";
        public const string Command_CheckMoney = "10109";
        public const string Command_UpdateMP = "10110";
        public const string Command_HeroRename = "10111";
        public const string Command_PullHeroAniPart = "10112";
        public const string Command_PullFlyEvent = "10113";
        public const string Command_PullFlyEventReward = "10114";
        /// <summary>
        /// The numbers go on from 10114 to 10116 and then 10118. A number without a constant is not
        /// proved free, since the server has to give it the same meaning; settle it there before
        /// using it.
        /// </summary>
        public const string Command_PullRuntimeMsg = "10116";
        public const string Command_StatisticsMoney = "10118";
        /// <summary>
        /// In mBlack, unlike the battle commands 10122 to 10124 that follow it. A test on the range
        /// from 10121 to 10124 would treat alike what GetBlack tells apart.
        /// </summary>
        public const string Command_SaveMapLevel = "10121";
        public const string Command_BattleFail = "10122";
        public const string Command_BattleGetDorpReward = "10123";
        public const string Command_BattleKillEnemy = "10124";
        public const string Command_PushSkillStatus = "10131";

        public const string Command_MercenaryUpgradeLevel = "10202";
        public const string Command_MercenaryUpgradeSkill = "10203";
        public const string Command_MercenaryUpgradeEquip = "10204";
        public const string Command_MercenaryGetStoryReward = "10205";
        public const string Command_MercenaryUpgradeGodeEquip = "10206";
        /// <summary>
        /// Mining has no block of its own: 10210 to 10231 lie between the mercenary commands 10206
        /// and 10242. A filter on block 102 catches both features, yet misses Command_AssistMining
        /// at 50505.
        /// </summary>
        public const string Command_MiningUnLock = "10210";
        public const string Command_MiningOpenOrRefresh = "10211";
        public const string Command_MiningData = "10212";
        public const string Command_MiningHelp = "10213";
        public const string Command_MiningStart = "10214";
        public const string Command_MiningSpeed = "10215";
        public const string Command_MiningMiningGetReward = "10216";
        /// <summary>
        /// Subgroups start at a round ten: 10210 for mining, 10220 for its battles and 10230 for
        /// pillage. A new mining command belongs in the matching ten, so that the order of the list
        /// still shows the groups.
        /// </summary>
        public const string Command_MiningBattle = "10220";
        public const string Command_MiningBattleRecord = "10221";
        public const string Command_MiningBattleGetReward = "10222";
        public const string Command_MiningPillageData = "10230";
        public const string Command_MiningPillage = "10231";
        public const string Command_MercenaryThreeSkillReset = "10242";
        public const string Command_MercenaryThreeSkillSelect = "10243";

        public const string Command_EquipAdd = "10301";
        public const string Command_EquipDel = "10302";
        /// <summary>
        /// The whole name is also the start of Command_EquipAdd, Command_EquipSell and others, so
        /// search for it as a whole word when tracing its uses.
        /// </summary>
        public const string Command_Equip = "10303";
        public const string Command_EquipSell = "10304";
        public const string Command_EquipGM = "10305";
        public const string Command_EquipLock = "10306";
        /// <summary>
        /// The gem commands are not consecutive: 10307, 10308, 10310 and 10331, with
        /// Command_Strengthen at 10309 among them. A test from 10307 to 10310 would take in
        /// Strengthen and leave out GemOneKeyInlay.
        /// </summary>
        public const string Command_GemInlay = "10307";
        public const string Command_GemMerge = "10308";
        public const string Command_Strengthen = "10309";
        public const string Command_GemDemount = "10310";
        public const string Command_EquipSetInfo = "10311";
        public const string Command_EquipSetActive = "10312";
        public const string Command_EquipSetEquip = "10313";
        public const string Command_EquipSetDel = "10314";
        public const string Command_EquipUpgrade = "10321";
        public const string Command_GemOneKeyInlay = "10331";

        public const string Command_GodEquipData = "10401";
        public const string Command_GainGodEquip = "10402";
        public const string Command_SmashGodEquip = "10403";
        /// <summary>
        /// Differs from Command_MercenaryUpgradeGodeEquip, which is "10206" in the mercenary block.
        /// Both are plain strings, so passing one for the other compiles and sends a different
        /// command.
        /// </summary>
        public const string Command_UpgradeGodEquip = "10404";
        public const string Command_RebackFurnaceGodEquip = "10405";
        public const string Command_GetGodStoneNum = "10406";

        public const string Command_PetData = "10501";
        public const string Command_UpdateEggNum = "10502";
        public const string Command_HatchPet = "10503";
        public const string Command_ChangePet = "10504";
        public const string Command_PetAdvanced = "10505";
        public const string Command_PetUpgrade = "10506";
        public const string Command_PetFeed = "10507";

        public const string Command_ArtifactData = "10601";
        public const string Command_ArtifactUpgrade = "10602";
        public const string Command_ArtifactExchangePiece = "10603";

        public const string Command_CrossServerLeagueInfo = "10701";
        public const string Command_CrossServerLeagueRank = "10702";

        public const string Command_ArticleAdd = "10801";
        public const string Command_ArticleEditor = "10802";

        public const string Command_BattleBoxGet = "10901";
        public const string Command_BattleBoxOpen = "10902";
        public const string Command_BattleBoxReward = "10903";
        public const string Command_BattleBoxAdSpeedUp = "10904";
        public const string Command_BattleBoxDiamondOpen = "10905";
        public const string Command_BattleBoxDropNum = "10906";
        public const string Command_BattleBoxUnlockSlot = "10911";
        public const string Command_BattleBoxAdOpen = "10921";

        public const string Command_RspDailyBuff = "11001";

        /// <summary>
        /// From here the block numbers leave gaps: 110 is followed by 120 and then by 200. The
        /// position of a block in this list can't be computed from its number.
        /// </summary>
        public const string Command_CheckMapReward = "12001";
        public const string Command_GetMapReward = "12002";

        /// <summary>
        /// This block begins at 02. Command_PullPlayerInfo has a similar name but is "50504", among
        /// the chat commands.
        /// </summary>
        public const string Command_PullPlayerDetailsInfo = "20002";
        public const string Command_SendPlayerDetailsInfo = "20003";

        public const string Command_FriendList = "20101";
        public const string Command_FriendApplyList = "20102";
        public const string Command_FriendRecommendList = "20104";
        public const string Command_FriendAddFriend = "20105";
        public const string Command_FriendDelFriend = "20106";
        public const string Command_FriendGetPower = "20107";
        public const string Command_FriendGivePower = "20108";
        public const string Command_FriendAgreeFriend = "20109";
        public const string Command_FriendRefuseFriend = "20110";
        /// <summary>
        /// Private chat is numbered with the friends, while other chat commands are at 50501 and
        /// the union's at 20717. Code that deals with chat as a whole has to name commands from
        /// blocks 201, 207 and 505.
        /// </summary>
        public const string Command_PrivateChatInfo = "20121";
        public const string Command_PrivateChatSend = "20122";
        public const string Command_PrivateChatHaveRead = "20123";

        public const string Command_TalentUpdate = "20201";
        public const string Command_TalentUpgrade = "20202";
        public const string Command_TalentReset = "20203";

        public const string Command_Rank = "20301";
        public const string Command_RankWorship = "20302";

        public const string Command_DragonTowerInfo = "20401";
        public const string Command_DragonTowerStart = "20402";
        public const string Command_DragonTowerEnd = "20403";
        public const string Command_DragonTowerGetReward = "20404";
        public const string Command_DragonTowerBuyPower = "20405";

        public const string Command_MuseumData = "20501";
        public const string Command_BulidMuseumEquip = "20502";
        public const string Command_UpgradeMuseumSet = "20503";
        public const string Command_GetMuseumSet = "20504";

        /// <summary>
        /// The preceding block is 205, so 206 has no constants here. Names in this block don't
        /// share one form: Command_JoinUnion and Command_KickUnion end with the word that others
        /// begin with.
        /// </summary>
        public const string Command_UnionData = "20701";
        public const string Command_UnionRandomName = "20702";
        public const string Command_UnionDataAdd = "20703";
        public const string Command_JoinUnion = "20704";
        public const string Command_LeaveUnion = "20705";
        public const string Command_KickUnion = "20706";
        public const string Command_UnionListData = "20707";
        public const string Command_UnionTaskData = "20708";
        public const string Command_UnionTaskTypeData = "20709";
        public const string Command_UnionOtherData = "20710";
        public const string Command_UnionApplicationData = "20711";
        public const string Command_UnionApprove = "20712";
        public const string Command_UnionDonate = "20713";
        public const string Command_UnionShopId = "20714";
        public const string Command_UnionBuyProp = "20715";
        /// <summary>
        /// From 20716 to 20723 the names begin with Command_Unino, before and after that with other
        /// forms. A search for "Union" alone misses these eight; the number, 207 after division by
        /// 100, finds the whole block.
        /// </summary>
        public const string Command_UninoChangePos = "20716";
        public const string Command_UninoChat = "20717";
        public const string Command_UninoChatList = "20718";
        public const string Command_UninoBackChat = "20719";
        public const string Command_UninoAddActivity = "20720";
        public const string Command_UninoBackReward = "20721";
        public const string Command_UninoChallengeBoss = "20722";
        public const string Command_UninoAnnouncement = "20723";
        public const string Command_UnionDeclaration = "20724";
        public const string Command_UnionBossGetHurt = "20725";
        public const string Command_UnionClearAppect = "20726";
        public const string Command_ChangeUnionStatus = "20727";
        /// <summary>
        /// Nothing in the name points to the union, but 20728 / 100 gives 207, the same block as
        /// Command_UnionDonate at 20713.
        /// </summary>
        public const string Command_AllDonate = "20728";

        public const string Command_RefresActivityState = "30001";

        /// <summary>
        /// Field boss commands run without a gap from 30501 to 30508, but two more names,
        /// Command_AssistFieldBoss and Command_UnionFieldBoss, are in block 505. A change that
        /// concerns the feature should look at both places.
        /// </summary>
        public const string Command_PullFieldBoss = "30501";
        public const string Command_CallFieldBoss = "30502";
        public const string Command_StartFieldBoss = "30503";
        public const string Command_HelpFieldBoss = "30504";
        public const string Command_SynFieldBoss = "30505";
        public const string Command_KillFieldBoss = "30506";
        public const string Command_BackFieldBoss = "30507";
        public const string Command_BackFieldBossRewardData = "30508";

        public const string Command_PushSevenDayEventId = "30801";
        public const string Command_SevenDayRewardTask = "30802";
        public const string Command_SevenDayRewardBox = "30803";
        public const string Command_SevenDayBuyGiftbag = "30804";
        public const string Command_SevenDayAllData = "30805";

        /// <summary>
        /// Not to be mixed up with Command_PushTaskData, "50802", or Command_UnionTaskData,
        /// "20708": three sets of task commands exist, each in a block of its own.
        /// </summary>
        public const string Command_ActiveTaskData = "31001";
        public const string Command_GetActiveTaskBox = "31002";
        public const string Command_GetActiveTaskAward = "31003";
        public const string Command_PushActiveTaskData = "31004";

        public const string Command_AllActivityEnter = "31301";
        public const string Command_GetActivityEnterData = "31302";
        public const string Command_RefreshActivityEnter = "31304";

        public const string Command_SlotsData = "31401";
        public const string Command_SlotsRecordData = "31402";
        public const string Command_SlotsLottery = "31403";
        public const string Command_SlotsAddLotteryTime = "31404";
        public const string Command_SlotsGetBestAward = "31405";

        public const string Command_SnatchTreasureData = "31501";
        public const string Command_SnatchTreasureLottery = "31502";
        public const string Command_SnatchTreasureRefreshData = "31503";
        /// <summary>
        /// The last digits have no common meaning across blocks: GetBestAward ends in 04 here and
        /// in 05 for the slots. Build a code from its constant, not from a block number plus an
        /// offset.
        /// </summary>
        public const string Command_SnatchTreasureGetBestAward = "31504";

        public const string Command_RewardData = "31601";
        public const string Command_RewardUnLock = "31602";
        public const string Command_RewardGetAward = "31603";
        public const string Command_RewardAddedProgress = "31604";

        public const string Command_RushRankingData = "31701";
        public const string Command_RushRankingAdd = "31702";

        /// <summary>
        /// Recharge names occur in several blocks: 31801 here, 31901 for the festival, 40304 for
        /// the first recharge and 100101 for every day. Check the prefix before reusing a handler.
        /// </summary>
        public const string Command_RechargeData = "31801";
        public const string Command_RechargeGetAward = "31802";

        public const string Command_FestivalRechargeData = "31901";
        public const string Command_FestivalRechargeGetAward = "31902";

        public const string Command_FestivalExchangeData = "32001";
        public const string Command_FestivalExchangeGetAward = "32002";
        public const string Command_FestivalExchangeProp = "32003";

        /// <summary>
        /// The six commands have the same endings, in the same order, as Command_TurntableData and
        /// those after it. Each differs from its counterpart by 68281, as in 32220 and 100501 or
        /// 32225 and 100506, so a new operation for both should be added to both lists.
        /// </summary>
        public const string Command_WorldBossTurntableData = "32220";
        public const string Command_WorldBossTurntableLottery = "32221";
        public const string Command_WorldBossTurntableRefresh = "32222";
        public const string Command_WorldBossTurntableShopData = "32223";
        public const string Command_WorldBossTurntableShopExchange = "32224";
        public const string Command_WorldBossTurntableRecordData = "32225";

        public const string Command_RefreshVIPCardData = "40101";
        public const string Command_BuyVip = "40102";
        /// <summary>
        /// Close to Command_VipGetEveryDayReward in name and in digits: "40103" here, "41003"
        /// there. Blocks 401 and 410 both hold VIP commands.
        /// </summary>
        public const string Command_GetVipEveryDayAward = "40103";
        public const string Command_RefreshVIPCardOneData = "40104";

        public const string Command_BuyMall = "40201";
        public const string Command_RspRewardMall = "40202";
        public const string Command_RewardMall = "40203";
        public const string Command_BuyCharge = "40204";
        public const string Command_RequsetGiftPrizes = "40205";
        public const string Command_MallBuyArticle = "40206";
        public const string Command_ReqRefreshGiftPrizes = "40207";
        public const string Command_MallToPayStatus = "40208";
        public const string Command_MallOpenFreeBox = "40211";
        public const string Command_MallSpeedUpFreeBox = "40212";

        public const string Command_FirstGiftData = "40301";
        public const string Command_ChangeFirstGiftData = "40302";
        /// <summary>
        /// Takes up 40303 between the first gift and the first recharge commands, so a new command
        /// in this block needs another number.
        /// </summary>
        public const string Command_Test = "40303";
        public const string Command_FirstRechargeData = "40304";
        public const string Command_FirstRechargeGetReward = "40305";

        public const string Command_WelfareOnlineReward = "40802";
        public const string Command_WelfareDiamondReward = "40803";
        public const string Command_WelfareStoneReward = "40804";
        public const string Command_WelfareExchangeCodeReward = "40805";
        /// <summary>
        /// The one welfare command in mBlack; requests for rewards in this block, such as 40802,
        /// get false from GetBlack.
        /// </summary>
        public const string Command_WelfarePushOnlineData = "40806";
        public const string Command_WelfareBuyRebateResult = "40807";
        public const string Command_WelfareGetSevenDaySignInData = "40808";
        public const string Command_WelfareSevenDaySignInReward = "40809";
        public const string Command_WelfareGetStrengthenData = "40810";
        public const string Command_WelfareStrengthenReward = "40811";
        public const string Command_WelfareRefreshData = "40812";
        public const string Command_WelfareGetDiamondsData = "40813";
        /// <summary>
        /// Commands for merged servers share the welfare block and skip from 40814 to 40818, so
        /// block 408 does not stand for welfare names alone.
        /// </summary>
        public const string Command_MergeServerSystemInfo = "40814";
        public const string Command_MergeServerSigninInfo = "40818";
        public const string Command_MergeServerSigninGetReward = "40819";

        public const string Command_PushGiftbagAdd = "40901";
        public const string Command_PushGiftbagDel = "40902";
        public const string Command_PullAllGiftbagData = "40903";

        public const string Command_VipAllData = "41001";
        public const string Command_VipGetBoxReward = "41002";
        public const string Command_VipGetEveryDayReward = "41003";
        public const string Command_VipBuyGiftBag = "41004";

        public const string Command_SettingFeedback = "50101";
        /// <summary>
        /// In mBlack, though its neighbours 50101 and 50103 are not.
        /// </summary>
        public const string Command_SettingStatistics = "50102";
        public const string Command_RequestPlayerProperty = "50103";
        public const string Command_PullPlayerSetting = "50104";
        public const string Command_PushPlayerSetting = "50105";

        public const string Command_PushGuideData = "50201";
        public const string Command_GuideGiveGoods = "50202";
        public const string Command_GuideSkip = "50203";
        /// <summary>
        /// The guide block is split by tens: 50201 for general steps, 50211 for Alluvium and 50221
        /// for System. Keep a new command within its ten.
        /// </summary>
        public const string Command_GuideAlluviumData = "50211";
        public const string Command_GuideAlluviumInfo = "50212";
        public const string Command_GuideAlluviumGetUnLockReward = "50213";
        public const string Command_GuideAlluviumGetEventReward = "50214";
        public const string Command_GuideSystemInfo = "50221";
        public const string Command_GuideSystemGetReward = "50222";

        public const string Command_SendOfflineProfit = "50401";

        public const string Command_AllChatData = "50501";
        public const string Command_PushChatData = "50502";
        public const string Command_SendChatData = "50503";
        public const string Command_PullPlayerInfo = "50504";
        /// <summary>
        /// From here to 50509, apart from Command_ChangePic, the chat block names features whose
        /// main commands are elsewhere: mining at 10210, the field boss at 30501 and the world boss
        /// at 100700.
        /// </summary>
        public const string Command_AssistMining = "50505";
        public const string Command_AssistFieldBoss = "50506";
        public const string Command_ChangePic = "50507";
        public const string Command_WorldBoss = "50508";
        public const string Command_UnionFieldBoss = "50509";

        public const string Command_AllMail = "50701";
        public const string Command_ReadMail = "50702";
        public const string Command_OneKeyMail = "50703";
        public const string Command_DeleteMails = "50704";

        public const string Command_TaskReward = "50801";
        public const string Command_PushTaskData = "50802";

        public const string Command_AchieveReward = "50901";
        public const string Command_AchieveStarReward = "50902";
        public const string Command_PushAchieveData = "50903";
        public const string Command_GetAchieveData = "50904";

        /// <summary>
        /// mBlack holds this and Command_PullOneRedDot, but not Command_ClearRedDot, so the three
        /// codes of the block do not get the same answer from GetBlack.
        /// </summary>
        public const string Command_PullRedDot = "51001";
        public const string Command_PullOneRedDot = "51002";
        public const string Command_ClearRedDot = "51003";

        public const string Command_NoticeData = "51101";
        public const string Command_NoticeRead = "51102";
        public const string Command_NoticeTV = "51103";

        /// <summary>
        /// One letter order apart from Command_MilepostAllData, "100401". Both lists have an
        /// AllData command, so a wrong pick compiles; compare the number as well.
        /// </summary>
        public const string Command_MailpostAllData = "51201";
        public const string Command_MailpostCurrData = "51202";
        public const string Command_MailpostGetReward = "51203";
        public const string Command_MailpostPushData = "51204";

        /// <summary>
        /// In mBlack, while Command_RefreshTaskEventData, the next code, is not.
        /// </summary>
        public const string Command_SynchronizationTaskEventData = "51401";
        public const string Command_RefreshTaskEventData = "51402";

        public const string Command_AvatarInfo = "51601";
        public const string Command_ChangeAvatarBadgeInfo = "51602";
        public const string Command_ChangeAvatarFrameInfo = "51603";
        public const string Command_ChangeAvatarLockBadgeInfo = "51604";
        public const string Command_ChangeAvatarLockFrameInfo = "51605";

        public const string Command_SkyTreeData = "51901";
        public const string Command_SkyTreeGetReward = "51902";
        public const string Command_SkyTreeUnLock = "51903";
        public const string Command_SkyTreeUpgrade = "51904";
        public const string Command_SkyTreeSwitch = "51905";

        /// <summary>
        /// The sole command of its block; Command_EquipGM is kept with the equipment at 10305.
        /// </summary>
        public const string Command_GMSystem = "60201";

        public const string Command_PullMiniGameReward = "70001";
        public const string Command_GetMiniGameReward = "70002";
        public const string Command_PlayMiniGame = "70003";
        public const string Command_PushMiniGameScore = "70004";
        public const string Command_GetMiniGameExchangeList = "70005";
        public const string Command_ExchangeMiniGameReward = "70006";
        public const string Command_BuyTicket = "70007";
        public const string Command_CheckTicket = "70008";
        public const string Command_CheckMiniGameRanking = "70009";
        public const string Command_CheckMiniGameRankingReward = "70010";
        public const string Command_CheckAllGameRank = "70011";

        /// <summary>
        /// Codes have six digits from here on, so a block can't be read from the first three
        /// characters: "10006" and "100101" both begin with "100", while division by 100 gives 100
        /// and 1001. Sorting as text also puts "100101" before "10101".
        /// </summary>
        public const string Command_EveryDayRechargeData = "100101";
        public const string Command_EveryDayRechargeGet = "100102";

        /// <summary>
        /// Sign-in names are spread over four blocks: 40808 in welfare, 40818 for merged servers,
        /// 100301 here and 100601 for the festival.
        /// </summary>
        public const string Command_SigninInfo = "100301";
        public const string Command_SigninEnter = "100302";

        public const string Command_MilepostAllData = "100401";
        public const string Command_MilepostTaskReward = "100402";
        public const string Command_MilepostBoxReward = "100403";
        public const string Command_MilepostOneData = "100404";

        public const string Command_TurntableData = "100501";
        public const string Command_TurntableLottery = "100502";
        public const string Command_TurntableRefresh = "100503";
        public const string Command_TurntableShopData = "100504";
        public const string Command_TurntableShopExchange = "100505";
        public const string Command_TurntableRecordData = "100506";

        public const string Command_FestivalSignInData = "100601";
        public const string Command_FestivalSignInGetReward = "100602";
        public const string Command_FestivalSignInagain = "100603";

        /// <summary>
        /// Begins at 00, unlike its neighbours. The order also differs from the dragon tower's:
        /// after Info, Start and End comes BuyPower here, at 100703, but GetReward there, at 20404.
        /// </summary>
        public const string Command_WorldBossInfo = "100700";
        public const string Command_WorldBossStart = "100701";
        public const string Command_WorldBossEnd = "100702";
        public const string Command_WorldBossBuyPower = "100703";
        public const string Command_WorldBossRank = "100704";
        public const string Command_WorldBossGetReward = "100705";

        /// <summary>
        /// Follows the world boss block, which ends at 100705; 100801 / 100 gives 1008, a block of
        /// its own.
        /// </summary>
        public const string Command_PropsDeliveryData = "100801";
        public const string Command_PropsDeliveryLotttery = "100802";
    }
}
