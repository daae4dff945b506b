/*
 * Checks how a ParentForm turns its pages and how a Nav lays out, marks and locks its tabs.
 * FormStage opens what MakeForm returns, by default a Book, whose pages count the events they hear
 * and whose Turns collect the navigation callbacks. OpenBook shows the form and steps the stage
 * before handing it out, while other tests build a Nav alone from its layout. Tabs and Marks read
 * the state off the node tree in both cases. The locks live in SystemDao.Instance, which the tests
 * share with the code under test.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;

public sealed class PageTests : IDisposable
{
    const EnumSystemId Mine = (EnumSystemId)10207, Pillage = (EnumSystemId)10208, Assist = (EnumSystemId)10209;

    readonly FormStage stage = new();

    public PageTests()
    {
        // Keeps locks out of the way of the pages; the tests about locks switch it off again.
        SystemDao.Instance.isOpenAllSystem = true;
        stage.MakeForm = _ => new Book();
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_tab_turns_the_page_and_the_form_reopens_where_it_was_left()
    {
        var book = OpenBook();
        Assert.Equal(("矿场", "Mining"), (book.ShownTitle, book.ShownPage));

        stage.Device.Tap(Tabs(book.Node)[1]);
        // A tap on the tab that is already open must not turn the page again, so Turns has one
        // Pillage. Its Mine comes from OnOpen, as opening a page by code calls back too.
        stage.Device.Tap(Tabs(book.Node)[1]);
        Assert.Equal(("掠夺", "Pillage"), (book.ShownTitle, book.ShownPage));
        Assert.Equal([false, true, false], Marks(book.Node));
        Assert.Equal([Mine, Pillage], book.Turns);

        stage.Device.Tap(book.Node.Find("CommonBg/Bg/Close"));
        Assert.Empty(stage.Open);
        // ReopenForm finds the page that was open at closing, so the fallback to Mine isn't taken.
        Assert.Equal("Pillage", OpenBook().ShownPage);
    }

    /// <summary>
    /// Without a usable link the form falls back to its mine page.
    /// </summary>
    [Theory]
    [InlineData(EnumSystemId.Unkown, "Mining")]
    [InlineData(Pillage, "Pillage")]
    public void A_link_chooses_the_page(EnumSystemId asked, string shown)
    {
        var form = new MiningExample();
        stage.MakeForm = _ => form;
        UiManager.Instance.ShowForm(UIFormId.Mining, asked);
        stage.Step();
        Assert.Equal(shown, form.CurrForm?.Node.Name);
    }

    /// <summary>
    /// The mine page was open first, and the battle page is then opened twice, the second time by
    /// force. One event must still count once, on the battle page only, and none after Close.
    /// </summary>
    [Fact]
    public void Only_the_open_page_hears_events_and_only_once()
    {
        var book = OpenBook();
        book.OpenFormBySystemId(Assist);
        book.ForceOpenFormBySystemId(Assist);
        // No page was set for this id, so the call returns false and leaves the open page as it
        // is.
        Assert.False(book.OpenFormBySystemId(EnumSystemId.Mining));
        GMNotification.PushNow(this, EventId_RefreshMoney);
        Assert.Equal("Battle", book.ShownPage);

        book.Close();
        GMNotification.PushNow(this, EventId_RefreshMoney);
        Assert.Equal([0, 0, 1], book.Pages.Select(page => page.Heard));
    }

    /// <summary>
    /// IsCanSend starts the hold itself whenever it answers true. Asking during the hold doesn't
    /// prolong it: refused after four steps, it is granted after the fifth. That grant starts a new
    /// hold, which CanSend ends without any step.
    /// </summary>
    [Fact]
    public void A_page_holds_back_requests_for_five_steps_or_until_the_answer()
    {
        var page = OpenBook().CurrForm!;
        Assert.True(page.IsCanSend());
        stage.Step(4);
        Assert.False(page.IsCanSend());
        stage.Step();
        Assert.True(page.IsCanSend());
        page.CanSend();
        Assert.True(page.IsCanSend());
    }

    [Fact]
    public void Five_tabs_share_the_row_and_a_sixth_that_opens_makes_it_scroll()
    {
        var (nav, ids) = (NewNav(), Enumerable.Range(1, 6).Select(id => new NavData((EnumSystemId)id)).ToArray());
        var view = nav.Node.Find<ScrollView>("Root");
        // With all systems open the lock on 6 would have no effect, and the row would start with
        // six tabs.
        SystemDao.Instance.isOpenAllSystem = false;
        SystemDao.Instance.SetLock(6, true);
        nav.SetData(ids);
        stage.Step();
        var shared = Tabs(nav.Node).Select(tab => tab.ScreenRect).ToArray();
        Assert.Equal((5, false), (shared.Length, view.Horizontal));
        Assert.Equal(nav.Node.ScreenRect.Max.X, shared[^1].Max.X, 0.1);

        // Six no longer fit, so the tabs take a fixed width of 260 and the row scrolls, still
        // starting at the same left edge.
        Unlock(6);
        Assert.Equal(Enumerable.Repeat(260f, 6), Tabs(nav.Node).Select(tab => tab.Width));
        Assert.Equal(shared[0].X, Tabs(nav.Node)[0].ScreenRect.X, 0.1);
        stage.Device.Drag(shared[3].Center, shared[1].Center);
        Assert.True(view.Offset.X > 200);

        // Back at five, the row must forget its scrolling and share the width as before. The
        // notice about system 6, which is no longer among the ids, must not bring its tab back.
        nav.SetData(ids[..5]);
        Unlock(6);
        Assert.Equal(shared, Tabs(nav.Node).Select(tab => tab.ScreenRect));
    }

    [Fact]
    public void A_chosen_tab_beyond_the_edge_comes_into_sight()
    {
        var nav = NewNav();
        // Set before SetData, which lays out the tabs.
        nav.buttonCount = 4;
        nav.SetData(Enumerable.Range(1, 6).Select(id => new NavData((EnumSystemId)id)));

        nav.OnClick((EnumSystemId)6);
        stage.Device.Wait(1);

        // The last tab ends within the row, give or take one unit, after a second for the
        // movement.
        Assert.True(Tabs(nav.Node)[^1].ScreenRect.Max.X <= nav.Node.ScreenRect.Max.X + 1);
    }

    [Fact]
    public void Locked_tabs_and_plain_buttons_report_their_click_and_leave_the_mark()
    {
        var (nav, clicks) = (NewNav(), new List<EnumSystemId>());
        var systems = TableSet.Shared.All<GMSystemInfo>();
        // Takes a system from the table that opens only above level 1, so it is still locked at
        // the start.
        var locked = (EnumSystemId)systems.First(row => row is { IsShow: true, UnlockType: 1, UnlockVal: > 1 }).Id;
        SystemDao.Instance.isOpenAllSystem = false;
        nav.SetData(clicks.Add, new NavData((EnumSystemId)1), new(locked), new((EnumSystemId)2, isButton: true));
        stage.Step();
        // Tabs returns an array, so the taps go to the three tabs found before the first of them.
        foreach (var tab in Tabs(nav.Node)) stage.Device.Tap(tab);

        Assert.Equal([(EnumSystemId)1, locked, (EnumSystemId)2], clicks);
        Assert.Equal([true, false, false], Marks(nav.Node));
        Assert.Equal([false, true, false], Tabs(nav.Node).Select(tab => tab.Find("Lock").Active));
    }

    /// <summary>
    /// Tabs are used again for other systems, so the special name has to give way to the index,
    /// here "0".
    /// </summary>
    [Fact]
    public void The_tab_of_the_achievements_has_the_name_that_the_tutorial_looks_for_only_while_it_is_that()
    {
        var nav = NewNav();
        nav.SetData(new NavData((EnumSystemId)31003));
        Assert.Equal("NavItemAch", Tabs(nav.Node)[0].Name);
        nav.SetData(new NavData(Mine));
        Assert.Equal("0", Tabs(nav.Node)[0].Name);
    }

    static Nav NewNav() => new(Layouts.Instantiate("Common/TopNav", Stage.Root));

    /// <summary>
    /// Recognises a tab by the nodes beneath it, since names vary. Hidden ones are left out, and
    /// the order is that of the tree, which the tests index from the left.
    /// </summary>
    static Node[] Tabs(Node root) => [.. root.SelfAndDescendants().Where(node => node.Active && node.TryFind("Select/Root/Name") != null)];

    static IEnumerable<bool> Marks(Node root) => Tabs(root).Select(tab => tab.Find("Select").Active);

    void Unlock(int systemId)
    {
        // The lock changes before the notice, so that whoever hears it already reads the new
        // state; the steps then let the row follow.
        SystemDao.Instance.SetLock(systemId, false);
        GMNotification.Push(this, EventId_System, SystemOpen, systemId);
        stage.Step(2);
    }

    Book OpenBook()
    {
        stage.Step();
        UiManager.Instance.ShowForm(UIFormId.Mining);
        stage.Step();
        return (Book)UiManager.Instance.GetUIFormById(UIFormId.Mining)!;
    }

    sealed class Book : ParentForm
    {
        public Page[] Pages { get; private set; } = [];

        public List<EnumSystemId> Turns { get; } = [];

        public string ShownTitle => Node.Find<Text>("CommonBg/Bg/Title/Text").Value;

        /// <summary>
        /// Single throws if no page or more than one is visible, so reading this also checks that
        /// pages exclude each other.
        /// </summary>
        public string ShownPage => Pages.Single(page => page.Node.ActiveInTree).Node.Name;

        public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
        {
            base.OnInit(uiFormLogic, userData);
            // The order matters: the tabs follow it, and tests address pages and tabs by index.
            Pages = [new(Node.Find("Main/Mining"), Mine), new(Node.Find("Main/Pillage"), Pillage), new(Node.Find("Main/Battle"), Assist)];
            SetForms(Pages);
        }

        public override void OnOpen(object? userData)
        {
            base.OnOpen(userData);
            if (!ReopenForm()) OpenFormBySystemId(Mine);
        }

        protected override void OnSetConfig()
        {
            HasCommonBg = true;
            NavType = EnumNavType.Bottom;
        }

        protected override void OnClickNavCallback(EnumSystemId systemId) => Turns.Add(systemId);
    }

    sealed class Page(Node node, EnumSystemId id) : ChildForm(node, id)
    {
        public int Heard { get; private set; }

        protected override void AddEvent() => Events.On(EventId_RefreshMoney, () => Heard++);
    }
}
