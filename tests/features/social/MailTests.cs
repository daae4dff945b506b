/*
 * Checks the mailbox through its forms, through MailDao and through the server's own record of the
 * player. OpenWith replaces the mails by known ones and opens the list, after which a test reads,
 * claims, deletes or lets a mail expire. The results are compared in diamonds held, in red dots
 * and in the mails that remain.
 */
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class MailTests : SocialTest
{
    const string Rows = "Scroll View/Viewport/Content", Details = "Content/MailDetails";

    static MailDao Dao => MailDao.Instance;

    /// <summary>The dots on the mail's button and on the tab that leads there.</summary>
    static (int, int) Dots =>
        (RedDotDao.Instance.RedDotCount((int)UIFormId.MailForm), RedDotDao.Instance.RedDotCount((int)UIFormId.HeroForm));

    /// <summary>
    /// The border lies at 25 hours, not 24: 89,999,999 ms is a millisecond short of it and still
    /// reads as 24 hours, while 90,000,000 ms becomes 1 day. Parts are cut off, so just under an
    /// hour gives 0.
    /// </summary>
    [Theory]
    [InlineData(3_599_999, "0小时")]
    [InlineData(89_999_999, "24小时")]
    [InlineData(90_000_000, "1天")]
    public void Hours_become_days_at_25(long milliseconds, string text) => Assert.Equal(text, MailFormItem.InDaysOrHours(milliseconds));

    [Fact]
    public void A_mail_with_goods_is_read_by_claiming_them_once_and_one_without_by_closing_it()
    {
        var (form, before) = (OpenWith(5, 0), Held(Diamond));
        // The last mail sent is on top: row 0 has no goods and row 1 has the 5 diamonds. Closing
        // the first reads it; closing the second must leave it unread, hence one dot and unchanged
        // diamonds.
        form.Tap($"{Rows}/0/ContentNode/TextTitle");
        Game.Form(UIFormId.MailDetailsForm).Tap("CommonBg/Bg/Close");
        form.Tap($"{Rows}/1/ContentNode/TextTitle");
        Game.Form(UIFormId.MailDetailsForm).Tap("CommonBg/Bg/Close");
        Assert.Equal(((1, 1), before), (Dots, Held(Diamond)));

        form.Tap($"{Rows}/1/ContentNode/TextTitle");
        Game.Form(UIFormId.MailDetailsForm).Tap($"{Details}/BtnConfirm");
        // A second claim, sent past the form, is refused with 50702, so the diamonds rise by 5
        // only once.
        Assert.Equal(50702, Game.Ask(Command_ReadMail, new MailSendData(Dao.Mails[1].mId)).Error);
        Assert.Equal(((0, 0), before + 5), (Dots, Held(Diamond)));
    }

    [Fact]
    public void Claiming_all_leaves_plain_mail_unread_and_deleting_spares_all_that_is()
    {
        var (form, before) = (OpenWith(5, 0, 7), Held(Diamond));
        form.Tap("BtnReceive");
        // Arrives after the claim and is therefore unread when the deletion runs. Only the claimed
        // mails of 5 and 7 may go.
        Game.OnServer(player => Mail.Send(player, "新", "", [new(0, Diamond, 1)]));
        Dao.RequestDeleteMails();
        // A new login takes the list from the server, so the check does not rest on what the
        // client had removed for itself.
        Game.Relogin();
        Game.Open(UIFormId.MailForm);

        Assert.Equal(before + 12, Held(Diamond));
        Assert.Equal(["新", "0"], Dao.Mails.Where(mail => mail.mContent == "").Select(mail => mail.mTitle));
    }

    [Fact]
    public void A_mail_that_has_expired_in_the_open_list_pays_nothing_and_leaves_it()
    {
        OpenWith(5);
        var (mail, before) = (Dao.Mails[0], Held(Diamond));
        // Expires on the server only, at this very moment, while the open list still offers it.
        Game.OnServer(player => Mail.Box(player).mMailItemDatas[0].mExpireTime = player.Now);
        Dao.ReadMail(mail.mId);
        Game.Wait(0.5);

        Assert.Equal((before, true), (Held(Diamond), Game.Form(UIFormId.MailForm).Shows("Content/MailInfo/NodeTip")));
    }

    [Fact]
    public void Each_letter_of_the_story_comes_once_when_its_day_or_stage_is_reached()
    {
        // One leap to stage 699 passes several letters' stages at once, and each must still come a
        // single time.
        OtherAsks(Command_SaveMapLevel, new UserSendData { mLevel = 699, mDps = "0" });
        // The newest mail comes first, so the list is turned round to compare the letters in the
        // order of their arrival.
        var titles = OtherAsks(Command_AllMail).Read<MailData>().mMailItemDatas.Select(mail => mail.mTitle).Reverse();

        Assert.Equal(["给刚上路的人", "城门开了", "（没有字）", "附近有大家伙", "关于从头再来", "沿途的人在谈论你"], titles);
    }

    /// <summary>The mailbox with one mail for each count of diamonds, the last on top.</summary>
    View OpenWith(params int[] diamonds)
    {
        // The box is emptied first, so that row numbers and dots depend on the given mails alone.
        Game.OnServer(player =>
        {
            Mail.Box(player).mMailItemDatas.Clear();
            foreach (var count in diamonds) Mail.Send(player, $"{count}", "", [new(0, Diamond, count)]);
        });
        return Game.Open(UIFormId.MailForm)["Content/MailInfo"];
    }
}
