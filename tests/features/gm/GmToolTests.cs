/*
 * Presses the rows of the GM form as a player would and checks what follows. Each test starts its
 * own Game; AsTester points it away from the release server and grants the role, Choose fills the
 * argument and presses a row, and SendGm also presses the send button. Results are read from tips,
 * opened forms, client data, the server's record or a written file. Two tests open the reward
 * editor and the pool viewer directly, without the tester's rights.
 */
using System.Text.Json.Nodes;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The GM form's guards, its local tools, and the forms that they open.</summary>
public sealed class GmToolTests
{
    const string Disabled = "-------GM命令已被禁用-------";

    [Fact]
    public void Nothing_is_sent_without_a_row_or_its_argument_nor_on_the_release_server()
    {
        using var game = Game.LoggedIn();
        var form = game.Choose(1003).Tap("ContentNode/BtnSend");
        // Row 1003 flips this flag for a tester, so its staying false shows that the press itself
        // did nothing.
        Assert.False(SystemDao.Instance.isOpenAllSystem);

        game.AsTester().SendGm(1, "10002");
        game.SendGm(3);
        // Only the address goes back; the role granted by AsTester stays. The last tip therefore
        // comes from the address alone.
        GameEntry.GmConfig.ServerUrl = HotfixHttpManager.Instance.GetServerUrl();
        form.Fill("ContentNode/InputArg", "5").Tap("ContentNode/BtnSend");

        // The whole list is compared in order, so a missing or an extra tip fails too.
        Assert.Equal([Disabled, "未选择GM命令", "未输入参数", Disabled], game.Tips);
        Assert.Equal(0, game.CountSent(Command_GMSystem));
    }

    [Fact]
    public void Each_tool_that_opens_a_form_puts_it_in_reach()
    {
        using var game = Game.LoggedIn().AsTester();
        (int, string, UIFormId)[] tools =
        [
            (1001, "", UIFormId.OrganismForm), (1015, "", UIFormId.GMPropertyForm), (1017, "", UIFormId.RewardEditorForm),
            (1018, "", UIFormId.GMObjectPoolForm), (1019, "", UIFormId.GMReferencePoolForm), (1022, "", UIFormId.BagForm),
            (1011, "10090", UIFormId.BagForm),
        ];
        // Rows 1022 and 1011 both lead to the bag, so each form must be closed before the next
        // row, or the second case would find the first one's form.
        foreach (var (row, argument, form) in tools)
        {
            game.Choose(row, argument);
            game.Form(form).Tap("CommonBg/Bg/Close");
            Assert.False(game.IsOpen(form));
        }

        // Index pairs each row with its position: 1008 shows Pig0, 1009 Pig1 and 1020 Pig2.
        foreach (var (picture, row) in new[] { 1008, 1009, 1020 }.Index())
        {
            game.Choose(row);
            Assert.True(game.Form(UIFormId.FlyPigForm).Shows($"FlyNode/Pig{picture}"));
            game.Close(UIFormId.FlyPigForm);
        }

        // Row 1011 reads a form id and, after a bar, data for the form. An unknown id and unquoted
        // text after the bar get different tips.
        game.Choose(1011, "-3");
        game.Choose(1011, "60203|abc");
        Assert.Equal(["界面不存在，id：-3", GMDao.BadArgumentTip], game.Tips);
        // Quotes make the rest one text: all three quotes vanish, while the bar inside them is
        // kept, hence ab|c.
        game.Choose(1011, "60203|'a'b|c'");
        Assert.Equal("ab|c", game.Form(UIFormId.GMShowPropertyForm).Text("ContentNode/Text"));
    }

    [Fact]
    public void The_other_tools_act_when_they_are_chosen()
    {
        using var game = Game.LoggedIn().AsTester();
        game.Choose(1003);
        Assert.True(SystemDao.Instance.SystemIsOpen(EnumSystemId.Equip));
        game.Choose(1003);
        Assert.Equal(["<color=green>系统全开放</color>", "<color=red>系统全管理</color>"], game.Tips);

        game.Choose(1002);
        Assert.Equal(5, game.Server.For(game.Role, player => Server.Gear.Record(player).mEquipData.Count));

        // The tool takes no argument here; it goes to the highest stage reached, so 2 is set first
        // to be recognisable.
        BattleDao.Instance.mBattleData.mMaxMapLevel = 2;
        game.Choose(1005);
        Assert.Equal((2, BattleDao.Instance.EnemyHp), (BattleDao.Instance.mBattleData.mMapLevel, BattleDao.Instance.BattleEnemyHp));

        game.Choose(1006, "7777777");
        Assert.Equal((0, "怪物不存在，id：7777777"), (BattleDao.Instance.GmBossId, game.Tips[^1]));
        game.Choose(1006, "2040");
        Assert.Equal((2040, true), (BattleDao.Instance.GmBossId, BattleDao.Instance.FailMode));
        UiManager.Instance.CloseFormIfOpen(UIFormId.BattleFailForm);

        // The query is lazy and walks the nodes again at each Count, which lets the same variable
        // give the number before and after the press. Turning it into a list would freeze it.
        var scenery = game.Form(UIFormId.HomeForm).Node.SelfAndDescendants().Where(node => node.Scale.X == 0.6f);
        var shrunk = scenery.Count();
        game.Choose(1021);
        Assert.True(scenery.Count() > shrunk);

        // Kept last, because it ends at the login form and the steps above need the player in the
        // game.
        game.Choose(1007);
        game.Form(UIFormId.LoginForm);
    }

