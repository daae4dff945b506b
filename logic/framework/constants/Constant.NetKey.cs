namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Names of the HTTP commands, and keys of what is recorded about the connection.</summary>
    public static class NetKey
    {
        public const string Command_Time = "time";
        public const string AdviceGame = "adviceGame";
        public const string ComfirmMail = "comfirmMail";
        public const string Login = "playerLogin";
        public const string BannedFeedback = "bannedFeedback";
        public const string AccountLogin = "accountLogin";
        public const string TouristLogin = "touristLogin";
        public const string CertificationIdCard = "certificationIdCard";
        public const string PlumetaVerifySession = "plumetaVerifySession";
        public const string StatisticsStartGame = "startGame";
        public const string SendRate = "mSendRate";
        public const string OpenForm = "mOpenForm";
        public const string SendProtocol = "mSendProtocol";
        public const string LastOfflineTime = "mLastOfflineTime";
        public const string LastBackGameTime = "mLastBackGameTime";
        public const string LastReconnectCount = "mLastReconnectCount";
        public const string LastReconnectTime = "mLastReconnectTime";
        public const string SocketErrorMsg = nameof(SocketErrorMsg);
        public const string NoticeData = "noticeData";

        /// <summary>The setting that keeps the chosen address for the next start; empty for the configured one.</summary>
        public const string LastHttpUrl = nameof(LastHttpUrl);
    }
}
