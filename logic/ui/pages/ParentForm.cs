namespace Tavoro.Hotfix;

/// <summary>
/// A form that shows one of several pages, if it likes in the common frame and with a tab bar. A subclass chooses those in
/// <see cref="OnSetConfig"/>, hands over its pages in <see cref="OnInit"/>, and opens one in <see cref="UIBaseForm.OnOpen"/>.
/// </summary>
public abstract class ParentForm : UIBaseForm
{
    readonly List<ChildForm> childForms = [];
    Text? txtTitle;
    ChildForm? lastForm;

    /// <summary>The page that is shown.</summary>
    public ChildForm? CurrForm { get; private set; }

    /// <summary>Whether the form gets the common frame, with its title, close button and tab bar.</summary>
    protected bool HasCommonBg { get; set; }

    /// <summary>The layout of that frame. Features with a colour of their own bring one.</summary>
    protected string Frame { get; set; } = "Common/CommonBg";

    /// <summary>Whether the frame hides what lies behind it.</summary>
    protected bool UseBgImage { get; set; } = true;

    /// <summary>Whether the frame has a well at its foot.</summary>
    protected bool UseBgDown { get; set; }

    protected EnumNavType NavType { get; set; }

    /// <summary>The title; while it is empty, the name of the current page stands there.</summary>
    protected string Title { get; set; } = "";

    /// <summary>The root of the common frame.</summary>
    protected Node? tfCommonBgRoot { get; private set; }

    /// <summary>The tab bar. A form whose layout has its own sets it before <see cref="SetForms"/>.</summary>
    protected Nav? Nav { get; set; }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        OnSetConfig();
        base.OnInit(uiFormLogic, userData);
        if (HasCommonBg) BuildFrame();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        lastForm = CurrForm;
        CurrForm = null;
        CloseForm();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds) => CurrForm?.Update();

    /// <summary>Adds pages, in the order of their tabs.</summary>
    public void SetForms(params IEnumerable<ChildForm> forms)
    {
        childForms.AddRange(forms);
        childForms.ForEach(page => page.parent = this);
        Nav?.SetData(OnClickNav, childForms.Select(page => page.navData));
    }

    /// <summary>
    /// Opens a page unless it is the current one, and says whether it did; <paramref name="autoHide"/> closes the others.
    /// </summary>
    public bool OpenFormBySystemId(EnumSystemId systemId, bool autoHide = true) =>
        CurrForm?.systemId != systemId && ForceOpenFormBySystemId(systemId, autoHide);

    /// <summary>Opens a page even if it is the current one. For an id without a page it changes nothing and says so.</summary>
    public bool ForceOpenFormBySystemId(EnumSystemId systemId, bool autoHide = true)
    {
        if (PageOf(systemId) is not { } page) return false;
        if (autoHide) ClosePagesBut(page);
        Show(page);
        return true;
    }

    /// <summary>Opens the page that was shown when the form last closed, and says whether there was one.</summary>
    public bool ReopenForm()
    {
        if (lastForm is not { } page) return false;
        lastForm = null;
        Show(page);
        return true;
    }

    /// <summary>Follows a click on a tab; a locked feature tells the player when it opens.</summary>
    public void OnClickNav(EnumSystemId systemId)
    {
        if (SystemDao.Instance.SystemIsOpen(systemId, showTips: true)) OpenFormBySystemId(systemId);
    }

    public void CloseFormBySystemId(EnumSystemId systemId) => PageOf(systemId)?.CloseForm();

    /// <summary>Closes every page.</summary>
    public void CloseForm() => ClosePagesBut(null);

    /// <summary>Marks the tab of the current page.</summary>
    public void UpdateToggle()
    {
        if (CurrForm is { systemId: > 0 } page) Nav?.UpdateToggle(page.systemId);
    }

    public void UpdateTitle() => txtTitle?.Value = Title.Length > 0 ? Title : CurrForm?.navData.Info?.Name ?? "";

    /// <summary>
    /// The place to set <see cref="HasCommonBg"/>, <see cref="Frame"/>, <see cref="NavType"/>, <see cref="Title"/> and
    /// <see cref="UseBgImage"/>.
    /// </summary>
    protected virtual void OnSetConfig() { }

    /// <summary>Called after a page has opened.</summary>
    protected virtual void OnClickNavCallback(EnumSystemId systemId) { }

    ChildForm? PageOf(EnumSystemId systemId) => childForms.Find(page => page.systemId == systemId);

    void ClosePagesBut(ChildForm? kept)
    {
        foreach (var page in childForms.Where(page => page != kept)) page.CloseForm();
    }

    void Show(ChildForm page)
    {
        CurrForm = page;
        UpdateToggle();
        page.OpenForm();
        OnClickNavCallback(page.systemId);
        UpdateTitle();
    }

    void BuildFrame()
    {
        var frame = tfCommonBgRoot = Layouts.Instantiate(Frame, Node);
        frame.SendToBack();
        frame.SetActive("bgImage", UseBgImage);
        frame.SetActive("Bg/BgDown", UseBgDown || NavType is EnumNavType.Bottom or EnumNavType.Top2);
        frame.Find<Button>("Bg/Close").Clicked += Close;
        txtTitle = frame.Find<Text>("Bg/Title/Text");
        UpdateTitle();

        Nav = NavType switch
        {
            EnumNavType.Top => BuildNav("Common/TopNav", tabWidth: 210),
            EnumNavType.Top2 => BuildNav("Common/TopNav2", tabWidth: 190),
            EnumNavType.Bottom => BuildNav("Common/BottomNav", tabWidth: 190),
            _ => null,
        };

        Nav BuildNav(string layout, int tabWidth) => new(Layouts.Instantiate(layout, frame.Find("Bg"))) { width = tabWidth };
    }
}
