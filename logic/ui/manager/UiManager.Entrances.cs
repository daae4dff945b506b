using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// The tabs of the home screen, and the forms that many features open, each with what it expects to be told.
public sealed partial class UiManager
{
    static readonly UIFormId[] HiddenFromReview = [UIFormId.Mining, UIFormId.Friend, UIFormId.UnionForm, UIFormId.UnionBossForm];

    UILoadingData? awaited;

    /// <summary>The forms behind the tabs of the home screen, from left to right.</summary>
    public IReadOnlyList<UIFormId> HomeNavUIForms { get; } =
        [UIFormId.HeroForm, UIFormId.MercenaryForm, UIFormId.MainCityForm, UIFormId.EquipForm, UIFormId.GodEquipForm];

    /// <summary>The icon of each tab of the home screen, for pictures that fly to it.</summary>
    public Dictionary<UIFormId, Node> dicNavtf { get; } = [];

    /// <summary>Whether this player keeps the right column of buttons on the home screen unfolded.</summary>
    public bool HomeRightBtnStatus { get => ReadFlag("ShowRightBtn"); set => WriteFlag("ShowRightBtn", value); }

    /// <summary>Whether this player keeps the left column of buttons on the home screen unfolded.</summary>
    public bool HomeLeftBtnStatus { get => ReadFlag("ShowLeftBtn"); set => WriteFlag("ShowLeftBtn", value); }

    /// <summary>Waits behind the loading form until <see cref="EventId_LoadingOpenForm"/> names the form, and then opens that.</summary>
    public void ShowLoadingOpenForm(UIFormId formId, object? userData = null)
    {
        var data = new UILoadingData(formId, userData);
        if (Forms?.OpenUIForm(UIFormId.UILoadingForm, data) != null) awaited = data;
    }

    public void ShowRewardGoodsForm(List<RewardData> list) => OldShowForm(UIFormId.RewardGoodsForm, list);

    public void ShowPaymentForm(PaymentFormData data) => OldShowForm(UIFormId.PaymentForm, data);

    public void ShowBuyGoodsForm(UIGoodsData data, Action<int> act, int limit) =>
        OldShowForm(UIFormId.BuyGoodsForm, new BuyGoodsFormArg(data, act, limit));

    public void ShowBuyGiftForm(List<RewardData> list, Action act, int limit, string title, string price) =>
        OldShowForm(UIFormId.BuyGiftForm, new BuyGiftFormArg(list, act, limit, title, price));

    /// <summary>Opens the gift packs of a type as they are held.</summary>
    public void ShowGiftBagFormNew(int type) => OldShowForm(UIFormId.PushGiftbagForm, type);

    /// <summary>Opens the mall, if the player has it yet.</summary>
    public void ShowMallForm()
    {
        if (SystemDao.Instance.SystemIsOpen(UIFormId.MallForm)) OldShowForm(UIFormId.MallForm);
    }

    /// <summary>Whether a go button may lead to a form; the area for store reviews hides a few.</summary>
    public bool AllowOnGotoForm(UIFormId formId) => !(Tool.IsReviewAreaId && HiddenFromReview.Contains(formId));

    static bool ReadFlag(string name) => GMDictionaryData.Instance.GetBool($"{name}-{HotfixNetData.PlayerId}");

    static void WriteFlag(string name, bool value) => GMDictionaryData.Instance.SetValue($"{name}-{HotfixNetData.PlayerId}", value);
}
