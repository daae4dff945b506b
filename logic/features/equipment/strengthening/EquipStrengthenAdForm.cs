namespace Tavoro.Hotfix;

/// <summary>The ways to get strengthening stones: an advert, the shop and the mines.</summary>
public sealed class EquipStrengthenAdForm(Node root) : UIBaseForm
{
    const int AdPlace = 1014;

    readonly Button ad = root.Find<Button>("Main/Ad");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Main/Ad", () => Follow(() => AdDao.Instance.PlayAd(AdPlace, 0, isShowTips: true)));
        Node.OnClick("Main/Shop", () => Follow(GoToSource));
        Node.OnClick("Main/Dig", GoToMine);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        ad.Node.SetText("Count", $"x{AdDao.Instance.GetAdReward(AdPlace).FirstOrDefault()?.GetStringNum() ?? "0"}");
        ad.SetDisable(AdDao.Instance.GetLeftCount(AdPlace) <= 0);
    }

    static void GoToSource() =>
        RequireItemForm.GoToSource(HotfixGameEntry.DataTable.Row<GMRequireItemInfo>((int)ArticleType.StrengthenStone));

    // While the mines are closed, the other ways stay in sight.
    void GoToMine()
    {
        if (SystemDao.Instance.SystemIsOpen(UIFormId.Mining, showTips: true)) Follow(() => UiManager.Instance.OnGotoForm(UIFormId.Mining));
    }

    void Follow(Action way)
    {
        CloseQuietly();
        way();
    }
}
