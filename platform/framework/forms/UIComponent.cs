namespace Tavoro.Framework;

/// <summary>Opens forms by asset name into named groups, and keeps closed ones for reuse.</summary>
/// <param name="root">The node under which the groups hang.</param>
/// <param name="resources">Where the forms' templates come from.</param>
/// <param name="pools">Where closed forms are kept.</param>
/// <param name="makeLogic">Makes the logic for a new instance of a form.</param>
public sealed class UIComponent(Node root, ResourceComponent resources, ObjectPoolComponent pools, Func<Node, UIFormLogic> makeLogic)
{
    const int LoadPriority = 50;

    /// <summary>Of more forms than this, the closed ones that were used longest ago go before their time.</summary>
    const int MostInstances = 32;

    readonly List<UIGroup> groups = [];
    readonly List<UIForm> loading = [], updating = [];
    readonly InstancePool<UIFormLogic> instances = new(pools, "UI Instance Pool") { Limits = { Capacity = MostInstances } };
    int lastSerialId;

    /// <summary>Raised for a form that could not be loaded or initialised, after the reason has been logged.</summary>
    public event Action<UIForm>? OpenFailed;

    /// <summary>Raised for a form that has opened.</summary>
    public event Action<UIForm>? Opened;

    /// <summary>Raised for a form that has closed, or whose loading was called off.</summary>
    public event Action<UIForm>? Closed;

    /// <summary>Real seconds for which a closed form is kept.</summary>
    public float InstanceExpireTime { get => instances.Limits.ExpireTime; set => instances.Limits.ExpireTime = value; }

    /// <summary>Real seconds between two looks for expired forms.</summary>
    public float InstanceAutoReleaseInterval
    {
        get => instances.Limits.AutoReleaseInterval;
        set => instances.Limits.AutoReleaseInterval = value;
    }

    /// <summary>While this is set, whatever is opened counts as <see cref="UIForm.IsUnasked"/>.</summary>
    public bool OpensUnasked { get; set; }

    public void AddUIGroup(string name, int depth) => groups.Add(new UIGroup(name, depth, root));

    public UIGroup? GetUIGroup(string name) => groups.Find(group => group.Name == name);

    public bool HasUIForm(int serialId) => GetUIForm(serialId) != null;

    public bool HasUIForm(string assetName) => GetUIForm(assetName) != null;

    public UIForm? GetUIForm(int serialId) => Array.Find(GetAllLoadedUIForms(), form => form.SerialId == serialId);

    public UIForm? GetUIForm(string assetName)
    {
        foreach (var group in groups)
        {
            if (group.GetUIForm(assetName) is { } form) return form;
        }
        return null;
    }

    public UIForm[] GetUIForms(string assetName) => Array.FindAll(GetAllLoadedUIForms(), form => form.UIFormAssetName == assetName);

    /// <summary>A copy of the open forms, group by group, in each the topmost first.</summary>
    public UIForm[] GetAllLoadedUIForms() => [.. groups.SelectMany(group => group.GetAllUIForms())];

    /// <summary>Whether a form has been asked for and is not open yet.</summary>
    public bool IsLoadingAnyUIForm => loading.Count > 0;

    public bool IsLoadingUIForm(int serialId) => loading.Exists(form => form.SerialId == serialId);

    public bool IsLoadingUIForm(string assetName) => loading.Exists(form => form.UIFormAssetName == assetName);

    /// <summary>A form of an asset that has been asked for and has not opened yet.</summary>
    public UIForm? GetLoadingUIForm(string assetName) => loading.Find(form => form.UIFormAssetName == assetName);

    /// <summary>Opens a form and gives its serial id: at once when a closed instance is at hand, else when its asset has loaded.</summary>
    public int OpenUIForm(string assetName, string groupName, bool pauseCoveredUIForm = false, object? userData = null)
    {
        var group = GetUIGroup(groupName) ?? throw new FrameworkException($"UI group '{groupName}' is not exist.");
        var form = new UIForm(++lastSerialId, assetName, group, pauseCoveredUIForm) { IsUnasked = OpensUnasked };
        if (instances.Take(assetName) is { } logic) Open(form, logic, userData);
        else Load(form, userData);
        return form.SerialId;
    }

