namespace Tavoro;

/// <summary>The names and numbers that the host shares with the server, the stores and the game logic.</summary>
public static class HostConstant
{
    public const string ProductName = "Tavoro";

    /// <summary>The package identifier that requests carry.</summary>
    public const string ApplicationId = "com.tavoro.game";

    /// <summary>The version of this program, as players read it.</summary>
    public const string VersionName = "1.1.1";

    /// <summary>The number of the resources that come with the program; releases count on from it.</summary>
    public const int PackagedResourceVersion = 1;

    /// <summary>Names of configuration values.</summary>
    public static class Config
    {
        /// <summary>The initialisation vector of the text cipher: 16 characters, no secret.</summary>
        public const string AesIv = "Tavoro-Text00001";

        /// <summary>The data node through which the game logic learns the package's game type.</summary>
        public const string GameTypeNode = "InternalGameType";

        /// <summary>The names of the advertising slots, by the numbers of <see cref="AdsType"/>.</summary>
        public static IReadOnlyList<string> AdName { get; } = ["", "顶部banner", "底部banner", "插屏广告", "激励视频", "", "全面屏"];
    }

    /// <summary>Keys and commands of the host's HTTP protocol.</summary>
    public static class NetKey
    {
        public const string AcceptEncoding = "lib-encoding";
        public const string RequestMsg = "requestMsg";
        public const string ResponseMsg = "responseMsg";

        // The keys of an envelope: on each line the legacy form first, the one in force last.
        public const string ActionName = "command", ActionName2 = "cmd", ActionName3 = "mCommand";
        public const string TimeName = "timestamp", TimeName2 = "mTimestamp";
        public const string NetData1 = "data", NetData2 = "mData";
        public const string Error1 = "error", Error2 = "mError";
        public const string ChannelIdKey1 = "channelId", ChannelIdKey2 = "mChannelId";
        public const string DeviceIdKey1 = "deviceId", DeviceIdKey2 = "mDeviceId";
        public const string PlayerIdKey1 = "playerId", PlayerIdKey2 = "mPlayerId";
        public const string VersionKey1 = "version", VersionKey2 = "mVersion";
        public const string GameTypeKey1 = "gameType", GameTypeKey2 = "mGameType";
        public const string VersionCodeKey1 = "versionCode", VersionCodeKey2 = "mVersionCode";

        public const string Time = "time", KeepHeartBeat = "keepHeartBeat", Hotfix = "hotterVersions";
        public const string FindCondition = "findCondition", FindDictionaryApi = "findDictionaryApi";
        public const string FindNotice = "findNotice", ReceiveNotice = "receiveNotice";
        public const string FindMail = "findMail", CheckMail = "checkMail", DeleteMail = "deleteMail";
        public const string FindLeaderBoard = "findLeaderBoard", FindCrossFirstRank = "findCrossFirstRank", UploadData = "uploadData";
        public const string ReceiveAward = "receiveAward", Lottery = "midAutumnLottery";
        public const string CheckAndEditName = "checkAndEditName", Advice = "advice";
    }

    /// <summary>Keys of the player's switches in <see cref="GMDictionaryData"/>; 0 is off.</summary>
    public static class Player
    {
        public const string UISoundSwitch = "UISoundSwitch";
        public const string GamingSoundSwitch = "GamingSoundSwitch";
        public const string MusicSwitch = "MusicSwitch";
    }

    /// <summary>The order in which waiting assets are loaded, higher first.</summary>
    public static class AssetPriority
    {
        public const int ConfigAsset = 100;
        public const int DataTableAsset = 100;
        public const int DictionaryAsset = 100;
        public const int EffectAsset = 80;
        public const int FontAsset = 50;
        public const int UIFormAsset = 50;
        public const int SoundAsset = 30;
        public const int UISoundAsset = 30;
        public const int MusicAsset = 20;
        public const int SceneAsset = 0;
    }
}
