/*
 * Sums up the ended trial and leads on to the card form. VIPCardDao queues it when the trial runs
 * out with no other bonus card active and the card form absent.
 */
namespace Tavoro.Hotfix;

/// <summary>What the trial card has brought, once it has run out.</summary>
public sealed class VIPCardTipForm : UIBaseForm
{
    const int Trial = (int)VIPCardType.FreeCard;

    /// <summary>What the trial's bonuses come to in its fifteen minutes.</summary>
    const int Taps = 4500, Mana = 75;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("ContentNode/CloseBtn");
        Node.OnClick("ContentNode/Content/Button", OpenVIPCardForm);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var (items, cards) = (Node.Find("ContentNode/Content/Items"), VIPCardDao.Instance);
        // Ending the trial leaves its start level and bonuses in the store, so both can still be
        // read here; a missing card gives 0.
        var (start, highest) = (cards.GetStartLevel(Trial), BattleDao.Instance.mBattleData.mMaxMapLevel);
        items.SetText("Item1/Number", $"x{cards.GetVipData(Trial, (int)EnumPropertyType.AllAttack)}");
        items.SetText("Item2/Number", $"{Taps}");
        items.SetText("Item3/Number", $"+{Mana}");
        // Started at level 120 with a highest of 150, it shows +30; with no level gained, it shows
        // the start level itself.
        items.SetText("Item4/Number", $"+{(start < highest ? highest - start : start)}");
    }

    void OpenVIPCardForm()
    {
        UiManager.Instance.ShowForm(UIFormId.VIPCardForm);
        UiManager.Instance.PassAutoFormOn(UIFormId.VIPCardForm);
        CloseBehind(UIFormId.VIPCardForm);
    }
}
