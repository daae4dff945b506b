using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The game logic's way to forms: it opens and closes them by id, knows the open ones, and remembers the way back.</summary>
public sealed partial class UiManager : Singleton<UiManager>
{
    readonly Dictionary<int, UIBaseForm> mOpenFormList = [];

    /// <summary>The forms that were reached from another, each with the link to return to.</summary>
    readonly Stack<(int SerialId, Link Back)> stack = [];

    /// <summary>The host's forms. Where the logic runs without a host, nothing opens.</summary>
    UIComponent? Forms { get; set; }

    /// <summary>The logic of every open form.</summary>
    public IReadOnlyCollection<UIBaseForm> OpenForms => mOpenFormList.Values;

    /// <summary>Opens a form, which gets a <see cref="Link"/> with the data.</summary>
    public void ShowForm(UIFormId uIFormId, object? data = null) => ShowForm(uIFormId, EnumSystemId.Unkown, data);

    /// <summary>Opens a form at one of its pages.</summary>
    public void ShowForm(UIFormId uIFormId, EnumSystemId systemId, object? data = null) => Open(new(uIFormId, systemId, data));

    /// <summary>Opens the main form of a feature, which has the feature's id.</summary>
    public void ShowForm(EnumSystemId uIFormId, EnumSystemId systemId = EnumSystemId.Unkown, object? data = null) =>
        ShowForm((UIFormId)uIFormId, systemId, data);

    /// <summary>Opens a form, which gets the data as it is, without a link.</summary>
    public void OldShowForm(UIFormId uIFormId, object? data = null) => Forms?.OpenUIForm(uIFormId, data);

    /// <summary>Opens forms for which the player hasn't asked. They are to be seen before they take his taps.</summary>
    public void ShowUnasked(Action show)
    {
        Forms?.OpensUnasked = true;
        try { show(); }
        finally { Forms?.OpensUnasked = false; }
    }

    /// <summary>
    /// Opens a form whose closing returns to <paramref name="backLink"/>; with <paramref name="autoHide"/> that form closes meanwhile.
    /// </summary>
    public void SkipForm(Link? link, Link? backLink, bool autoHide = true)
    {
        if (link is null || backLink is null)
        {
            Log.Error("UiManager.SkipForm link or backLink is null");
            return;
        }

        if (Open(link) is { } serialId) stack.Push((serialId, backLink));
        if (autoHide) CloseBehind(backLink.uiFormId, link.uiFormId);
    }

    /// <inheritdoc cref="SkipForm(Link, Link, bool)"/>
    public void SkipForm(UIFormId formId, UIFormId backFormId, bool autoHide = true) =>
        SkipForm(new Link(formId), new(backFormId), autoHide);

    /// <summary>Closes a form without sound and without going back; one that is still loading does not open.</summary>
    public void CloseForm(UIFormId uIFormId) => Forms?.CloseUIForm(uIFormId);

    /// <inheritdoc cref="CloseForm(UIFormId)"/>
    public void CloseForm(EnumSystemId systemId) => CloseForm((UIFormId)systemId);

    /// <summary><see cref="CloseForm(UIFormId)"/> for a form that may just as well not be there.</summary>
    public void CloseFormIfOpen(UIFormId uIFormId)
    {
        if (IsOpenOrLoading(uIFormId)) CloseForm(uIFormId);
    }

    /// <summary><see cref="UIBaseForm.CloseBehind"/> for a form that may just as well not be there.</summary>
    public void CloseBehind(UIFormId uIFormId, UIFormId next, bool inAnyCase = false)
    {
        if (GetUIFormById(uIFormId) is { } form) form.CloseBehind(next, inAnyCase);
        else CloseFormIfOpen(uIFormId);
    }

    /// <summary>Opens the form to which a closing one returns, without a fade. One that was away for long must load first.</summary>
    public void GoBack(Link link) => Open(link with { IsWayBack = true });

    public void CloseFormBySerialId(int serialId) => Forms?.CloseUIForm(serialId);

    /// <summary>Closes all that lies over the home screen, but for the form with the serial id <paramref name="white"/>.</summary>
    public void CloseAllFormOutsideDefaultGroup(int white = 0) => CloseAll(form => IsOverHome(form) && form.SerialId != white);

