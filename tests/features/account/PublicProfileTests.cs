/*
 * Tests the profile form from both sides: what a player sees of another, and what others see of
 * him after a change. The base class supplies the running game and a second role, through which
 * OtherAsks sends requests to the server. Two theories check the time texts without opening a
 * form.
 */
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class PublicProfileTests : SocialTest
{
    const string Base = "ContentNode/NodeInfo1", Lines = "ContentNode/NodeInfo2/Info/Scroll View/Viewport/Content";
    const string SecondTab = "BottomNav/Root/Viewport/Content/1";

    /// <summary>
    /// Hours are cut, not rounded, and still used at exactly 24; beyond that whole days count, so
    /// 30 hours give 1 day.
    /// </summary>
    [Theory]
    [InlineData(59, "1小时内登陆")]
    [InlineData(60, "1小时前登陆")]
    [InlineData(24 * 60, "24小时前登陆")]
    [InlineData(30 * 60, "1天前登陆")]
    public void The_last_login_is_told_in_hours_up_to_a_day(int minutes, string text) =>
        Assert.Equal(text, PlayerBaseInfoForm.LastLoginText(TimeSpan.FromMinutes(minutes)));

    /// <summary>
    /// A term of 7 days less 14 hours leaves 6 days and 10 hours, shown as 09:59. A term that has
    /// run out stops at zero, and -1 never does.
    /// </summary>
    [Theory]
    [InlineData("7", 26 * 60 + 5, "5天：21时：54分")]
    [InlineData("7", 14 * 60, "6天：09时：59分")]
    [InlineData("7", 8 * 24 * 60, "0天：00时：00分")]
    [InlineData("-1", 8 * 24 * 60, "永久")]
    public void A_lent_frame_counts_down_to_nothing(string term, int minutesGone, string text) =>
        Assert.Equal(text, new OwnedAvatar(1, "", "", term, 0, false, false).TimeLeft(minutesGone * 60_000L));

    [Fact]
    public void Another_s_profile_offers_friendship_and_shows_only_the_numbers_that_were_uploaded()
    {
        // Entry 1001 is shown as 401 despite the 9999 sent, and 1004 carries markup instead of a
        // number, so its line stays hidden.
        NetKeyValue<int, string>[] upload =
            [new(1001, "9999"), new(1003, "12"), new(1004, "<link=6>点我"), new(3001, "2.5e0"), new(77_777, "1")];
        OtherAsks(Command_SendPlayerDetailsInfo, new PlayerDetailsInfo { mRoleId = Game.Role, mInfos = [.. upload] });
        var form = Open(Other.RoleId).Tap($"{Base}/Show/NodeFriend/BtnAddFriend");
        Assert.Equal((true, false), (form.Shows($"{Base}/Show/NodeFriend/TextApply"), form.Shows($"{Base}/Details/NodeInfo/Button")));

        form.Tap($"ContentNode/{SecondTab}");
        Assert.Equal(["401", "12", "x2.5"], ((int[])[1001, 1003, 3001]).Select(id => form.Text($"{Lines}/Statistic{id}/InfoNumber")));
        Assert.False(form.Shows($"{Lines}/Statistic1004"));
    }

    [Fact]
    public void The_own_statistics_are_uploaded_after_five_seconds_and_again_only_when_they_change()
    {
        Game.Sent.Clear();
        Game.Wait(5);
        // Nothing has changed since the automatic upload, so this call must send no second one.
        SocialDao.Instance.SendPlayerInfo();
        Assert.Single(Game.Sent, request => request.Command == Command_SendPlayerDetailsInfo);

        var seen = OtherAsks(Command_PullPlayerDetailsInfo, new NetLongValue(Game.Role)).Read<PlayerDetailsInfo>().mInfos;
        Assert.True(BigNum.TryParse(seen.Single(entry => entry.mKey == (int)EnumPropertyType.Crit).mValue, out var crit));
        Assert.Equal(ParamDao.Instance.HeroBaseCrit, (double)crit, 3);
    }

    [Fact]
    public void Name_head_and_frame_change_from_the_own_profile_which_follows_them()
    {
        // The frame is granted first so that the list has it to offer for wearing below.
        Game.OnServer(player => Avatars.GrantFrame(player, 10));
        var profile = Open(0)[$"{Base}/Details/NodeInfo"].Tap("Button");
        var rename = Game.Form(UIFormId.PlayerRenameForm).Tap("BtnYellow1");
        Assert.Equal("请输入新名字", Game.Tips[^1]);
        rename.Node.Find<InputField>("InputName").Value = "长夜提灯";
        rename.Tap("BtnYellow1");
        // The profile stayed open during the rename, so the new name has to reach it without
        // reopening.
        Assert.Equal("长夜提灯", profile.Text("TextName"));

        profile.Tap("ImgIcon");
        var form = Game.Form(UIFormId.PlayerHeadForm).Tap("HeadList/Scroll View/Viewport/Content/2").Tap(SecondTab);
        // Goes back to the heads after wearing the frame, to show that cell 2 is still the one
        // selected.
        form.Tap("FrameList/Scroll View/Viewport/Content/1/Wear").Tap("BottomNav/Root/Viewport/Content/0");
        var heads = form["HeadList/Scroll View/Viewport/Content"];
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(cell => heads.Shows($"{cell}/ImgIcon/ImgSelect")));
        form.Tap("CommonBg/Bg/Close");

        // Asks as the other role, which proves that the changes reached the server.
        var seen = OtherAsks(Command_PullPlayerInfo, new SocialRoleData(Game.Role)).Read<RspHeroData>().HeroInfo!;
        Assert.Equal(("长夜提灯", UserDao.Instance.GetGMPlayerHeadInfos()[2].Id, 10), (seen.mRoleName, seen.mIconID, seen.mFrame));
        Assert.True(profile.Shows("ImgIcon/FrameBg"));
    }

    /// <summary>
    /// Role id 0 opens the player's own profile.
    /// </summary>
    View Open(long roleId)
    {
        UiManager.Instance.ShowPlayerInfoForm(roleId);
        return Game.Form(UIFormId.PlayerInfoForm);
    }
}
