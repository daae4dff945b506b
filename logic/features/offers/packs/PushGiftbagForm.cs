using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The gift packs on offer, one at a time; its data is the id of the first to show. It closes with the last of them.</summary>
public sealed class PushGiftbagForm(Node root) : UIBaseForm
{
    readonly PushGiftbagContentItemForm page = new(root.Find("Background/ContentNode/PushGiftbagContentItem"));
    readonly ItemList<PushGiftbagTitleItemFormInfo> titles = new(root.Find("Scroll View"), cell => new PushGiftbagTitleItemForm(cell));

    int selectIndex;

    static PushGiftbagDao Packs => PushGiftbagDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        titles.ScrollList.HorizontalCenter = true;
        Node.Find<Button>("Btn_Close").Clicked += OnCloseForm;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(EventId_PushGiftbagSelect, Select);

        // It follows every pack that comes or goes, and every new list.
        Events.On(ActivityEventType.ChangeGiftBagButtonStatus, () => Select(selectIndex));
        Packs.RefreshTime();
        Select(Link.DataOf<int>(userData));
        if (UIForm.IsUnasked) AwaitPause(page.BuyButton);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        CloseAll(page);
    }

    static void CloseAll(ActivityBase page) => page.CloseForm();

    /// <summary>Opens a page on the chosen pack if that has the id <paramref name="key"/>, and else closes it.</summary>
    void CheckData(int key, ActivityBase packPage)
    {
        if (key == selectIndex) packPage.OpenForm(Packs.GetGiftbagInfoById(key));
        else CloseAll(packPage);
    }

    /// <summary>Shows a pack; the first one if that is not on offer.</summary>
    void Select(int id)
    {
        selectIndex = Packs.GetGiftBagId(id);
        if (Packs.GetGiftbagInfoById(selectIndex) is not { } pack)
        {
            GMDebug.Log("没有礼包不展示");
            CloseBehind(UIFormId.MallArticleForm);
            BattleDao.Instance.HadBattleFail = false;
            return;
        }

        var held = Packs.PushGiftbagData.mGiftbagInfos;
        titles.Show(held.Count > 1 ? held.Select(other => new PushGiftbagTitleItemFormInfo(other, selectIndex)) : []);
        CheckData(pack.mId, page);
    }

    void OnCloseForm()
    {
        Close();
        BattleDao.Instance.HadBattleFail = false;
    }
}
