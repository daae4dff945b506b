/*
 * Handles the requests for listing, reading, claiming and deleting mail, and keeps the red dot in
 * step with the box. Each handler goes through Box, which first drops expired mail, so an expired
 * one can be neither read nor claimed. Read and ClaimAll both end in Claim, where marking as read
 * and paying the goods are one step.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

// What a player does with the mailbox.
static partial class Mail
{
    const int NoSuchMail = 50701, AlreadyTaken = 50702;

    [Command(Command_AllMail, ReadOnly = true)]
    static MailData All(Player player) => Box(player);

    [Command(Command_ReadMail)]
    static NetStringValue Read(Player player, MailSendData named)
    {
        var mail = Box(player).mMailItemDatas.Find(mail => mail.mId == named.mId) ?? throw new Refusal(NoSuchMail);
        // Mail without goods may be opened again and again; with goods, only the first reading
        // passes, since it pays them.
        Refusal.Unless(!mail.IsRead || mail.GoodsDatas.Count == 0, AlreadyTaken);
        Claim(player, [mail]);
        return new(mail.mId);
    }

    [Command(Command_OneKeyMail)]
    static void ClaimAll(Player player)
    {
        var mails = Box(player).mMailItemDatas.FindAll(mail => mail.IsClaimable);
        Refusal.Unless(mails.Count > 0, ErrorCode.NotClaimable);
        Claim(player, mails);

        // The client marks all that it holds as claimed, also what has expired meanwhile.
        player.PushAfterReply(Command_AllMail, Box(player));
    }

    [Command(Command_DeleteMails)]
    static void DeleteRead(Player player) => Box(player).mMailItemDatas.RemoveAll(mail => mail.IsRead);

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add((int)UIFormId.MailForm, Box(player).mMailItemDatas.Count(mail => !mail.IsRead), sum: (int)EnumSystemId.Hero);

    [On]
    static void ShowDot(Player player, MailArrived _) => RedDots.Refresh(player);

    [On]
    static void CatchUp(Player player, Reconnected _) => player.Push(Command_AllMail, Box(player));

    /// <summary>
    /// The items belong to the saved box, so the new status is kept. Merged pays one sum for each
    /// kind: 50 and 70 of the same goods become 120.
    /// </summary>
    static void Claim(Player player, List<MailItemData> mails)
    {
        mails.ForEach(mail => mail.mStatus = (int)MailStatus.MS_Read);
        Rewards.Give(player, Merged(mails));
        RedDots.Refresh(player);
    }
}
