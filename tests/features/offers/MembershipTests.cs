/*
 * Follows the VIP grades from points to benefits: badges, frames, bonuses, boxes, daily presents
 * and packs. Points come from payments, reported tasks and rewards, or are added directly on the
 * server where a test just needs a grade. Refusals are checked by request, and the pages by
 * tapping through the forms.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class MembershipTests
{
    const string Page = "VIPInfoNode/ContentNode";

    static VipDao Vip => VipDao.Instance;

    // The grades take 60, 120, 200 and 320 points.
    [Fact]
    public void Payments_and_daily_play_raise_the_grade_which_brings_its_badge_frame_and_only_its_own_bonuses()
    {
        using var game = Game.Connected();
        var gold = Total(EnumPropertyType.AllGoldAdd);

        game.PayFor(ThirtyYuan);
        game.OnServer(player =>
        {
            TaskEvents.Report(player, TaskEvent.SignIns);
            TaskEvents.Report(player, TaskEvent.DailyTasksClaimed, 5);
            Rewards.Give(player, [new(0, 257, 65)]);
        });

        // The first three grades use up 60 + 120 + 200 = 380 points, so the 25 left over mean that
        // 405 were earned in all.
        Assert.Equal((3, 25), (Vip.VIPGrade, Vip.VipData!.mCurrPoint));
        // The factor belongs to grade 3 alone; bonuses of the grades passed on the way are not
        // added to it.
        Assert.Equal(gold * 1.3, Total(EnumPropertyType.AllGoldAdd), tolerance: 0.001);
        var owned = game.Ask(Command_AvatarInfo).Read<AvatarData>().AllAvatarData!;
        // Badges, unlike bonuses, pile up: a payment that jumps over grades still brings the badge
        // of each one.
        Assert.Equal([1, 2, 3], owned.mBadgeList.Select(badge => badge.mBadgeId));
        Assert.Equal([1, 2, 3], owned.mFrameList.Select(frame => frame.mFrameId));

        static double Total(EnumPropertyType id) => BigNum.Parse(TempPropertyDao.Instance.GetTempPropertyValueByID(id));
    }

    [Fact]
    public void Boxes_presents_and_packs_need_their_grade_and_are_had_once()
    {
        using var game = Game.Connected();
        Assert.Equal(41001, game.Ask(Command_VipGetEveryDayReward).Error);
        // Exactly 60 points reach grade 1, so whatever belongs to grade 2 is still refused with
        // 41001.
        game.OnServer(player => Membership.AddPoints(player, 60));
        (string Command, int Id, int Error)[] steps =
        [
            (Command_VipGetBoxReward, 2, 41001),
            (Command_VipGetBoxReward, 0, ErrorCode.NoSuchRow),
            (Command_VipGetBoxReward, 1, 0),
            (Command_VipGetBoxReward, 1, ErrorCode.AlreadyClaimed),
            (Command_VipGetEveryDayReward, 0, 0),
            (Command_VipGetEveryDayReward, 0, ErrorCode.AlreadyClaimed),
            (Command_VipBuyGiftBag, 41012021, 41001),
            (Command_VipBuyGiftBag, 41012013, 40202),
        ];

        // The requests run in the order of the table, which matters for the pairs where the first
        // claim succeeds and its repeat is refused.
        Assert.Equal(steps.Select(step => step.Error), steps.Select(step => game.Ask(step.Command, new NetIntValue(step.Id)).Error));
        Assert.Equal((40202, 0), (game.PayFor(41012023), RedDotDao.Instance.RedDotCount(41001)));

        game.PassDays(1);
        // The daily present can be claimed again after midnight, so its red dot returns.
        Assert.Equal(1, RedDotDao.Instance.RedDotCount(41001));
    }

    [Fact]
    public void A_new_grade_is_announced_and_leads_to_its_page()
    {
        using var game = Game.LoggedIn();
        Assert.False(UiManager.Instance.HaveCorrespondingForm(UIFormId.VIPTipForm));
        game.PayFor(ThirtyYuan);
        game.DismissRewards();
        Assert.True(UiManager.Instance.HaveCorrespondingForm(UIFormId.VIPTipForm));

        game.Open(UIFormId.VIPTipForm).Tap("VIPInfoNode/Button_GoVIP");
        var (form, stones) = (game.Form(UIFormId.VIPForm), Stones);
        // The payment passes two grades at once. The text counts from the start of the current
        // grade, so 140 of the 200 points for grade 3 are there.
        Assert.Equal(("2级", "140/200"),
            (form.Text($"{Page}/TitleNode/VipNode/Text_Title"), form.Text($"{Page}/TitleNode/SliderNode/Image_SliderBg")));
        // The bar does not show the plain share of the text, which would be 0.7, but about 0.833.
        Assert.Equal(300f / 360, form.Node.Find<Image>($"{Page}/TitleNode/SliderNode/Image_SliderBg/Image_Slider").Fill, tolerance: 0.001);

        form.Tap($"{Page}/TitleBg/Button_Box");
        game.DismissRewards();
        // The box pays 240 stones and its button disappears with the claim.
        Assert.Equal((stones + 240, false), (Stones, form.Shows($"{Page}/TitleBg/Button_Box")));
        Assert.True(form.Shows($"{Page}/BottomNode/Button_Left/Image_RedPoint"));
    }

    [Fact]
    public void A_bought_pack_moves_behind_the_locked_ones_and_each_says_why_it_cannot_be_had()
    {
        using var game = Game.LoggedIn();
        game.OnServer(player => Membership.AddPoints(player, 60));
        UiManager.Instance.ShowForm(UIFormId.VIPForm, EnumSystemId.VIPSystem2);
        var form = game.Form(UIFormId.VIPForm);
        var (packs, diamonds) = (form["GiftNode/Content/Scroll View/Viewport/Content"], Diamonds);

        // Between its two goods.
        game.Device.Tap(packs["0/Image_Bg/ContentNode/Scroll View"].Node);
        game.ConfirmPack();
        game.DismissRewards();
        // The pack bought from place 0 has moved back, and the one now at place 2 is locked, which
        // gives the first of the two tips. The pack on the grade's own page is the bought one and
        // gives the second.
        packs.Tap("2/Image_Bg/Text_NewPrice");
        form.Tap("CommonBg/Bg/BottomNav/Root/Viewport/Content/0")
            .Tap("VIPInfoNode/GiftNode/EvetyDayGiftBag/VIPGiftItem/Image_Bg/Text_NewPrice");

        // The data list itself is reordered, so the bought pack is its last entry and not just
        // drawn last.
        Assert.Equal((diamonds - 125, 41012011), (Diamonds, Vip.VipData!.mVipGiftBagDataList[^1].mId));
        Assert.Equal(["该礼包尚未解锁，请提升您的VIP等级", "超过购买上限，无法购买"], game.Tips);
    }
}