    [Fact]
    public void Each_dump_of_hit_points_is_one_more_line()
    {
        using var game = Game.LoggedIn().AsTester();

        game.Choose(1000);
        game.Choose(1000);

        // Two presses must give two lines, and the second is parsed alone, so each dump has to be
        // a complete JSON array on its own line.
        var lines = File.ReadAllLines(Path.Combine(GameEntry.GmConfig.ProfileFolder, "MonsterHp.Txt"));
        var first = JsonNode.Parse(lines[1])![0]!;
        Assert.Equal((2, 1), (lines.Length, (int)first["Level"]!));
        Assert.Equal(30.14, BigNum.ToDouble(new BigNum((string)first["Boss"]!)), tolerance: 0.1);
    }

    [Fact]
    public void The_form_of_goods_gives_them_once_its_button_is_switched_on()
    {
        using var game = Game.LoggedIn().AsTester();
        var before = Shopping.Stones;
        game.Choose(1004);

        UiManager.Instance.ShowGoodsInfoForm(Shopping.Stone);
        game.Form(UIFormId.GoodsInfoForm).Type("Content/Give/InputField", "12").Tap("Content/Give/Enter");

        Assert.Equal(before + 12, Shopping.Stones);
    }

    [Fact]
    public void The_reward_editor_rewrites_its_text_at_each_edit()
    {
        const string Json = "Main/RewardView/Json", Build = "Main/RewardView/Build", Cells = "Main/RewardView/ItemList/Viewport/Content";
        using var game = Game.LoggedIn();
        var form = game.Open(UIFormId.RewardEditorForm);
        // An empty list, broken JSON and a null entry all end in the same tip.
        foreach (var text in new[] { "[]", "{", "[null]" }) form.Fill(Json, text).Tap(Build);
        Assert.Equal(Enumerable.Repeat("""输入的Json有误 格式：[{ "gid": 0,"nums":0}]""", 3), game.Tips);

        // The entry with nums 0 keeps cell 0 but is left out of the text. Gid 2 thus sits in cell
        // 2, and Left moves it before 10002; Del on cell 1 then removes it, and the add button
        // moves up to cell 2.
        form.Fill(Json, """[{"gid":5,"nums":0},{"gid":10002,"nums":100},{"gid":2,"nums":5}]""").Tap(Build);
        Assert.False(form.Shows($"{Cells}/0/UIGoodsItem/Left"));
        form.Tap($"{Cells}/2/UIGoodsItem/Left");
        Assert.Equal("""[{"gid":2,"nums":5},{"gid":10002,"nums":100}]""", form.Field(Json));

        form.Tap($"{Cells}/1/UIGoodsItem/Del").Tap($"{Cells}/2/Bg/Add");
        form.Type("Main/RewardAdd/Gid", "").Tap("Main/RewardAdd/Enter");
        Assert.Equal(["gid 错误", "gid 或 nums 错误"], game.Tips[^2..]);
        form.Fill("Main/RewardAdd/Gid", "").Type("Main/RewardAdd/Gid", "10013");
        form.Type("Main/RewardAdd/Nums", "").Fill("Main/RewardAdd/Nums", "7").Tap("Main/RewardAdd/Enter");
        Assert.Equal("""[{"gid":10002,"nums":100},{"gid":10013,"nums":7}]""", form.Field(Json));
    }

    [Fact]
    public void A_link_of_the_pool_viewer_releases_what_its_pool_holds_idle()
    {
        using var game = Game.LoggedIn();
        // The lowest priority puts this pool first in the report, which the links starting with 0
        // rely on.
        var pool = HotfixGameEntry.ObjectPool.CreateSingleSpawnObjectPool<Spare>("spares", priority: int.MinValue);
        pool.Register(Spare.Make(), spawned: false);
        var report = game.Open(UIFormId.GMObjectPoolForm)["ContentNode/Scroll View/Viewport/Content/Text"];
        game.Wait(1);
        Assert.Contains("<None>\tFalse\tFalse\tTrue\t0\t", report.Text());

        TapLink("0_1");
        Assert.Equal(1, pool.Count);
        TapLink("0_2");
        Assert.Equal(0, pool.Count);
        Assert.DoesNotContain("<link=0_", report.Text());

        // Probes downwards from the text's corner, 20 to the right and 5 further down each time,
        // and taps the first point that lies on the link. First throws if none of the 200 points
        // does. The text is read afresh at each call, as a release rewrites it.
        void TapLink(string link)
        {
            var (text, corner) = (report.Node.Get<Text>()!, report.Node.ScreenRect.Min);
            var downwards = Enumerable.Range(0, 200).Select(step => corner + new Vector2(20, step * 5));
            game.Device.Tap(downwards.First(at => text.LinkAt(Canvas.FromScreen(at)) == link));
            game.Settle();
        }
    }

    /// <summary>
    /// The least a pool can hold: it wraps a plain object, so Release has nothing to free.
    /// </summary>
    sealed class Spare : ObjectBase
    {
        public static Spare Make()
        {
            var spare = ReferencePool.Acquire<Spare>();
            spare.Initialize(new object());
            return spare;
        }

        protected override void Release(bool isShutdown) { }
    }
}
