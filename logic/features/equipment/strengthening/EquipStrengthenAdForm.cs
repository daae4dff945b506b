/*
 * Offers three sources of strengthening stones and passes each tap on to the class that runs the
 * source. The advert's reward and the views left are read from AdDao on every opening.
 */
namespace Tavoro.Hotfix;

/// <summary>The ways to get strengthening stones: an advert, the shop and the mines.</summary>
public sealed class EquipStrengthenAdForm(Node root) : UIBaseForm
{
    const int AdPlace = 1014;

    readonly Button ad = root.Find<Button>("Main/Ad");

    static GMRequireItemInfo Stones => HotfixGameEntry.DataTable.Row<GMRequireItemInfo>((int)ArticleType.StrengthenStone);

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Main/Ad", WatchAdvert);
        Node.OnClick("Main/Shop", () => RequireItemForm.GoToSource(Stones, insteadOf: UIFormId.EquipStrengthenAdForm));
        Node.OnClick("Main/Dig", () => UiManager.Instance.OnGotoForm(UIFormId.Mining, insteadOf: UIFormId.EquipStrengthenAdForm));
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // A place without a reward entry shows x0.
        ad.Node.SetText("Count", $"x{AdDao.Instance.GetAdReward(AdPlace).FirstOrDefault()?.GetStringNum() ?? "0"}");
        // Set only on opening, which is enough for the player's own views: a tap on the advert
        // closes the form, and the next opening reads the count again.
        ad.SetDisable(AdDao.Instance.GetLeftCount(AdPlace) <= 0);
    }

    void WatchAdvert()
    {
        CloseQuietly();
        AdDao.Instance.PlayAd(AdPlace, 0, isShowTips: true);
    }
}
