using System.Collections.Frozen;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// Lets a button that has asked the server for something stay down and hear no more until the answer has been seen: so a double click,
/// or impatience with a slow link, pays and claims once. A button that only opens a form or turns to a page doesn't wait: they ask.
/// </summary>
public sealed class AskingButtons : Singleton<AskingButtons>
{
    /// <summary>So long a button waits for an answer, which may be lost.</summary>
    const float AnswerSeconds = 5;

    /// <summary>What rises by a level with each tap. Whoever taps quickly there means it.</summary>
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
    ];

    /// <summary>What follows from an answer by itself: a payment, and the end of an advert. The button waits for that, too.</summary>
    static readonly FrozenDictionary<string, string> FollowUps = new Dictionary<string, string>
    {
        [Command_BuyCharge] = Command_MallToPayStatus,
        [Command_AdStart] = Command_AdEnd,
    }.ToFrozenDictionary();

    /// <summary>The buttons whose requests are unanswered, by the index of the request.</summary>
    readonly Dictionary<int, Node> waiting = [];

    /// <summary>The buttons that wait for a follow-up, by its command.</summary>
    readonly Dictionary<string, Node> waitingOn = [];

    public AskingButtons()
    {
        var events = new Subscriptions();
        events.On<ServerReply>(ServerReply.EventId, Hear);
        events.On(LoginEventType.Reconnected, WaitAnew);
    }

    /// <summary>Whether each tap that sends the command counts, however quickly the next one follows.</summary>
    public static bool IsLevelByLevel(string command) => LevelByLevel.Contains(command);

    /// <summary>Holds the button whose click sends this request, unless it has closed its dialog or belongs to a fight.</summary>
    public void Hold(HotfixNetData request)
    {
        if (Input.Clicked is not { ActiveInTree: true, HearsEveryTap: false } button) return;
        if ((IsLevelByLevel(request.Command) && !request.BuysManyLevels) || Constant.GetBlack(request.Command)) return;

        waiting[request.Index] = button;
        Rest(button, AnswerSeconds);
    }

    static void Rest(Node button, float seconds)
    {
        button.SwallowTaps(seconds);
        button.Get<Button>()?.StayDown(seconds);
    }

    void Hear(ServerReply reply)
    {
        if (waitingOn.Remove(reply.Command, out var button)) Free(button);
        if (!waiting.Remove(reply.Index, out button)) return;

        if (reply.Error == 0 && FollowUps.TryGetValue(reply.Command, out var next))
        {
            waitingOn[next] = button;
            Rest(button, AnswerSeconds);
        }
        else Free(button);
    }

    // Whoever has tapped something else between comes back on purpose.
    void Free(Node button)
    {
        if (waiting.ContainsValue(button)) return;

        Rest(button, TapGuard.None);
        button.SwallowRepeats(TapGuard.Usual);
    }

    // What was asked on the dead link is asked once more, or never answered.
    void WaitAnew()
    {
        foreach (var (request, button) in waiting.ToList())
        {
            if (SocketManager.Instance.Keeps(request)) Rest(button, AnswerSeconds);
            else if (waiting.Remove(request)) Free(button);
        }
    }
}
