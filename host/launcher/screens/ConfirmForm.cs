namespace Tavoro;

/// <summary>The host's own dialog, above everything else. It needs neither tables nor the game logic, and it answers once.</summary>
public sealed class ConfirmForm : Component
{
    Action<bool>? onClick;

    /// <summary>Asks a question; without <paramref name="cancel"/> there is a single button. The answer is true for confirm.</summary>
    public static ConfirmForm Show(string message, string confirm, string? cancel, Action<bool> onClick)
    {
        var node = Layouts.Instantiate("Host/ConfirmForm", Stage.Root);
        node.SortingOrder = Layers.HostDialog;
        node.SwallowTaps(TapGuard.Usual);
        var form = node.Add<ConfirmForm>();
        form.SetText(message, confirm, cancel ?? "");
        form.InitForm(isSingle: cancel is null, onClick);
        return form;
    }

    public void SetText(string message, string confirm, string cancel)
    {
        SetMessageText(message);
        SetConfirmText(confirm);
        SetCancelText(cancel);
    }

    public void SetTitle(string title) => Node.Find<Text>("Bg/Title/Text").Value = title;

    public void SetMessageText(string message) => Node.Find<Text>("Bg/MessageText").Value = message;

    public void SetConfirmText(string confirm)
    {
        Node.Find<Text>("Bg/MultiNode/Confirm/Text").Value = confirm;
        Node.Find<Text>("Bg/SingleNode/Confirm/Text").Value = confirm;
    }

    public void SetCancelText(string cancel) => Node.Find<Text>("Bg/MultiNode/Cancel/Text").Value = cancel;

    /// <summary>Chooses one button or two, and adds a callback to those that the dialog holds.</summary>
    public void InitForm(bool isSingle, Action<bool> onClick)
    {
        Node.Find("Bg/SingleNode").Active = isSingle;
        Node.Find("Bg/MultiNode").Active = !isSingle;
        this.onClick += onClick;
    }

    protected override void Awake()
    {
        Node.Find<Button>("Bg/SingleNode/Confirm").Clicked += () => OnClick(true);
        Node.Find<Button>("Bg/MultiNode/Confirm").Clicked += () => OnClick(true);
        Node.Find<Button>("Bg/MultiNode/Cancel").Clicked += () => OnClick(false);
    }

    void OnClick(bool isConfirm)
    {
        Node.Destroy();
        Guard.Call(onClick, isConfirm);
    }
}
