namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What a fight has earned and its player has yet to collect. Whatever is left at the next login comes by mail.</summary>
static class FightPrizes
{
    const int LeftBehindMail = 2519;

    /// <summary>Keeps goods for the claim that follows a fight of a feature.</summary>
    public static void Hold(Player player, EnumSystemId feature, IEnumerable<RewardData> goods)
    {
        var held = player.State<Held>().ByFeature;
        held[(int)feature] = [.. held.GetValueOrDefault((int)feature) ?? [], .. goods];
    }

    /// <summary>Pays what a feature holds. A claim may cross another, so that it is no fault to find nothing.</summary>
    public static void Pay(Player player, EnumSystemId feature)
    {
        if (player.State<Held>().ByFeature.Remove((int)feature, out var goods)) Rewards.Give(player, goods);
    }

    /// <summary>Mails what a player was not there to take.</summary>
    public static void Forward(Player player, IEnumerable<RewardData> goods) => Mail.Send(player, LeftBehindMail, goods);

    [On]
    static void ForwardAll(Player player, LoggingIn _)
    {
        var held = player.State<Held>().ByFeature;
        foreach (var goods in held.Values.Where(goods => goods.Count > 0)) Forward(player, goods);
        held.Clear();
    }

    [Saved("fight-prizes")]
    sealed class Held
    {
        public Dictionary<int, List<RewardData>> ByFeature = [];
    }
}
