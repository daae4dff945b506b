/*
 * Opens the seven day carnival forms on a player whose carnival is running, after pushing its
 * whole data to the client.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void SevenDayForm() => ShowInCarnival(UIFormId.SevenDayForm);

    public void SevenDayTipForm() => ShowInCarnival(UIFormId.SevenDayTipForm);

    /// <summary>A player whose carnival is over gets another, on its third day.</summary>
    void ShowInCarnival(UIFormId form)
    {
        const int Activity = (int)EnumSystemId.SevenDay;
        Game.OnServer(player =>
        {
            // A running window is kept. Otherwise, if today is the 10th, the new one starts on the
            // 8th and spans eight days.
            var window = Calendar.Window(player, Activity) ?? Period.OfDays(player.World.Today.AddDays(-2), 8);
            Calendar.Override(player.World, player.Role.AreaId, Activity, window, window.End);
            player.Push(Constant.SocketKey.Command_SevenDayAllData, Carnival.Whole(player));
        });
        UI.ShowForm(form);
    }
}
