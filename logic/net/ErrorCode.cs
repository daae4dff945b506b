/*
 * Names the codes that a server reply can carry. ErrorCodeDao uses a positive code as the id of a
 * row in the error table and shows that row's tip, so a value here must stay equal to its row's
 * id. Success is 0 and has no name here.
 */
namespace Tavoro.Hotfix;

/// <summary>The rows of the error table that serve every feature, and the login's. A feature names those of its own block.</summary>
public static class ErrorCode
{
    /// <summary>A refusal for which the player sees no tip.</summary>
    public const int Silent = -1;

    public const int NotEnoughGold = 1;
    public const int NotEnoughDiamonds = 2;
    public const int NotEnoughArticles = 3;
    public const int FeatureLocked = 4;
    public const int BadArgument = 5;
    public const int AlreadyClaimed = 6;
    public const int NotClaimable = 7;
    public const int TooFrequent = 8;
    public const int ServerFault = 9;
    /// <summary>
    /// The one code that does more than show a tip: when tips are on, ErrorCodeDao also raises
    /// ReLogin, once until a logout or a reconnection.
    /// </summary>
    public const int LoginInvalid = 10;
    public const int HighestLevel = 11;
    public const int DailyLimit = 12;
    public const int ActivityClosed = 13;
    public const int NoSuchRow = 14;
    public const int NoSuchRole = 15;
    /// <summary>
    /// The values have gaps. A number without a name still gets its tip if the table has a row for
    /// it.
    /// </summary>
    public const int BagFull = 17;
    public const int NameBlocked = 18;
    public const int NameLength = 19;
    public const int NameTaken = 20;
    public const int TextBlocked = 21;
    public const int TextEmpty = 22;
    public const int TextTooLong = 23;
    public const int NoRight = 24;
    public const int Outdated = 25;
    public const int WrongPrice = 26;
    public const int AlreadyOwned = 27;
    public const int NotInThisArea = 28;
    public const int Maintenance = 30;
    public const int LoggedInElsewhere = 32;
    public const int TooEarly = 33;
    public const int Expired = 34;
    public const int LevelTooLow = 35;
    public const int PrerequisiteMissing = 36;
    public const int BadCount = 37;
    public const int DiskFull = 41;
    public const int NotSaved = 42;

    public const int NoSuchArea = 10002;
    public const int Banned = 10004;
    public const int NotVerified = 10005;
}