    /// <summary>Closes a form, or calls off its loading. A form that is closed already is left alone.</summary>
    public void CloseUIForm(int serialId, object? userData = null)
    {
        if (loading.Find(form => form.SerialId == serialId) is { } wanted) CallOff(wanted);
        if (GetUIForm(serialId) is { } open) CloseUIForm(open, userData);
    }

    public void CloseUIForm(UIForm form, object? userData = null) => Close(form, isShutdown: false, userData);

    public void CloseAllLoadedUIForms(object? userData = null)
    {
        foreach (var form in GetAllLoadedUIForms()) CloseUIForm(form, userData);
    }

    public void CloseAllLoadingUIForms()
    {
        foreach (var form in loading.ToArray()) CallOff(form);
    }

    /// <summary>Brings an open form to the top of its group.</summary>
    public void RefocusUIForm(UIForm form, object? userData = null)
    {
        if (!form.IsOpen) return;
        form.UIGroup.PutOnTop(form);
        form.UIGroup.Sort();
        Guard.Call(form.Logic.OnRefocus, userData);
    }

    public void Update(float elapseSeconds, float realElapseSeconds)
    {
        instances.Recycle();
        foreach (var group in groups) updating.AddRange(group.Forms);
        var seconds = (Game: elapseSeconds, Real: realElapseSeconds);
        foreach (var form in updating)
        {
            if (!form.IsOpen || form.IsPaused) continue;
            Guard.Call(static (logic, step) => logic.OnUpdate(step.Game, step.Real), form.Logic, seconds);
        }
        updating.Clear();
    }

    public void Shutdown()
    {
        foreach (var form in GetAllLoadedUIForms()) Close(form, isShutdown: true, null);
        CloseAllLoadingUIForms();
    }

    void Load(UIForm form, object? userData)
    {
        loading.Add(form);
        resources.LoadAsset<Template>(form.UIFormAssetName, Loaded, Failed, LoadPriority);

        void Loaded(Template template)
        {
            if (!loading.Contains(form)) return;

            // It counts as loading while it initialises, so that its own code can't open it a second time.
            var logic = TryCreate(form, template, userData);
            var isWanted = loading.Remove(form);
            if (logic is null) Guard.Call(OpenFailed, form);
            else if (isWanted) Open(form, logic, userData);
            else PutAway(logic);
        }

        void Failed(LoadFailure failure)
        {
            Log.Missing("form", form.UIFormAssetName, $"group {form.UIGroup.Name}: {failure.Message}");
            if (loading.Remove(form)) Guard.Call(OpenFailed, form);
        }
    }

    // Half a form would cover the screen without a working button to leave it.
    UIFormLogic? TryCreate(UIForm form, Template template, object? userData)
    {
        Node? node = null;
        try
        {
            node = template.Instantiate(form.UIGroup.Node);
            var logic = node.Add(makeLogic(node));
            logic.UIForm = form;
            form.Logic = logic;
            logic.OnInit(userData);
            instances.Add(form.UIFormAssetName, logic);
            return logic;
        }
        catch (Exception exception)
        {
            Log.Caught(exception, $"the initialisation of form '{form.UIFormAssetName}'");
            node?.Destroy();
            return null;
        }
    }

    void CallOff(UIForm form)
    {
        if (loading.Remove(form)) Guard.Call(Closed, form);
    }

    void Open(UIForm form, UIFormLogic logic, object? userData)
    {
        logic.UIForm = form;
        form.Logic = logic;
        form.IsOpen = true;
        logic.Node.SetParent(form.UIGroup.Node);
        form.UIGroup.PutOnTop(form);
        Guard.Call(logic.OnOpen, userData);
        form.UIGroup.Sort();
        Guard.Call(Opened, form);
    }

    void Close(UIForm form, bool isShutdown, object? userData)
    {
        if (!form.IsOpen) return;
        form.IsOpen = false;
        form.UIGroup.Forms.Remove(form);
        Guard.Call(form.Logic.OnClose, isShutdown, userData);
        PutAway(form.Logic);
        if (isShutdown) return;

        form.UIGroup.Sort();
        Guard.Call(Closed, form);
    }

    void PutAway(UIFormLogic logic)
    {
        logic.Node.Active = false;
        instances.Return(logic);
    }
}
