namespace Tavoro;

/// <summary>The names and numbers that the host shares with the server, the stores and the game logic.</summary>
public static class HostConstant
{
    public const string ProductName = "Tavoro";

    /// <summary>The package identifier that requests carry.</summary>
    public const string ApplicationId = "com.tavoro.game";

    /// <summary>Names of configuration values.</summary>
    public static class Config
    {
        /// <summary>The initialisation vector of the text cipher: 16 characters, no secret.</summary>
        public const string AesIv = "Tavoro-Text00001";

        /// <summary>The data node through which the game logic learns the package's game type.</summary>
        public const string GameTypeNode = "InternalGameType";
    }

    /// <summary>Keys and commands of the host's HTTP protocol.</summary>
    public static class NetKey
    {
        public const string AcceptEncoding = "lib-encoding";
        public const string RequestMsg = "requestMsg";
        public const string ResponseMsg = "responseMsg";
        public const string Time = "time";
        public const string Hotfix = "hotterVersions";
        public const string FindCondition = "findCondition";
        public const string FindDictionaryApi = "findDictionaryApi";
        public const string FindNotice = "findNotice";
        public const string FindMail = "findMail";
        public const string CheckMail = "checkMail";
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
