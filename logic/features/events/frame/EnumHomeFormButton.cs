namespace Tavoro.Hotfix;

/// <summary>The entrances that have a name: rows of the table ActivityEnterInfo. The tutorial finds their buttons by these names.</summary>
public enum EnumHomeFormButton
{
    ActivityButton = 1,
    SevenDayButton = 2,
    GiftbagButton = 3,
    RankingButton = 4,
    WelfareButton = 5,
    FirstButton = 6,
    ActiveTaskButton = 7,
    CardButton = 8,
    FestivalButton = 9,
    MiniGameButton = 10,
    CrossServerLeague = 10701,
    AdBoxButton = 10902,
    FieldBossButton = 30501,
    EveryDayButton = 32000,
    MilpostButton = 32100,
    PlayActivitiesButton = 32300,
    MallButton = 40201,
    VIPSystemButton = 41001,
    MergeServer = 80100,
}