    /// <summary>Closes all that lies over an open panel of the home screen.</summary>
    public void Uncover(UIFormId panel)
    {
        var form = GetTavoroUIFormById(panel);
        CloseEach(other => IsOverHome(other) && other != form);
    }

    public void CloseAllForm() => CloseAll(_ => true);

    /// <summary>The host's side of an open form.</summary>
    public UGuiForm? GetForm(UIFormId uIFormId) => Forms?.GetUIForm(uIFormId);

    /// <inheritdoc cref="GetForm(UIFormId)"/>
    public UGuiForm? GetForm(EnumSystemId systemId) => GetForm((UIFormId)systemId);

    public bool HasForm(UIFormId uIFormId) => GetForm(uIFormId) != null;

    public bool HasForm(EnumSystemId systemId) => HasForm((UIFormId)systemId);

    /// <summary>Whether a form has been asked for and is not open yet.</summary>
    public bool IsLoading(UIFormId formId) => Forms?.IsLoadingUIForm(formId) == true;

    public bool IsOpenOrLoading(UIFormId formId) => HasForm(formId) || IsLoading(formId);

    /// <summary>The logic of the open form of an asset.</summary>
    public UIBaseForm? GetUIForm(string assetName) => mOpenFormList.Values.FirstOrDefault(form => form.UIFormAssetName == assetName);

    /// <summary>The logic of an open form.</summary>
    public UIBaseForm? GetUIFormById(UIFormId formId) => UIExtension.AssetOf(formId) is { } asset ? GetUIForm(asset) : null;

    /// <summary>The record of an open form.</summary>
    public UIForm? GetTavoroUIFormById(UIFormId formId) => GetUIFormById(formId)?.UIForm;

    public bool HasUIForm(string assetName) => GetUIForm(assetName) != null;

    public bool HasUIForm(UIFormId formId) => GetUIFormById(formId) != null;

    /// <summary>Gives the manager the forms of the host.</summary>
    internal void Attach(UIComponent forms)
    {
        Forms = forms;
        forms.OpenFailed += _ => AdvanceAutoForms();
    }

    /// <summary>
    /// Reopens the form that a closing one was reached from, and gives its id. The closing of any other form forgets the whole way back.
    /// </summary>
    internal UIFormId? WalkBackFrom(int serialId)
    {
        if (stack.TryPeek(out var top) && top.SerialId == serialId && top.Back.uiFormId > 0)
        {
            GoBack(stack.Pop().Back);
            return top.Back.uiFormId;
        }

        stack.Clear();
        return null;
    }

    private protected override void OnCreated()
    {
        var events = new Subscriptions();
        events.Add(UIEventArgs.EventId, OnUIHandle);
        events.On(EventId_CloseForm, AdvanceAutoForms);
        events.On(EventId_Guide, GuideEnd, ShowAuto);
        events.On<object?>(EventId_LoadingOpenForm, readyForm => awaited?.Hear(readyForm));
    }

    int? Open(Link link)
    {
        GetUIFormById(link.uiFormId)?.StayOpen();
        return Forms?.OpenUIForm(link.uiFormId, link);
    }

    static bool IsOverHome(UIForm form) => form.UIGroup.Name != Constant.UIGroupName.Default;

    void CloseAll(Func<UIForm, bool> isMeant)
    {
        CloseEach(isMeant);
        GMNotification.Push(this, EventId_Home, CloseHomeItemForm);
    }

    void CloseEach(Func<UIForm, bool> isMeant)
    {
        foreach (var form in Forms?.GetAllLoadedUIForms().Where(isMeant) ?? []) CloseFormBySerialId(form.SerialId);
    }

    void OnUIHandle(object? sender, HotfixGameEventArgs e)
    {
        var serialId = (int)e.UserData!;
        if (((UIEventArgs)e).EventType == UIEventType.CloseFormSuccess) mOpenFormList.Remove(serialId);
        else if (sender is UIBaseForm { UIForm.IsOpen: true } form) mOpenFormList[serialId] = form;
    }
}
