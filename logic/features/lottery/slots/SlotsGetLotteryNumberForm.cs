namespace Tavoro.Hotfix;

/// <summary>Lists the packs of tickets or of festival currencies that an activity sells. Open it with a <see cref="PropData"/>.</summary>
public sealed class SlotsGetLotteryNumberForm(Node root) : UIBaseForm
{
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
        packs.ShowFromTop(HotfixGameEntry.DataTable.All<GMSlotsLotteryDrawInfo>()
            .Where(pack => pack.ActivityId == activityId && pack.FestivalType == festivalType));
    }
}
