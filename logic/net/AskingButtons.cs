using System.Collections.Frozen;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// Lets a button that has asked the server for something stay down and hear no more until the answer has been seen: so a double click,
/// or impatience with a slow link, pays and claims once. A button that only opens a form or turns to a page doesn't wait: they ask.
/// </summary>
public sealed class AskingButtons : Singleton<AskingButtons>
{
    /// <summary>So long a button waits for a follow-up to be asked for: a payment or an advert may be called off.</summary>
    const float FollowUpSeconds = 5;

    /// <summary>After so long a ring says that the button waits.</summary>
    const float QuietSeconds = 1;

    /// <summary>The part of a button's height that the ring takes, unless that is more than its own.</summary>
    const float RingPart = 0.9f;

    /// <summary>What rises by a level with each tap. Whoever taps quickly there means it, so each row keeps a pace of its own.</summary>
    static readonly FrozenSet<string> LevelByLevel =
    [
        Command_HeroUpgrade,
        Command_HeroSkillUpgrade,
        Command_MercenaryUpgradeLevel,
        Command_MercenaryUpgradeSkill,
        Command_MercenaryUpgradeEquip,
        Command_MercenaryUpgradeGodeEquip,
        Command_Strengthen,
        Command_UpgradeGodEquip,
        Command_UpgradeMuseumSet,
        Command_PetFeed,
        Command_UnionDonate,
    ];

    /// <summary>What follows from an answer by itself: a payment, and the end of an advert. The button waits for that, too.</summary>
    static readonly FrozenDictionary<string, string> FollowUps = new Dictionary<string, string>
    {
        [Command_BuyCharge] = Command_MallToPayStatus,
        [Command_AdStart] = Command_AdEnd,
    }.ToFrozenDictionary();

    /// <summary>The buttons whose requests are unanswered, by the index of the request.</summary>
    readonly Dictionary<int, Node> waiting = [];

    /// <summary>The buttons whose follow-up has yet to be asked for, by its command, with what ends that wait.</summary>
    readonly Dictionary<string, (Node Button, Job End)> paying = [];

    public AskingButtons()
    {
        var events = new Subscriptions();
        events.On<ServerReply>(ServerReply.EventId, Hear);
        events.On(LoginEventType.LoginOut, FreeAll);
    }

    /// <summary>Whether each tap that sends the command counts, however quickly the next one follows.</summary>
    public static bool IsLevelByLevel(string command) => LevelByLevel.Contains(command);

    /// <summary>
    /// Holds the button whose click has led to a request until the answer. Not one that leaves its form or has closed its dialog, and none
    /// in a fight.
    /// </summary>
    public void Hold(HotfixNetData request)
    {
        var button = Input.Clicked is { ActiveInTree: true, HearsEveryTap: false } clicked && !UIBaseForm.IsExit(clicked) ? clicked : null;
        if (paying.Remove(request.Command, out var payment))
        {
            payment.End.Cancel();
            button ??= payment.Button;
        }
        if (button is null or { IsDestroyed: true } || !SocketManager.Instance.Awaits(request.Index)) return;
        if ((IsLevelByLevel(request.Command) && !request.BuysManyLevels) || Constant.GetBlack(request.Command)) return;

        waiting[request.Index] = button;
        button.SwallowTaps(float.PositiveInfinity);
        if (button.ScreenRect.Contains(Canvas.ToScreen(Input.Position))) button.Get<Button>()?.StayDown(float.PositiveInfinity);
        (button.TryFind(nameof(WaitingRing)) ?? PlaceRing(button)).Active = true;
    }

    /// <summary>Takes the ring out of the button that waits for a command, as its form shows one of its own. The button waits on.</summary>
    public void DropRing(string command)
    {
        foreach (var request in SocketManager.Instance.Unanswered.Where(request => request.Command == command))
            waiting.GetValueOrDefault(request.Index)?.TryFind(nameof(WaitingRing))?.Destroy();
    }

    static Node PlaceRing(Node button)
    {
        var ring = WaitingRing.PlaceIn(button, QuietSeconds);
        ring.IgnoresLayout = true;
        ring.Scale *= Math.Min(1, RingPart * button.Height / ring.Height);
        return ring;
    }

    void Hear(ServerReply reply)
    {
        if (!waiting.Remove(reply.Index, out var button)) return;

        if (reply.Error == 0 && FollowUps.TryGetValue(reply.Command, out var next))
            paying[next] = (button, Timers.After(Scope.Application, FollowUpSeconds, () => CallOff(next), realTime: true));
        else Free(button);
    }

    void CallOff(string followUp)
    {
        if (paying.Remove(followUp, out var payment)) Free(payment.Button);
    }

    // Whoever has tapped something else between comes back on purpose.
    void Free(Node button)
    {
        if (waiting.ContainsValue(button)) return;

        button.SwallowTaps(TapGuard.None);
        button.SwallowRepeats(TapGuard.Usual);
        button.Get<Button>()?.StayDown(0);
        button.TryFind(nameof(WaitingRing))?.Destroy();
    }

    // Nobody answers any more.
    void FreeAll()
    {
        foreach (var (request, button) in waiting.ToList())
        {
            waiting.Remove(request);
            Free(button);
        }
    }
}
