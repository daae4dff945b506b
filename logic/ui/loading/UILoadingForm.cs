namespace Tavoro.Hotfix;

/// <summary>Holds off taps while the data of another form is on its way; it is seen only when that takes a while.</summary>
public sealed class UILoadingForm(Node node) : UIBaseForm
{
    const float QuietSeconds = 0.5f, FadeSeconds = 0.4f, PatienceSeconds = 5, Dimness = 0.4f;

    readonly Image mBgImage = node.Find<Image>("BgImage");
    readonly Node tip = node.Find("ContentNode/Text");
    UILoadingData? formData;

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        WaitingRing.PlaceIn(tip.Find("Waiting"), quietSeconds: 0).Active = true;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        formData = userData as UILoadingData;
        ShowWaiting(0);
        Timers.After(Scope, QuietSeconds, () => Tween.Start(Scope, FadeSeconds, ShowWaiting).Eased(Ease.Linear));
        Timers.After(Scope, QuietSeconds + PatienceSeconds, GiveUp);
        Events.On<object?>(Constant.Notification.EventId_LoadingOpenForm, OnDataArrived);
        OpenTargetIfReady();
    }

    void OnDataArrived(object? readyForm)
    {
        formData?.Hear(readyForm);
        OpenTargetIfReady();
    }

    void OpenTargetIfReady()
    {
        if (formData is not { HasArrived: true } data) return;

        // The target may want the loading form for a wait of its own.
        Close();
        UiManager.Instance.OldShowForm(data.FormId, data.UserData);
    }

    // It comes gradually, lest it flash where the data arrives just then.
    void ShowWaiting(float part)
    {
        mBgImage.Color = Color.Black.WithAlpha(part * Dimness);
        tip.Active = part > 0;
        tip.Alpha = part;
    }

    void GiveUp()
    {
        Close();
        UiManager.Instance.ShowTips("加载失败");
    }
}
