using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Where the player stands with the league's season.</summary>
public enum EnumCrossServerLeagueStatus { Unknown, NoStart, NoJoin, Join }

/// <summary>The league between servers.</summary>
public sealed class CrossServerLeagueDao : BaseDao<CrossServerLeagueDao>
{
    /// <summary>Unknown until the server has answered <see cref="ReqInfo"/>.</summary>
    public EnumCrossServerLeagueStatus Status { get; private set; }

    /// <summary>Whether the next relive is the one that enters the league.</summary>
    public bool IsEnter { get; set; }

    /// <summary>Whether the relive that is under way enters it.</summary>
    public bool Entered { get; set; }

    public override void InitData() => On<CrossServerLeagueData>(Command_CrossServerLeagueInfo, league =>
    {
        Status = league.mStatus;
        Push(EventId_CrossServerLeague, CrossServerLeagueInfo);
    });

    public override void RstData() => Status = EnumCrossServerLeagueStatus.Unknown;

    /// <summary>Asks for the state of the season.</summary>
    public void ReqInfo() => Send(Command_CrossServerLeagueInfo);
}

/// <summary>The league's season.</summary>
public sealed class CrossServerLeagueData
{
    public EnumCrossServerLeagueStatus mStatus;
}
