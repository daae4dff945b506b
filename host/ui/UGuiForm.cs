namespace Tavoro;

/// <summary>The base of every form: it fills the screen and is drawn at the order that its place in its group gives it.</summary>
public abstract class UGuiForm : UIFormLogic
{
    /// <summary>The sorting orders between two forms of a group.</summary>
    public const int DepthFactor = 100;

    /// <summary>The sorting orders between two groups.</summary>
    public const int GroupDepthFactor = 10000;

    const float FadeTime = 0.4f;

    /// <summary>The sorting order that the form has in its layout.</summary>
    public int OriginalDepth { get; private set; }

    /// <summary>The form's sorting order; right from the first depth change after an opening.</summary>
    public int Depth => Node.EffectiveOrder;

    /// <summary>True from <see cref="Close"/> until the next opening.</summary>
    public bool IsLeave { get; private set; }

    /// <summary>Stops the form's routines and closes it, at once or after fading out.</summary>
    public virtual void Close(bool ignoreFade)
    {
        IsLeave = true;
        Node.Scope.End();
        if (ignoreFade) CloseNow();
        else Node.FadeTo(0, FadeTime).InRealTime().Then(CloseNow);

        void CloseNow() => GameEntryBase.UI.CloseUIForm(UIForm);
    }

    /// <summary>Stops the form's routines and leaves the closing to an action after a wait; without a wait it closes at once.</summary>
    public void WaitClose(float waitTime, Action action)
    {
        Node.Scope.End();
        if (waitTime > 0) Timers.After(Node.Scope, waitTime, action);
        else Close(ignoreFade: true);
    }

    /// <summary>Brings the form into sight, without holding up its taps or its logic.</summary>
    public void PlayOpenAnimation(FormEntrance entrance) => entrance.Play(Node);

    /// <summary>Escape was pressed, and no form above wanted it. False leaves it to those below.</summary>
    public virtual bool OnEscape() => false;

    /// <summary>Gives a label the text of the current language under the key "layout.node", filled with the arguments.</summary>
    public void UpdataText(Text text, params object?[] args) =>
        text.Value = GameEntryBase.Localization.GetString($"{Path.GetFileName(text.Node.LayoutRoot.Layout)}.{text.Node.Name}", args);

    /// <inheritdoc cref="UpdataText(Text, object[])"/>
    public void UpdataText(string objName, params object?[] args) => UpdataText(Node.Find<Text>(objName), args);

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        Node.SortingOrder = OriginalDepth = Depth;
        Node.Stretch();
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (IsLeave) Node.Alpha = 1;
        IsLeave = false;
    }

    /// <summary>Moves the form to its new order; whatever has an order of its own inside keeps its distance.</summary>
    protected override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup)
    {
        base.OnDepthChanged(uiGroupDepth, depthInUIGroup);
        var shift = OriginalDepth + uiGroupDepth * GroupDepthFactor + depthInUIGroup * DepthFactor - Depth;
        if (shift == 0) return;
        foreach (var node in Node.SelfAndDescendants()) node.SortingOrder += shift;
    }
}
