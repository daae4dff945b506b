/*
 * Feeds server answers to the player's store and checks the resulting name, badges, test groups
 * and hero parts. PlayerBench supplies a record with the name 灯芯 and icon 1, and collects tips and
 * requests, so no server takes part. The word filter is tested here as well, on its own small
 * table.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class ProfileTests : IDisposable
{
    readonly PlayerBench bench = new();
    readonly UserDao user = UserDao.Instance;

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// An empty or unchanged name leaves the free rename unspent, and icon 0 or a missing icon
    /// keeps the old one. A value of -1 reports failure, while an error code changes nothing and
    /// adds no tip.
    /// </summary>
    [Theory]
    [InlineData("""{"mNewName":"铁匠","mNewIconId":0}""", 0, "铁匠 1 False 修改成功")]
    [InlineData("""{"mNewName":"","mNewIconId":4}""", 0, "灯芯 4 True 修改成功")]
    [InlineData("""{"mNewName":"灯芯","mNewIconId":4}""", 0, "灯芯 4 True 修改成功")]
    [InlineData("""{"mNewName":"铁匠","mValue":-1}""", 0, "灯芯 1 True 修改失败")]
    [InlineData("""{"mError":20}""", 20, "灯芯 1 True ")]
    public void A_rename_changes_only_what_the_server_has_changed(string answer, int error, string expected)
    {
        bench.Reply(Command_HeroRename, answer, error);

        var record = user.UserData;
        Assert.Equal(expected, $"{record.mRoleName} {record.mIconID} {record.mFreeRename} {string.Concat(bench.Tips)}");
    }

    [Fact]
    public void A_blocked_word_is_never_sent()
    {
        var word = TableSet.Shared.All<GMBlockInfo>()[0].Content;

        user.HeroRename(word, 0);

        Assert.False(user.SendFeedbackContent($"你好{word}"));
        Assert.Empty(bench.TakeSent<object>(Command_HeroRename).Concat(bench.TakeSent<object>(Command_SettingFeedback)));
        Assert.Equal(["输入的内容含有敏感字!"], bench.Tips.Distinct());
    }

    [Fact]
    public void One_badge_at_most_is_worn_and_a_refusal_fetches_the_lists_again()
    {
        bench.Reply(Command_AvatarInfo, """{"AllAvatarData":{"mBadgeList":[{"mBadgeId":7,"mBadgeStatus":1},{"mBadgeId":9}]}}""");

        // Badge 7 is worn at first. Choosing 9 takes 7 off, and choosing 9 again takes it off too,
        // leaving none.
        user.ChangeBadge(9);
        Assert.Equal([0, 1], user.ListAllBadgeData.Select(badge => badge.mBadgeStatus));
        user.ChangeBadge(9);
        Assert.Equal([0, 0], user.ListAllBadgeData.Select(badge => badge.mBadgeStatus));

        bench.Reply(Command_ChangeAvatarBadgeInfo, "{}", error: 14);
        Assert.Single(bench.TakeSent<object>(Command_AvatarInfo));
    }

    [Theory]
    [InlineData(0, false, true)]
    [InlineData(1, true, true)]
    [InlineData(2, true, false)]
    public void A_pushed_counter_chooses_the_test_groups(int group, bool numbers, bool vip)
    {
        var heard = bench.Hear(EventId_GameData);

        bench.Reply(Command_GameData, $$"""{"mKey":11501,"mValue":{{group}}}""");
        // This second key raises no event, so just the first update is heard.
        bench.Reply(Command_GameData, """{"mKey":1000000,"mValue":1}""");

        Assert.Equal((numbers, vip), (user.IsNumABTest(), user.IsVipABTest()));
        Assert.Equal(["3 GameDataUpdate 11501"], heard);
    }

    [Fact]
    public void New_parts_reach_the_hero_with_the_defaults_filled_in_and_every_layer_in_its_place()
    {
        RoleAniPartData? worn = null;
        new Subscriptions().On<RoleAniPartData>(HeroEventType.ChangePart, parts => worn = parts);

        // Just the body is sent; the parts missing from the answer are filled with defaults, and
        // 60012 takes the second place.
        bench.Reply(Command_PullHeroAniPart, """{"mRoleAniPartData":{"mBody":60012}}""");

        Assert.Equivalent(new RoleAniPartData("60001|60012|60003|60004|60005|7"), worn);
        // The layers 3 0 6 2 1 5 4 have the priorities 4 3 0 2 1 0 0.
        Assert.Equal([6, 5, 4, 1, 2, 0, 3], user.BodySort);
        // The inverse of BodySort, indexed by layer: layer 0 stands at position 5 there and layer
        // 6 at position 0.
        Assert.Equal([5, 3, 4, 6, 2, 1, 0], user.BodyPriority);
    }

    /// <summary>
    /// A blocked word is found in either case and with one foreign character between its letters,
    /// which is masked too; two in a row, as in aXXbc, break the match. In abbxc the match runs
    /// through the second b, since the first would leave two characters before c.
    /// </summary>
    [Theory]
    [InlineData("xaxbxcx", "x*****x")]
    [InlineData("aXXbc", "aXXbc")]
    [InlineData("aBC abc", "*** ***")]
    [InlineData("a12345abc", "a12345***")]
    [InlineData("abbxc", "*****")]
    [InlineData("", "")]
    public void Blocked_words_are_masked_wherever_they_start(string text, string masked)
    {
        var filter = new WordFilter(new DataTableComponent().Fill<GMBlockInfo>("1 *", "2 abc"));

        // The result is true exactly when something was masked, so an empty text gives false.
        Assert.Equal(text != masked, filter.Filter(text, out var result));
        Assert.Equal(masked, result);
    }
}
