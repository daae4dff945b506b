/*
 * Fills title, text and buttons from the data passed at opening, closes at once when there is
 * none, and keeps the data so that ConfirmBtn can run its action later.
 */
namespace Tavoro.Hotfix;

/// <summary>Asks before something is paid. Its data is a <see cref="PaymentFormData"/>.</summary>
public sealed class PaymentForm(Node root) : UIBaseForm
{
    const string ConfirmPath = "ContentNode/ButtonNode/ConfirmBtn", CancelPath = "ContentNode/ButtonNode/CancelBtn";

    readonly Text mTitle = root.Find<Text>("ContentNode/CommonSubBg/TitleBg/Title"), Content = root.Find<Text>("ContentNode/Show/Text");
    readonly Node mConfirmBtn = root.Find(ConfirmPath), mCancelBtn = root.Find(CancelPath);

    /// <summary>How far each of two buttons stands from the middle.</summary>
    readonly float spread = root.Find(ConfirmPath).LocalPosition.X;

    PaymentFormData? mData;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick(ConfirmPath, ConfirmBtn);
        CloseOnClick(CancelPath);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        mData = Link.DataOf<PaymentFormData>(userData);
        if (mData is null)
        {
            CloseQuietly();
            return;
        }

        mTitle.Value = mData.Title;
        Content.Value = mData.Content;
        mConfirmBtn.Active = mData.Type != PaymentFormData.CancelOnly;
        mCancelBtn.Active = mData.Type != PaymentFormData.ConfirmOnly;
        // With a spread of -120, for example, two buttons stand at -120 and 120, and a lone one at
        // 0. The spread is read at construction, before these lines can move the button.
        var x = mConfirmBtn.Active && mCancelBtn.Active ? spread : 0;
        mConfirmBtn.LocalPosition = mConfirmBtn.LocalPosition with { X = x };
        mCancelBtn.LocalPosition = mCancelBtn.LocalPosition with { X = -x };
    }

    void ConfirmBtn()
    {
        // The action runs before the form closes, so an exception in it skips the Close; without
        // an action the button only closes.
        mData?.Action?.Invoke();
        Close();
    }
}
