namespace Tavoro.Hotfix;

// The forms that pop up by themselves: one at a time, in a fixed order, and never during a tutorial.
public sealed partial class UiManager
{
    const float SecondsBetweenAutoForms = 0.1f;

    static readonly UIFormId[] mAutoOrder =
    [
        UIFormId.NoticeForm, UIFormId.OfflineForm, UIFormId.PushGiftbagForm, UIFormId.SevenDayTipForm, UIFormId.WelfareSevenDayTipForm,
        UIFormId.DailyBuffForm, UIFormId.FirstRechargeForm, UIFormId.VIPCardTipForm, UIFormId.VIPTipForm,
    ];

    readonly HashSet<UIFormId> mAutoFormList = [];
    UIFormId? mCurAutoFormId;

    /// <summary>Whether pop-ups may show at all; the home screen allows it once it is ready.</summary>
    public bool CanShowAutoForm { get; set; }

    /// <summary>While this is set, as it is in most tests, pop-ups stay in their queue.</summary>
    public bool HoldsAutoFormsBack { get; set; }

    /// <summary>Whether a pop-up is on the screen.</summary>
    public bool IsShowingAutoForm => mCurAutoFormId != null;

    /// <summary>Queues a pop-up. During a tutorial it is dropped, unless <paramref name="isWait"/> lets it wait for the end.</summary>
    /// <param name="isShow">Starts the queue too, unless another screen has taken the battle's place.</param>
    public void AddAutoForm(UIFormId formid, bool isWait = false, bool isShow = false)
    {
        var guiding = GuideHooks.Instance.Guiding;
        if ((isWait || !guiding) && mAutoOrder.Contains(formid)) mAutoFormList.Add(formid);
        if (!isShow || !Foreground.IsBattleInFront) return;

        GMDebug.Log($"引导状态：{guiding}");
        ShowAuto();
    }

    /// <summary>Shows the first queued pop-up that has something to show, if neither another nor a reward is showing.</summary>
    public void ShowAuto() => Foreground.AfterRound(ShowNextAutoForm);

    /// <summary>The pop-up that is showing has led to a form: the next one waits until that has closed too.</summary>
    public void PassAutoFormOn(UIFormId formId)
    {
        if (mCurAutoFormId != null && IsOpenOrLoading(formId)) mCurAutoFormId = formId;
    }

    /// <summary>Whether a pop-up is queued.</summary>
    public bool HaveCorrespondingForm(UIFormId uiFormId) => mAutoFormList.Contains(uiFormId);

    /// <summary>Whether the first recharge may pop up: not over the mall.</summary>
    public bool CheckFirstRechargeFormStatus() => !HasForm(UIFormId.MallForm);

    /// <summary>Empties the queue of pop-ups and holds it, as at log-out.</summary>
    public void RstData()
    {
        mAutoFormList.Clear();
        CanShowAutoForm = false;
        mCurAutoFormId = null;
    }

    void ShowNextAutoForm()
    {
        if (IsOpenOrLoading(UIFormId.MallArticleForm)) return;

        foreach (var formId in mAutoOrder)
        {
            if (!CanShowAutoForm || HoldsAutoFormsBack || GuideHooks.Instance.Guiding || mCurAutoFormId != null) return;
            if (mAutoFormList.Remove(formId) && this.TryPopUp(formId)) mCurAutoFormId = formId;
        }
    }

    /// <summary>A form has closed or failed to open: if it was the pop-up, the next one follows.</summary>
    void AdvanceAutoForms()
    {
        if (mCurAutoFormId is not { } current || IsOpenOrLoading(current)) return;
        mCurAutoFormId = null;
        Timers.After(Scope.Session, SecondsBetweenAutoForms, ShowAuto);
    }
}
