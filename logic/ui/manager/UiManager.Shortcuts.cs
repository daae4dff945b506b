using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// The ways into other features, each with what its form expects to be told.
public sealed partial class UiManager
{
    static readonly UIFormId[] equipForms = [UIFormId.EquipForm, UIFormId.EquipGemForm, UIFormId.EquipStrengthenForm];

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

    /// <summary>Opens the gift packs of a type once they have been fetched anew.</summary>
    public void ShowGiftBagForm(int type)
    {
        ShowLoadingOpenForm(UIFormId.PushGiftbagForm, type);
        PushGiftbagDao.Instance.PullData();
    }

    /// <summary>Opens the tasks once they have been fetched anew.</summary>
    public void ShowActiveTaskForm(int id)
    {
        ShowLoadingOpenForm(UIFormId.ActiveTaskForm, id);
        ActiveTaskDao.Instance.ActiveTaskSend(ActiveTaskDao.AskForList, ActiveTaskDao.Day);
    }

    /// <summary>Opens the mall, if the player has it yet.</summary>
    public void ShowMallForm()
    {
        if (SystemDao.Instance.SystemIsOpen(UIFormId.MallForm)) OldShowForm(UIFormId.MallForm);
    }

    /// <summary>Asks for a profile, whose arrival opens it; 0 means the player's own.</summary>
    public void ShowPlayerInfoForm(long roleId = 0) =>
        SocialDao.Instance.PullPlayerInfo(roleId == 0 ? UserDao.Instance.UserData.mRoleId : roleId);

    /// <summary>Whether a go button may lead to a form; the area for store reviews hides a few.</summary>
    public bool AllowOnGotoForm(UIFormId formId) => !(Tool.IsReviewAreaId && HiddenFromReview.Contains(formId));

    /// <summary>Follows a go button to a feature, or tells the player why not; says whether it went.</summary>
    /// <param name="backLink">The form to return to; with <paramref name="autoHide"/> it closes meanwhile.</param>
    public bool OnGotoForm(
        UIFormId formId, EnumSystemId systemId = EnumSystemId.Unkown, object? userData = null, Link? backLink = null, bool autoHide = false)
    {
        if (formId <= 0 || !AllowOnGotoForm(formId)) return false;
        if (equipForms.Contains(formId) && !EquipDao.Instance.HasEquipOfPart())
        {
            ShowTips("未穿戴任何装备");
            return false;
        }

        var target = formId is >= UIFormId.UnionForm and <= UIFormId.UnionBossShowForm ? EnterGuild() : formId;
        if (!SystemDao.Instance.SystemIsOpen(target, showTips: true)) return false;

        GMDebug.Log($"前往对应页面：{systemId}");
        GoTo(new(target, systemId, userData), backLink);
        if (backLink != null && autoHide) CloseFormIfOpen(backLink.uiFormId);
        return true;
    }

    static bool ReadFlag(string name) => GMDictionaryData.Instance.GetBool($"{name}-{HotfixNetData.PlayerId}");

    static void WriteFlag(string name, bool value) => GMDictionaryData.Instance.SetValue($"{name}-{HotfixNetData.PlayerId}", value);

    /// <summary>Every way into the guild leads to its front door: the list of guilds, or the player's own.</summary>
    static UIFormId EnterGuild()
    {
        UnionListDao.Instance.SendUnionListData();
        if (UnionDao.Instance.mUnionData.mUnionId < 1) return UIFormId.UnionForm;
        UnionTaskDao.Instance.SendUnionTask(UnionTaskData.VisitGuild);
        return UIFormId.UnionInfoForm;
    }

    void GoTo(Link link, Link? backLink)
    {
        var isHomeTab = HomeNavUIForms.Contains(link.uiFormId);
        if (isHomeTab || link.uiFormId == UIFormId.HomeForm)
        {
            CloseAllFormOutsideDefaultGroup();
            if (isHomeTab) GMNotification.Push(this, EventId_Home, HomeOpenForm, link);
        }
        else if (link.uiFormId == UIFormId.PlayerInfoForm)
        {
            ShowPlayerInfoForm();
        }
        else
        {
            CloseFormIfOpen(link.uiFormId);
            if (backLink is null) Open(link);
            else SkipForm(link, backLink, autoHide: false);
        }
    }
}
