namespace Tavoro.Hotfix;

/// <summary>What the row of a privilege card says. The area for store reviews promises nothing for ever.</summary>
static class CardTexts
{
    const int SummaryLength = 12;

    /// <summary>The beginning of the card's advantages.</summary>
    public static string Summary(GMPrivilegeCardInfo row) =>
        $"{ForThisArea(row.OtherEarnings[..Math.Min(row.OtherEarnings.Length, SummaryLength)].Replace('|', ','))}...";

    /// <summary>All of them, numbered.</summary>
    public static string[] Details(VIPCardContentData card, GMPrivilegeCardInfo row)
    {
        if (row.Type != VIPCardContentData.AttributeGroup) return [$"1.{ForThisArea(row.OtherEarnings)}"];

        var bonuses = card.mAttributeGain
            .Select(bonus => TempPropertyDao.Instance.GetProTips(bonus.pid, $"{bonus.values}", "FFFFFF", "FFCC34"));
        string[] automatic = (VIPCardType)card.mId switch
        {
            VIPCardType.RechargeSuperMonth => ["自动释放技能"],
            VIPCardType.RechargeLife => ["自动释放技能", "自动蓄力"],
            _ => [],
        };
        return [.. bonuses.Concat(automatic).Select((line, place) => $"{place + 1}.{line}")];
    }

    /// <summary>How long a card lasts as a whole.</summary>
    public static string Term(int id) =>
        id == (int)VIPCardType.FreeCard ? "有效期：15分钟"
        : !VIPCardDao.Instance.IsLifeCard(id) ? "有效期：30天"
        : Tool.IsReviewAreaId ? "有效期：180天"
        : "有效期：永久";

    static string ForThisArea(string text) => Tool.IsReviewAreaId ? text.Replace("永久", "") : text;
}
