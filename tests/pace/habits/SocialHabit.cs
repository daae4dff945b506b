/*
 * Handles mail first, then friends, and last a worship request, which hasWorshipped holds back
 * from the second Act until the next Wake.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Empties the mailbox, makes friends, swaps stamina with them, and pays homage to the week's best.</summary>
sealed class SocialHabit() : Habit(EnumSystemId.Friend, Seldom)
{
    bool hasWorshipped;

    public override void Wake()
    {
        base.Wake();
        hasWorshipped = false;
    }

    protected override void Act()
    {
        Do(MailDao.Instance.RequestAllMailData);
        if (MailDao.Instance.CanReceiveMails()) Do(MailDao.Instance.OneKeyMail);
        MeetFriends(FriendDao.Instance);
        if (hasWorshipped || !IsOpen(EnumSystemId.Rank)) return;

        Do(() => RankDao.Instance.RequestToWorship(RankData.Stages));
        hasWorshipped = true;
    }

    void MeetFriends(FriendDao friends)
    {
        Do(friends.ReqApplyList);
        // The applications are answered in one call, so there must be room for the whole list: 3
        // free places do not do for 4 applicants.
        if (friends.LeftFriendCount >= friends.ApplyCount) Do(friends.ReqAgreeFriends);
        if (friends.FriendCount == 0)
        {
            Do(friends.ReqRecommendList);
            Do(friends.ReqAddFriends);
        }

        // The list is read again only now, so that the steps below work on current friends.
        Do(friends.ReqFriendList);
        Do(friends.ReqGivePowers);
        DoEach(
            friends.Record.mFriendDatas.Where(one => one.mGetPower).Take(friends.LeftGetPowerCount),
            one => friends.ReqGetPower(one.mRoleId));
    }
}
