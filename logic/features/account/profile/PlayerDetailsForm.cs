/*
 * Builds one cell for each row of the statistics table once, hides them all, and lets the server's
 * answer reveal those it has values for. Update starts each showing by asking; ShowDetails gets
 * the reply as an event, picks the value and has Spell turn it into text.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.PlayerDetailsInfo;

namespace Tavoro.Hotfix;

/// <summary>The second page of a profile: the statistics that the server holds. The player's own are worked out afresh.</summary>
sealed class PlayerDetailsForm : ItemRender<HeroInfo>
{
    /// <summary>The title of each group and the line of each statistic, by their ids.</summary>
    readonly Dictionary<int, Node> titles = [], lines = [];

    public PlayerDetailsForm(Node node) : base(node)
    {
        var list = node.Find("Info/Scroll View/Viewport/Content");
        // Cells are made in table order, with a title before the first row of its type, so rows of
        // one type must stand together to fall under their title.
        foreach (var row in Tables.All<GMPlayerStatisticsInfo>())
        {
            if (!titles.ContainsKey(row.TypeId))
            {
                titles[row.TypeId] = node.Find("Template/InfoTitleCell").Clone(list);
                var group = Tables.Row<GMPlayerStatisticsTypeInfo>(row.TypeId);
                titles[row.TypeId].SetText("TypeTitleName", group.Des);
                titles[row.TypeId].SetImage("Icon", group.Icon);
            }

            lines[row.Id] = node.Find("Template/InfoCell").Clone(list);
            lines[row.Id].Name = $"Statistic{row.Id}";
            lines[row.Id].SetText("InfoName", row.Des);
            lines[row.Id].SetImage("Icon", row.Icon);
        }
    }

    static ITableSource Tables => HotfixGameEntry.DataTable;

    public override void Update()
    {
        foreach (var cell in titles.Values.Concat(lines.Values)) cell.Active = false;
        // The upload goes first so that the server can answer the request below with the new
        // values.
        if (Data.mIsSelf) SocialDao.Instance.SendPlayerInfo();
        SocialDao.Instance.PullPlayerDetailsInfo(Data.mRoleId);
    }

    protected override void OnEnable() => Events.On<PlayerDetailsInfo>(EventId_PlayerDetail, RefreshPlayerDetail, ShowDetails);

    void ShowDetails(PlayerDetailsInfo details)
    {
        // A late answer for a profile shown earlier must not fill this one.
        if (details.mRoleId != Data.mRoleId) return;

        foreach (var entry in details.mInfos)
        {
            if (Tables.Find<GMPlayerStatisticsInfo>(entry.mKey) is not { } row) continue;

            titles[row.TypeId].Active = lines[row.Id].Active = true;
            var value = Data.mIsSelf ? GetSelfValue(row.Id, entry.mValue ?? "") : entry.mValue ?? "";
            lines[row.Id].SetText("InfoNumber", Spell(row, value));
        }
    }

    /// <summary>
    /// Stage and contest are read from the profile itself; for the rest, an empty string from
    /// SocialDao means that the server's value stands.
    /// </summary>
    string GetSelfValue(int infoId, string defaultValue) => infoId switch
    {
        HighestStage => $"{Data.mMaxMapLevel}",
        Contest => $"{Data.mContest}",
        _ => SocialDao.Instance.GetSelfValue(infoId) is [_, ..] own ? own : defaultValue,
    };

    string Spell(GMPlayerStatisticsInfo row, string value)
    {
        // Whole numbers, and text that does not parse as a big number, are shown as received,
        // though escaped. Of the others, ids below 1000 are formatted as properties.
        if (row.TypeId == WholeNumbers || !BigNum.TryParse(value, out var number)) return RichText.Escape(value);
        if (row.Id < FirstComputed) return TempPropertyDao.Instance.GetPropertyValueString(row.Id, number);
        return row.TypeId == Factors ? $"x{number.Show(isCurrency: false)}" : number.Show(isCurrency: Data.mIsSelf);
    }
}
