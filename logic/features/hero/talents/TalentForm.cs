/*
 * Draws the talent pages and turns clicks into added levels and requests. A click on a tab or a
 * talent sets what is chosen and runs UpdateInfo, which redraws the page, then the card, then the
 * buttons. Added levels live in the record that TalentDao keeps. Applying and resetting only send
 * requests; the screen follows when the answers raise the events bound in OnOpen.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Where talent points are spent, on four pages. Added levels count only once they are confirmed.</summary>
public sealed class TalentForm : UIBaseForm
{
    const int HelpId = 8;
    const int TabWidth = 210;
    const float PulseStrength = 0.25f, PulseSeconds = 0.3f;

    readonly Node main;
    readonly Nav nav;
    readonly TalentDetails details;
    readonly Button restore, reset, apply;
    readonly CountedAdvertButton adReset;
    readonly Page[] pages;

    Page page;

    public TalentForm(Node node)
    {
        main = node.Find("Main/Talent");
        pages = [.. main.Find("PageRoot").Children.Select((tree, index) => new Page(tree, index + 1, UpdateInfo))];
        page = pages[0];
        details = new(main.Find("InfoRoot"), OnClickAdd);
        (restore, apply) = (main.Find<Button>("ButtonRoot/Restore"), main.Find<Button>("ButtonRoot/Apply"));
        (reset, adReset) = (main.Find<Button>("ButtonRoot/Reset"), new(main.Find<Button>("ButtonRoot/AdReset")));
        _ = new Help(main.Find("BtnHelp"), HelpId);

        nav = new(node.Find("CommonBg/Bg/TopNav")) { width = TabWidth };
        nav.SetData(OnClickNav, pages.Select(each => new NavData(each.Tab)));
    }

    static TalentDao Talents => TalentDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        main.OnClick("ButtonRoot/Restore", OnClickRestore);
        main.OnClick("ButtonRoot/Apply", Talents.ReqUpgrade);
        main.OnClick("ButtonRoot/Reset", () => AdDao.Instance.UnlessPlaying(OnClickReset));
        main.OnClick("ButtonRoot/AdReset", OnClickAdReset);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_TalentUpdatePoint, UpdateInfo);
        Events.On(EventId_TalentUpgrade, OnConfirmed);
        Events.On(EventId_TalentReset, UpdateInfo);
        Events.On(EventId_Ad, AdUpdateCount, UpdateButton);

        // Levels left unconfirmed by an earlier opening are dropped before the choice of a tab
        // draws the page.
        Talents.RestoreTalent();
        var asked = Link.PageOf(userData, EnumSystemId.TalentPage1);
        // A tab that no page has falls back to the first page.
        nav.OnClick((Array.Find(pages, each => each.Tab == asked) ?? pages[0]).Tab);
    }

    void OnClickNav(EnumSystemId systemId)
    {
        page = pages.First(each => each.Tab == systemId);
        foreach (var each in pages) each.Node.Active = each == page;
        UpdateInfo();
    }

    void UpdateInfo()
    {
        var (name, spent) = (ParamDao.Instance.TalentPageStrs[page.Number - 1], Talents.GetSumTalentPointByGroup(page.Number, false));
        main.SetText("LevelBg/Level", $"<color=#484f5c>{name}等级 :  </color>{spent}");
        // The page goes first, because Refresh gives the chosen item the data that the card then
        // reads from it.
        page.Refresh();
        details.Show(page.Chosen.Data);
        UpdateButton();
    }

    void UpdateButton()
    {
        // Only confirmed points count, as in ReqReset: with 3 points added and none confirmed, the
        // resets stay barred while restore and apply are enabled.
        var hasNothingToReset = Talents.GetSumTalentPoint(excludeUpgrade: true) == 0;
        restore.SetDisable(Talents.SelectPoint == 0);
        apply.SetDisable(Talents.SelectPoint == 0);
        reset.SetDisable(hasNothingToReset);
        reset.Node.SetText("Num", $"{Talents.ResetCost}");
        adReset.Show(AdDao.Instance.GetLeftCount(TalentDao.ResetAdPlace), isBarred: hasNothingToReset);
    }

    void OnClickAdd()
    {
        // The answer to a confirmation or a reset sets all added levels back to 0, so a level
        // added while one is awaited would be lost.
        if (Talents.IsAsking || !Talents.CanAdd(page.Chosen.Data)) return;

        page.Chosen.Data.mAddLevel++;
        page.Chosen.Node.Pulse(PulseStrength, PulseSeconds);
        UpdateInfo();
    }

    void OnClickRestore()
    {
        Talents.RestoreTalent();
        UpdateInfo();
    }

    void OnConfirmed()
    {
        // The effect plays on the chosen talent, even if the confirmed levels belong to others.
        FxDao.Instance.PlayUpgrade(page.Chosen.Node);
        UpdateInfo();
    }

    static void OnClickReset()
    {
        // The price is checked before the question is shown, and the request goes out only through
        // the question's callback.
        if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, Talents.ResetCost)) return;

        UiManager.Instance.ShowTipsForm("", "重置会将您所有天赋的点数清零，是否继续？", Talents.ReqReset);
    }

    static void OnClickAdReset() => AdDao.Instance.PlayAd(TalentDao.ResetAdPlace);

    /// <summary>One tree. Its buttons take the page's rows in the table's order, and it remembers which was chosen.</summary>
    sealed class Page
    {
        /// <summary>
        /// Ids are kept instead of entries, because a relive brings a new record; Refresh looks the
        /// entries up again.
        /// </summary>
        readonly List<(TalentItem Item, int TalentId)> talents = [];

        public Page(Node node, int number, Action chosen)
        {
            (Node, Number) = (node, number);
            var rows = HotfixGameEntry.DataTable.All<GMTalentInfo>().Where(row => row.Group == number).ToList();
            if (rows.Count != node.Children.Count)
                GMDebug.LogError("TalentForm.UpdatePage.talentInfos.Length or dicTalentItem[currPage].Length is error");

            // Buttons beyond the rows are hidden, and Zip stops at the shorter side: 12 buttons
            // for 10 rows hide 2, while 10 buttons for 12 rows leave the last 2 rows without one.
            foreach (var spare in node.Children.Skip(rows.Count)) spare.Active = false;
            foreach (var (button, row) in node.Children.Zip(rows))
            {
                var item = new TalentItem(button);
                item.callback = _ =>
                {
                    Chosen = item;
                    chosen();
                };
                talents.Add((item, row.Id));
            }

            // The first talent without a parent is chosen at the start, so the card has something
            // to show. Rows and talents share one order, so the index fits both. Such a row must
            // exist and have a button, or this throws.
            Chosen = talents[rows.FindIndex(row => row.PId == 0)].Item;
        }

        public Node Node { get; }

        /// <summary>From 1.</summary>
        public int Number { get; }

        public EnumSystemId Tab => EnumSystemId.TalentPage1 + (Number - 1);

        public TalentItem Chosen { get; private set; }

        public void Refresh()
        {
            foreach (var (item, id) in talents) item.SetData(Talents.GetTalent(id));
            Chosen.Choose();
        }
    }
}
