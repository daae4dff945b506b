namespace Tavoro.Hotfix;

/// <summary>A page of the welfare hall: its activity, and the feature that names its tab.</summary>
public sealed record WelfareNodeInfo(int Id, EnumSystemId SystemId)
{
    /// <summary>The activities.</summary>
    public const int SignIn = 17, Online = 18, Diamonds = 19, Stones = 20, Codes = 29, SevenDays = 30, Strengthening = 31;

    /// <summary>The rules of a page, as the activity table gives them.</summary>
    public static string RulesOf(int id) => StringUtils.ConvertPlaceholderN(ActivityDao.Instance.RulesOf(id));
}
