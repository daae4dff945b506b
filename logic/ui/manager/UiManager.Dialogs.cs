namespace Tavoro.Hotfix;

// Tips and the common dialogs.
public sealed partial class UiManager
{
    const float InsistingSeconds = 0.5f;

    /// <summary>Raised with the text of every floating tip.</summary>
    public event Action<string>? TipShown;

    /// <summary>Tells the player something in a floating line of text, which replaces the one before.</summary>
    public void ShowTips(string content)
    {
        CloseFormIfOpen(UIFormId.MsgDialog);
        OldShowForm(UIFormId.MsgDialog, content);
        TipShown?.Invoke(content);
    }

    /// <summary>Asks a question, or without <paramref name="isShowCancel"/> gives a notice. It closes before an action runs.</summary>
    public void ShowTipsForm(string? title, string content, Action? enter = null, Action? cancel = null, bool isShowCancel = true) =>
        ShowForm(UIFormId.TipsForm, new TipsParam(title, content, enter, isShowCancel: isShowCancel, cancel: cancel));

    /// <summary>Gives a notice whose one button works only after <paramref name="delay"/> seconds.</summary>
    public void ShowDelayTipsForm(string? title, string content, Action? enter, string? enterStr, float delay) =>
        ShowForm(UIFormId.TipsForm, new TipsParam(title, content, enter, enterStr, delay: delay));

    /// <summary>
    /// Gives a notice that is the only way on. There is one such dialog, so a question that is open gives way to it; and should a
    /// relive or a guide close it, it comes back.
    /// </summary>
    public void InsistOn(TipsParam notice)
    {
        CloseFormIfOpen(UIFormId.TipsForm);
        var watch = Timers.Every(Scope.Session, InsistingSeconds, Show, realTime: true);
        notice = notice with { enter = watch.Cancel + notice.enter };
        Show();

        void Show()
        {
            if (!IsOpenOrLoading(UIFormId.TipsForm)) ShowForm(UIFormId.TipsForm, notice);
        }
    }

    /// <summary>Asks a question with answers of the caller's own.</summary>
    public void ShowCustomTipsForm(string? title, string content, params CustomBtnData[] customBtns) =>
        ShowForm(UIFormId.TipsForm, new TipsParam(title, content, customBtns: customBtns));

    /// <summary>Tells what an item is: from <paramref name="data"/>, or else by an id of an article or of goods.</summary>
    public void ShowGoodsInfoForm(int id, UIGoodsData? data = null) => OldShowForm(UIFormId.GoodsInfoForm, new GoodsInFoFormArg(data, id));
}
