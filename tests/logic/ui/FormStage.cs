namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The UI manager over the real layouts, with forms that do nothing in place of the features' own.</summary>
sealed class FormStage : IDisposable
{
    static readonly string[] Groups = ["Default", "Middle", "Top", "TopTop"];

    readonly StagedLogic logic = new();
    readonly ResourceComponent resources;

    public FormStage()
    {
        resources = new(asset => Withheld.Any(form => UIExtension.AssetOf(form) == asset) ? null : PackagedAssets.Open(asset));
        Forms = new(Stage.Root, resources, HotfixGameEntry.ObjectPool, node => new Tavoro.HotfixUGuiForm(MakeForm(node)));
        foreach (var (depth, name) in Groups.Index()) Forms.AddUIGroup(name, depth);
        UiManager.Instance.Attach(Forms);
        UiManager.Instance.TipShown += Tips.Add;
    }

    public UIComponent Forms { get; }

    public HeadlessDevice Device => logic.Device;

    public LogWatch Log => logic.Logic.Log;

    public List<string> Tips { get; } = [];

    /// <summary>The forms whose layouts fail to load.</summary>
    public List<UIFormId> Withheld { get; } = [];

    /// <summary>Makes the logic for a layout.</summary>
    public Func<Node, UIBaseForm> MakeForm { get; set; } =
        node => node.Name == nameof(UILoadingForm) ? new UILoadingForm(node) : new BlankForm();

    /// <summary>The open forms, in the order of their ids.</summary>
    public UIFormId[] Open => [.. Enum.GetValues<UIFormId>().Where(UiManager.Instance.HasUIForm)];

    public BlankForm this[UIFormId id] => (BlankForm)UiManager.Instance.GetUIFormById(id)!;

    public void Step(int count = 1)
    {
        for (var step = 0; step < count; step++)
        {
            resources.Update();
            logic.Logic.Update();
            Forms.Update(Time.Delta, Time.RealDelta);
            Device.Step();
        }
    }

    public void Wait(double seconds) => Step((int)Math.Round(seconds * Time.StepsPerSecond));

    public void Dispose()
    {
        Forms.Shutdown();
        logic.Dispose();
    }
}

/// <summary>A form that only keeps what it was told, and counts an event and a timer.</summary>
sealed class BlankForm : UIBaseForm
{
    public object? Told { get; private set; }

    public int Calls { get; private set; }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Told = userData;
        Events.On(Constant.Notification.EventId_RefreshMoney, () => Calls++);
        Timers.After(Scope, 1, () => Calls++);
    }
}
