namespace Tavoro.Hotfix;

/// <summary>The exchange of a wheel: a row for each offer of its store.</summary>
/// <param name="template">The row that is copied.</param>
public abstract class WheelExchangeForm(Node template, ITurntableStore store) : UIBaseForm
{
    readonly ItemGroup<ExchangeItemData> rows = new(template, row => new TurntableExchangeItem(row, store));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        store.SendData(WheelRequest.Shop);
        foreach (var (id, key) in new[] { store.Kind.Offers, WheelKind.Festival.Offers }.Distinct()) Events.On(id, key, UpdateData);
        UpdateData();
    }

    protected virtual void UpdateData() => rows.Show(store.TurntableShopData?.mExchangeItemDataList ?? []);
}

/// <summary>The exchange of the world boss's wheel.</summary>
public sealed class WorldBossTurntableExchangeForm(Node root)
    : WheelExchangeForm(root.Find("Main/Exchange/List/Viewport/Content/TurnableExchangeItem"), WorldBossTurntableDao.Instance);
