/*
 * Checks the home screen of a new player with the helpers inherited from HomeTest. A test changes
 * a data object or publishes a notification, lets the game settle, and then compares texts,
 * visible nodes, fills or sent commands with what the rules give. Reading before the game has
 * settled could still find the former state. xUnit builds a new instance for each test case, so a
 * case starts from its own login and shares no instance fields with another.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class HomeFormTests : HomeTest
{
    [Fact]
    public void Its_first_requests_are_answered_and_it_keeps_the_link_alive_only_while_open()
    {
        string[] requests = [Command_AllChatData, Command_CrossServerLeagueInfo, Command_GuideSystemInfo, Command_AdInfo];
        // Assert.Single fails on no reply as well as on two, so each command must be answered
        // exactly once, and with error 0.
        Assert.All(requests, command => Assert.Equal(0, Assert.Single(Game.Received, reply => reply.Command == command).Error));
        Assert.Equal(EnumCrossServerLeagueStatus.NoJoin, CrossServerLeagueDao.Instance.Status);

        Game.Wait(31);
        // Two beats within 31 fit one about every 15. The further wait of 16 below reaches 47,
        // where a third would be due if closing the form did not stop them.
        Assert.Equal(2, Game.CountSent(Command_HeartBeat));

        // Raised by hand, so that finding it false afterwards proves that closing the form resets
        // it.
        HomeForm.IsUpForm = true;
        Game.Close(UIFormId.HomeForm);
        Game.Wait(16);
        Assert.Equal((2, false), (Game.CountSent(Command_HeartBeat), HomeForm.IsUpForm));
    }

    [Fact]
    public void Every_button_that_a_new_player_sees_opens_something_or_says_why_not()
    {
        // A button counts only if a hit test at its centre finds the button itself, which leaves
        // out covered ones. The list is fixed before the first tap, because taps change the tree
        // that the query reads.
        var buttons = Home.Node.GetAllInChildren<Button>().Select(button => button.Node).Where(node => node.ActiveInTree)
            .Where(node => Input.NodeAt(node.ScreenRect.Center) == node).ToList();
        // With an empty list the loop would pass without having tested anything.
        Assert.NotEmpty(buttons);

        foreach (var button in buttons)
        {
            // A tip left by the button before would otherwise count for this one.
            Game.Tips.Clear();
            Game.Device.Tap(button);
            Game.Settle();
            var chat = Home["BottomNode/ChatNode/ChatBigNode"];
            var hasOpened = Game.IsOpen(UIFormId.HeroForm) || Game.IsOpen(UIFormId.MapForm) || chat.Shows();
            Assert.True(Game.Tips.Count > 0 || hasOpened, button.Path);
            // The chat panel is a node inside the home form and not a form of its own, so it is
            // closed with its own button.
            if (chat.Shows()) chat.Tap("ScaleButton");
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
            Game.Settle();
        }
    }

    [Fact]
    public void The_chat_s_field_names_the_stage_at_which_it_opens_and_invites_whoever_reaches_that_beside_it()
    {
        Home.Tap("BottomNode/ChatNode/ChatSmallNode/CathSmallContent/Button");
        var field = Home.Node.Find<InputField>("BottomNode/ChatNode/ChatBigNode/SendNode/InputField");
        Assert.Equal("28层开启", field.Hint);

        // Unlocks the chat alone and sets the highest stage to 28, the number that the hint has
        // just named.
        Offer(stage: 28, (int)EnumSystemId.Chat);
        Assert.DoesNotContain("开启", field.Hint);
    }

    [Fact]
    public void The_music_follows_its_switch()
    {
        Push(EventId_GameSetting, Constant.Setting.MusicMuted, true);
        Assert.False(SoundExtension.IsPlayingMusic());

        Push(EventId_GameSetting, Constant.Setting.MusicMuted, false);
        Assert.True(SoundExtension.IsPlayingMusic());
    }

    [Fact]
    public void The_values_on_screen_are_those_of_the_rules()
    {
        var user = UserDao.Instance;
        user.SetMoney(5000);
        // The argument is a number of levels and not a target: 20 more bring a new player from 1
        // to 21.
        user.UpgradeLevel(20);
        user.CostMP(40);
        Game.Settle();

        var values = Home["BottomNode/HeroAtkInfoNode"];
        Assert.Equal(21, user.UserData.mRoleLevel);
        Assert.Equal(user.Money.Show(isCurrency: true), Home.Text($"{Top}/MoneyBg/MoneyText"));
        Assert.Equal(Battle.HeroDps.Show(isCurrency: true), values.Text("HeroDamage/DamageValueText"));
        Assert.Equal(Battle.HeroHurt(isBoss: false).Show(isCurrency: true), values.Text("SpecialDamage/DamageValueText"));
        // 40 of 100 are spent, which leaves 60. The pattern leaves the decimal open because 30 a
        // minute, or 0.5 a second, flow back while the game settles. The bar's tolerance of 0.01
        // allows for the same.
        Assert.Matches(@"^60\.\d/100\(恢复30/分钟\)$", values.Text("MpNode/MPText"));
        Assert.Equal(0.6, FillOf("BottomNode/HeroAtkInfoNode/MpNode/MpBar/Mp"), tolerance: 0.01);
    }

    [Fact]
    public void The_special_damage_is_the_one_that_the_aura_raises_if_the_player_has_its_source()
    {
        EnumPropertyType[] raised =
            [EnumPropertyType.PetDamage, EnumPropertyType.CritDamage, EnumPropertyType.AltarAddRoi, EnumPropertyType.ShadowDamage];
        // Without a pet or a guild, the first and third properties fall back to the name of the
        // tap damage.
        Assert.Equal(["点击攻击力", "暴击攻击力", "点击攻击力", "影分身攻击力"], raised.Select(NameFor));

        PetDao.Instance.Record.mBattlePetId = 1;
        UnionDao.Instance.mUnionData.mUnionId = 1;
        Assert.Equal(["宠物攻击力", "暴击攻击力", "公会祭坛攻击力", "影分身攻击力"], raised.Select(NameFor));

        // Takes the first piece of gear whose first basic property is the given one. First throws
        // if the table has no such row.
        static string NameFor(EnumPropertyType property) =>
            HomeSpecialDamage.EntryFor(TableSet.Shared.All<GMEquipInfo>().First(gear => gear.BasicsPro[0] == (int)property)).Name;
    }

    [Fact]
    public void The_task_banner_comes_with_a_task_and_invites_a_tap_when_that_is_complete()
    {
        TaskDao.Instance.RstData();
        // The form is closed and opened again so that it builds its banner while there is no task.
        Game.Close(UIFormId.HomeForm);
        var banner = Game.Open(UIFormId.HomeForm)[$"{Top}/TaskNode"];
        Assert.False(banner.Shows());

        Game.MayDiffer(TaskEvent.Taps);
        // The task keeps this very object, so the later changes to progress reach the record
        // without a new assignment.
        var progress = new EventInfo { mNum = 4, mTarget = 10 };
        TaskDao.Instance.Record.mTaskItemData = new() { mId = 1001, mEventList = [progress] };
        Push(EventId_Home, UpdateTask);
        banner.Tap();
        Assert.Equal("敲屏幕，叫醒黑夜(4/10)", banner.Text("TaskText"));
        // A tap on an unfinished task, here 4 of 10, must not ask the server for the reward.
        Assert.Equal((false, 0), (banner.Shows("TaskFinger"), Game.CountSent(Command_TaskReward)));

        progress.mNum = 10;
        progress.mIsComplete = true;
        Push(EventId_Home, UpdateTask);
        Assert.True(banner.Shows("TaskFinger/eff_xinshou_shou"));
        Assert.Equal(Color.Rgb(0x0CFF00).Pastel, banner.Node.Find<Text>("TaskText").Color);
    }

    [Fact]
    public void A_pedestal_comes_with_its_mercenary_and_is_not_left_to_the_next_login()
    {
        Assert.Empty(Pedestals());

        Push(EventId_MercenaryUpgradeLevel, userData: 1);
        Assert.Equal([TableSet.Shared.Row<GMMercenaryInfo>(1).Pedestal], Pedestals());

        Game.Relogin();
        // The test has only published the event and hired nobody, so a pedestal seen here would be
        // left over from the session before.
        Assert.Empty(Pedestals());

        IEnumerable<int> Pedestals() => Enumerable.Range(1, 6).Where(number => Home.Shows($"BattleBg/PanelPedestal/Image{number}"));
    }

    [Fact]
    public void Unite_power_burns_for_its_time_and_new_looks_are_marked_once()
    {
        GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.UnitePower, 2f));
        // The power is fired for 2: it must still burn at 1.9 and be gone at 2.2.
        Game.Wait(1.9);
        Assert.True(Home.Shows("Effect/skill_4_1"));
        Game.Wait(0.3);
        Assert.False(Home.Shows("Effect/skill_4_1"));

        UserDao.Instance.Parts.mWeapon++;
        Push(EventId_HeroPartChange);
        // The looks changed once but are announced twice, and the second notice must not add
        // another effect.
        Push(EventId_HeroPartChange);
        Assert.Single(Home["Effect/ChangeSkin"].Node.Children);
    }
}
