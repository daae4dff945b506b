using Tavoro.Server;
using Tavoro.Tests;

namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

/// <summary>The players whose weeks can be measured.</summary>
static class PacePlayers
{
    public const string Sensible = "sensible";

    /// <summary>A pet that takes a share of its enemy's life.</summary>
    const int RiverDragon = 40027;

    public static SensiblePlayer Named(string name, Game game)
    {
        switch (name)
        {
            case Sensible: return new(game);
            case "brief": return new(game) { MinutesADay = 5, PatientDays = 7 };
            case "buyer": return new(game, new BuyerHabit());
            case "executing":
                game.OnServer(player => Rewards.Give(player, [new(0, RiverDragon, 1)], RewardShow.None));
                return new(game, new ExecutingPetHabit());
            default: throw new ArgumentException($"There is no player '{name}'.", nameof(name));
        }
    }
}
