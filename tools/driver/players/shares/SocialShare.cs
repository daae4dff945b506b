namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>Who has come far enough plays in the league, and only today's mail is still unread.</summary>
static class SocialShare
{
    /// <summary>Before the stage of the day brings its letters.</summary>
    const int Early = -200;

    [On]
    static void JoinLeague(Player player, Preparing preparing)
    {
        if (preparing.Pick(false, true, true)) League.Join(player);
    }

    // Without the goods: the other shares decide what a player owns.
    [On(Order = Early)]
    static void ReadOldMail(Player player, PreparedDay _)
    {
        var today = World.StartOf(player.World.Today).ToUnixTimeMilliseconds();
        foreach (var mail in Mail.Box(player).mMailItemDatas.Where(mail => mail.mSendTime < today)) mail.mStatus = (int)MailStatus.MS_Read;
    }
}
