/*
 * Gives the lottery tests one way to reach and play any of the games. StallOf maps a game to its
 * form, tab, page, command and buttons; Visit uses that to open the page, and TakePopup collects
 * what a draw has paid. The paths of the buttons are relative to the page that Visit returns, not
 * to the form.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

public enum Lottery { Slots, Snatch, FestivalWheel, BossWheel }

/// <summary>The steps that the tests of the games of chance share.</summary>
static class Gambling
{
    /// <summary>Where each game is found, and its controls.</summary>
    public static Stall StallOf(Lottery lottery) => lottery switch
    {
        Lottery.Slots => new(UIFormId.ActivityForm, "幸运摇摇乐", "SlotsForm", Constant.SocketKey.Command_SlotsLottery,
            "ContentNode/Content/LotteryBtn", "ContentNode/Content/LotteryTenBtn", "ContentNode/Content/ShowAnimBtn"),
        Lottery.Snatch => new(UIFormId.ActivityForm, "幸运夺宝", "SnatchTreasureForm", Constant.SocketKey.Command_SnatchTreasureLottery,
            "ContentNode/Content/Lottery", "ContentNode/Content/LotteryTen", "ContentNode/Content/AnimBtn"),
        Lottery.FestivalWheel => new(UIFormId.FestivalForm, "庆典转盘", "TurntableNode", Constant.SocketKey.Command_TurntableLottery,
            "ButtonNode/Button_One", "ButtonNode/Button_Ten", "Button_Anim"),
        _ => new(UIFormId.WorldBossTurntable, null, "TurntableNode", Constant.SocketKey.Command_WorldBossTurntableLottery,
            "ButtonNode/Button_One", "ButtonNode/Button_Ten", "Button_Anim"),
    };

    extension(Game game)
    {
        /// <summary>Opens the page of a game.</summary>
        public View Visit(Lottery lottery, bool isAnimated = false)
        {
            var stall = StallOf(lottery);
            var form = game.Open(stall.Form);
            // The boss wheel has no tab name, so no labelled tab matches and the click is skipped.
            BuiltForms.TabsOf(stall.Form).FirstOrDefault(tab => new View(game, tab.Node).Text() == stall.Tab)?.Click();
            game.Settle();
            // First throws if the form holds no node of that name, so a test ends here and not at
            // a later tap.
            var page = new View(game, form.Node.SelfAndDescendants().First(node => node.Name == stall.Page));
            // The page comes without animation unless its switch is tapped.
            return isAnimated ? page.Tap(stall.Switch) : page;
        }

        /// <summary>Waits for the rewards popup, closes it, and gives the counts that it has shown.</summary>
        public List<int> TakePopup(double seconds = 3)
        {
            game.Until(() => game.IsOpen(UIFormId.MallArticleForm), seconds);
            var cells = game.Form(UIFormId.MallArticleForm)["Root/Scroll View/Viewport/Content"].Node.Children.Where(cell => cell.Active);
            // The counts are read into a list before the form closes. They are sorted, so callers
            // compare amounts and not places: cells of 7, 2 and 5 give 2, 5, 7.
            List<int> counts = [.. cells.Select(cell => int.Parse(cell.Find<Text>("UIGoodsItem/Number").Value)).Order()];
            game.Close(UIFormId.MallArticleForm);
            return counts;
        }
    }

    public sealed record Stall(UIFormId Form, string? Tab, string Page, string Command, string One, string Ten, string Switch);
}
