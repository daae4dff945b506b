/*
 * Opens the player, notice, mail, league and private chat forms. The mail, chat and notice are
 * made through the running server, while the league season is invented here and pushed to the
 * client.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void PlayerInfoForm() => UI.ShowPlayerInfoForm();

    public void NoticeTVForm() => Game.OnServer(player => Notices.Marquee(player, "今日天气：黑。明日天气：黑，局部有你。"));

    public void MailDetailsForm()
    {
        Game.OnServer(player => Mail.Send(player, "灯油补偿", "昨夜打更的睡着了，多赔您一勺。", [new(0, (int)ArticleType.Diamond, 5)]));
        UI.ShowForm(UIFormId.MailDetailsForm, MailDao.Instance.Mails[0]);
    }

    public void CrossServerLeagueEnterForm()
    {
        var season = new CrossServerLeagueData { mStatus = EnumCrossServerLeagueStatus.NoJoin, mProKey = 44, mProValue = 1.5f };
        var (now, day) = (GMTimeUtils.CurrentTimeMillis(), TimeSpan.MillisecondsPerDay);
        // The season became ready a day ago, starts now and ends in six days, so the present
        // moment lies inside it.
        season.mReadyTimestamp = now - day;
        season.mStartTimestamp = now;
        season.mEndTimestamp = now + 6 * day;
        Game.OnServer(player => player.Push(Constant.SocketKey.Command_CrossServerLeagueInfo, season));
        UI.ShowForm(UIFormId.CrossServerLeagueEnterForm);
    }

    public void PrivateChat()
    {
        long friend = 0;
        Game.OnServer(player =>
        {
            var resident = Residents.Of(player.World, player.Role.AreaId)[^1];
            // The id is assigned inside the test, so it is known after the call whether or not the
            // two were friends already.
            if (!Friends.Has(player, friend = resident.RoleId)) Friends.Join(player, resident);
        });
        FriendDao.Instance.ReqFriendList();
        PrivateChatDao.Instance.ReqSendChat(friend, "野外首领刷出来了，我一个人敲不动，来两下就行，谢礼分你一半");
        // Both the friend list and the sent message have to be handled before the chat opens on
        // that friend.
        Game.Settle();
        UI.ShowForm(UIFormId.PrivateChat, friend);
    }
}
