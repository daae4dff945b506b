namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void PrivateChat()
    {
        long friend = 0;
        Game.OnServer(player =>
        {
            var resident = Residents.Of(player.World, player.Role.AreaId)[^1];
            if (!Friends.Has(player, friend = resident.RoleId)) Friends.Join(player, resident);
        });
        FriendDao.Instance.ReqFriendList();
        PrivateChatDao.Instance.ReqSendChat(friend, "野外首领刷出来了，我一个人敲不动，来两下就行，谢礼分你一半");
        Game.Settle();
        UI.ShowForm(UIFormId.PrivateChat, friend);
    }
}
