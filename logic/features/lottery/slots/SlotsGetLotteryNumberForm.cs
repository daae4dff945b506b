/*
 * Opening filters the pack table down to one activity and festival type, sizes the window to the
 * number of packs found and fills the list from the top, with SlotsGetLotteryNumberItem as its
 * rows. The activity's end closes the form.
 */
namespace Tavoro.Hotfix;

/// <summary>Lists the packs of tickets or of festival currencies that an activity sells. Open it with a <see cref="PropData"/>.</summary>
public sealed class SlotsGetLotteryNumberForm(Node root) : UIBaseForm
{
    const int MostRows = 5;
    const float FrameHeight = 140;

    readonly Node window = root.Find("ContentNode/CommonBg1/Bg"), list = root.Find("ContentNode/Scroll View");
    readonly ItemList<GMSlotsLotteryDrawInfo> packs = new(root.Find("ContentNode/Scroll View"), row => new SlotsGetLotteryNumberItem(row));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("ContentNode/CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var (activityId, festivalType, _) = Link.DataOf<PropData>(userData) ?? new(0, 0, 0);
        Events.OnActivityEnded(activityId, Close);
        List<GMSlotsLotteryDrawInfo> onSale = [.. HotfixGameEntry.DataTable.All<GMSlotsLotteryDrawInfo>()
            .Where(pack => pack.ActivityId == activityId && pack.FestivalType == festivalType)];
        FitWindow(onSale.Count);
        packs.ShowFromTop(onSale);
    }

    void FitWindow(int rows)
    {
        // The clamp leaves room for one row when nothing is on sale and stops at MostRows, so 8
        // packs get the height of 5 and the rest are scrolled to. Each row counts with its
        // spacing.
        list.Height = Math.Clamp(rows, 1, MostRows) * (packs.ScrollList.ItemSize.Y + packs.ScrollList.Layout.Spacing.Y);
        window.Height = list.Height + FrameHeight;
    }
}
