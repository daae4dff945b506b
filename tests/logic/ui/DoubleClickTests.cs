/*
 * Taps the buttons of the forms faster than the game can answer and checks that the player pays at
 * most once. The slow theory splits the forms into shares, lists the buttons of each form over all
 * its tabs, and lets Work try each button in a visit of its own. Work compares what was sent and
 * received before and after through Payments, and gathers faults that are asserted together at the
 * end. A second theory checks that buttons meant for repeated taps still hold back while an answer
 * is due.
 */
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

/// <summary>An impatient finger on every button of every form. What may be bought as fast as it taps is named in <see cref="AskingButtons"/>.</summary>
[Trait("kind", "slow")]
public sealed class DoubleClickTests
{
    /// <summary>
    /// Forms are dealt out by index modulo this number, so that with 4 the form at index 6 belongs
    /// to share 2. EachShare makes one test case for each remainder.
    /// </summary>
    const int Shares = 4;

    static readonly double[] Pauses = [0.125, 0.2, 0.275];

    readonly List<string> faults = [];
    /// <summary>
    /// Counts the buttons found in this share and picks the pause by its remainder, so neighbouring
    /// buttons get different pauses.
    /// </summary>
    int worked;

    public static TheoryData<int> EachShare => [.. Enumerable.Range(0, Shares)];

    /// <summary>All but the games and fights, in which every tap counts, and the way into the session.</summary>
    static IEnumerable<UIFormId> Forms => BuiltForms.All.Where(id =>
        TableSet.Shared.Row<GMUIFormInfo>((int)id) is { UIGroupName: Constant.UIGroupName.Middle, PauseCoveredUIForm: false } && id != UIFormId.LoginForm);

    [Theory]
    [MemberData(nameof(EachShare))]
    public void A_button_pays_and_claims_once_and_whatever_closes_over_it_leads_to_no_purchase(int share)
    {
        using var game = Game.As(PreparedPlayer.Month);
        game.MayDiffer(TaskEvent.MercenaryRebirths);
        foreach (var id in Forms.Where((_, index) => index % Shares == share))
        {
            // The list is complete before the first button is worked, as a tap may close the form
            // or change what it shows.
            foreach (var (tab, name) in ButtonsOf(game, id)) BuiltForms.Visit(game, () => Work(game, id, tab, name));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData(UIFormId.PetForm, 4, "ContentNode/PetFeedNode/FeedNode/FeedButton1", Command_PetFeed)]
    [InlineData(UIFormId.MuseumSetInfoForm, 0, "Bg/InfoBg/SetUpgrade", Command_UpgradeMuseumSet)]
    [InlineData(UIFormId.UnionAltarForm, 0, "AltarBg/BtnList/DiamondDonate/DonateBtn", Command_UnionDonate)]
    public void What_rises_with_each_tap_still_waits_for_a_slow_answer(UIFormId id, int tab, string button, string command)
    {
        using var game = Game.As(PreparedPlayer.Month);
        game.Hold((int)ArticleType.Diamond, 1_000_000);
        Open(game, id, tab);
        // Taps go to a point on the screen, as a finger's would, and so reach whatever lies there
        // at that moment.
        var place = game.Form(id)[button].Node.ScreenRect.Center;
        game.Wait(0.5);

        // On the quick link all three taps are sent. On the slow one the first is still unanswered
        // when the others follow 0.2 s apart, so only one request may go out.
        Assert.Equal(3, TapThrice());
        SlowLink.Lay(new(1500, 1500));
        Assert.Equal(1, TapThrice());

        int TapThrice()
        {
            var before = game.CountSent(command);
            for (var tap = 0; tap < 3; tap++)
            {
                Press(place);
                game.Wait(0.2);
            }
            return game.CountSent(command) - before;
        }
    }

    static List<(int Tab, string Name)> ButtonsOf(Game game, UIFormId id)
    {
        List<(int Tab, string Name)> buttons = [];
        BuiltForms.Visit(game, () =>
        {
            // The first pass runs even for a form without tabs. AddRange reads the buttons at
            // once, while their tab is still showing.
            for (var tab = 0; tab == 0 || tab < BuiltForms.TabsOf(id).Length; tab++)
                buttons.AddRange(Open(game, id, tab).Select(reach => (tab, reach.Name)));
        });
        // A button seen on several tabs is kept with the first of them, so one on tabs 0 and 1 is
        // worked once, on tab 0.
        return [.. buttons.DistinctBy(button => button.Name)];
    }

    /// <summary>Opens a form at a tab, and gives its buttons.</summary>
    static IEnumerable<Reach> Open(Game game, UIFormId id, int tab)
    {
        if (!game.IsOpen(id)) BuiltForms.Open(game, id);
        game.Wait(0.5);
        // Without such a tab this gives null and nothing is clicked.
        BuiltForms.TabsOf(id).ElementAtOrDefault(tab)?.Click();
        game.Settle();
        return UiManager.Instance.GetForm(id) is { } form
            ? Reach.All().Where(reach => reach.Control is Button && reach.Control.Node.IsWithin(form.Node))
            : [];
    }

    void Work(Game game, UIFormId id, int tab, string name)
    {
        game.Hold((int)ArticleType.Diamond, 1_000_000);
        // Found again by name, because the form has been opened anew since the list was made. A
        // button that no longer shows is passed over.
        if (Open(game, id, tab).FirstOrDefault(reach => reach.Name == name) is not { Point: var place }) return;

        // Payments takes its starting counts here, so it must be made before the first tap.
        var (pause, tips, payments) = (Pauses[worked++ % Pauses.Length], game.Tips.Count, new Payments(game));
        // Two taps before the game takes a step, then a third after the pause, when the first
        // answer may be under way or just in.
        Press(place);
        Press(place);
        game.Wait(pause);
        Press(place);
        game.Settle();
        var count = payments.Count();
        if (count > 1 || payments.WasRefusedAgain) faults.Add($"{name} pays {count} times: {string.Join(", ", game.Tips.Skip(tips))}");
        if (count == 0) return;

        // Only a button that pays gets this far, and only if its form is still open can another
        // form close over it.
        if (UiManager.Instance.GetTavoroUIFormById(id) is not { SerialId: var form }) return;

        BuiltForms.Open(game, UIFormId.MallArticleForm);
        game.Wait(1);
        // Made anew so that the purchase above is not counted again. One tap falls while the other
        // form lies on top, the next shortly after it has begun to close; neither may reach the
        // button beneath.
        payments = new(game);
        Press(place);
        game.Step();
        UiManager.Instance.CloseAllFormOutsideDefaultGroup(form);
        game.Wait(pause);
        Press(place);
        game.Settle();
        if (payments.Count() > 0) faults.Add($"{name} pays as the form over it closes");
    }

    static void Press(Vector2 place)
    {
        Input.Push(InputEvent.Down(place));
        Input.Push(InputEvent.Up(place));
    }

    /// <summary>What is taken from the player from now on, but for the price of levels.</summary>
    sealed class Payments(Game game)
    {
        readonly int sent = game.Sent.Count, received = game.Received.Count;
        /// <summary>
        /// The stock at the start. Count works on a copy, so counting does not alter it.
        /// </summary>
        readonly Dictionary<int, double> before =
            ArticleDao.Instance.ArticleConfigs.ToDictionary(row => row.Id, row => ArticleDao.Instance.GetArticleCount(row.Id));

        /// <summary>Whether a repeated request has brought nothing but an error.</summary>
        public bool WasRefusedAgain => Replies.Where(reply => !AskingButtons.IsLevelByLevel(reply.Command)).GroupBy(reply => reply.Command)
            .Any(same => same.Count() > 1 && same.Any(reply => reply.Error > 0));

        /// <summary>
        /// Read afresh at each use, so it includes replies that came after this object was made.
        /// </summary>
        IEnumerable<ServerReply> Replies => game.Received.Skip(received);

        /// <summary>Counts orders for yuan, and answers ahead of which fewer goods were pushed.</summary>
        public int Count()
        {
            var (held, hasLess) = (new Dictionary<int, double>(before), false);
            var count = game.Sent.Skip(sent).Count(request => request.Command == Command_BuyCharge);
            // Replies are read in order: a push that lowers a stock marks the next answer as paid
            // for. From 100, push 90, answer, push 80, answer makes two payments; two lowering
            // pushes before one answer make one.
            foreach (var reply in Replies)
            {
                if (reply.Command == Command_ArticleEditor) reply.Read<NetArray<ArticleItemData>>().Items.ToList().ForEach(Compare);
                // Index 0 is a push and no answer to a request, so the mark is carried on to the
                // next real answer.
                if (reply.Index == 0) continue;

                if (hasLess && !AskingButtons.IsLevelByLevel(reply.Command)) count++;
                hasLess = false;
            }
            return count;

            void Compare(ArticleItemData article)
            {
                // Compared with the last push rather than the start, so a gain followed by a loss
                // is noticed. An article not held before counts as 0.
                hasLess |= article.mNum < held.GetValueOrDefault(article.mID);
                held[article.mID] = article.mNum;
            }
        }
    }
}
