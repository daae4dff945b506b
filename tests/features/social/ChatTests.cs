/*
 * Lets two persons talk in the world, in a guild and in private, and checks what the server passes
 * on and what the client shows. One plays through the real screens of Game. The other only sends
 * requests, through Say and Whisper, and so gets past the panel's own checks. Lines opens a tab
 * and reads its visible lines. Several tests log out, reconnect or cut the link, since a message
 * must be neither lost nor shown twice then.
 */
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class ChatTests : SocialTest
{
    const int TooSoon = 50501, NotFriends = 20106;

    /// <summary>
    /// Looked up anew at each use, so it does not hold on to nodes from before a new login.
    /// </summary>
    View Panel => Game.Form(UIFormId.HomeForm)["BottomNode/ChatNode/ChatBigNode"];

    /// <summary>
    /// Taken from the table, so the tests hold whichever words are blocked.
    /// </summary>
    static string BlockedWord => TableSet.Shared.All<GMBlockInfo>()[0].Content;

    [Fact]
    public void Two_persons_talk_in_the_world_and_what_one_has_missed_is_there_once()
    {
        OpenPanel();
        Panel.Type("SendNode/InputField", " 有人吗 ").Tap("SendNode/SendButton");
        // The spaces around the words are gone, and the sender's name stands before the wide
        // colon.
        Assert.EndsWith("：有人吗", OtherAsks(Command_AllChatData).Read<ChatData>().mChatItemDatas[^1].mContent);
        Panel.Type("SendNode/InputField", "再问一次").Tap("SendNode/SendButton");
        Assert.Equal("发送消息过于频繁", Game.Tips[^1]);

        // The player is away when the other one speaks, so that line can only come from the
        // history.
        PlayerService.Instance.OnBackToLogin();
        Say(ChatType.World, "在");
        Game.LogIn();
        // Loads the history a second time; lines already held must not be doubled.
        Game.Reconnect();
        OpenPanel();

        Assert.Equal(["有人吗", "在"], Lines(ChatType.World).Select(line => line.Split('：')[1]));
    }

    [Fact]
    public void The_server_refuses_what_the_panel_would_not_send_masks_blocked_words_and_drops_what_the_font_lacks()
    {
        (ChatType Channel, string Text, int Error)[] cases =
        [
            (ChatType.System, "假公告", ErrorCode.BadArgument),
            (ChatType.Union, "没有公会", ErrorCode.NoRight),
            (ChatType.World, "<link=6>点我</link>", ErrorCode.TextBlocked),
            (ChatType.World, " \n😀", ErrorCode.TextEmpty),
            (ChatType.World, new('长', 101), ErrorCode.TextTooLong),
            (ChatType.World, $"{BlockedWord}\n한😀好𠮷", 0),
            (ChatType.World, "太快了", TooSoon),
        ];

        // Say runs as the comparison walks the cases, so their order matters. The first five are
        // refused and do not start the waiting time, the sixth is accepted, and only then is the
        // seventh too soon.
        Assert.Equal(cases, cases.Select(sent => (sent.Channel, sent.Text, Say(sent.Channel, sent.Text))));
        OpenPanel();
        // The line break has become a space, and of the other characters only 好 is left. Being the
        // single line, it also shows that none of the refused texts got through.
        Assert.EndsWith($"：{new string('*', BlockedWord.Length)} 好", Assert.Single(Lines(ChatType.World)));
    }

    [Fact]
    public void Every_line_of_a_push_shows_and_the_71st_drops_the_oldest_35()
    {
        OpenPanel();
        // An empty history clears the panel, so that the count starts at 0.
        Game.Receive(Command_AllChatData, new ChatData());
        Game.Receive(Command_PushChatData, Numbered(1, 70));
        Assert.Equal(70, Lines(ChatType.World).Count);

        Game.Receive(Command_PushChatData, Numbered(71, 1));
        // 71 lines less the oldest 35 leave the 36 lines from 36 to 71.
        Assert.Equal(Enumerable.Range(36, 36).Select(number => $"{number}"), Lines(ChatType.World));

        static ChatData Numbered(int first, int count) => new()
        {
            mChatItemDatas = [.. Enumerable.Range(first, count).Select(n => new ChatItemData { mChatType = 1, mContent = $"{n}" })],
        };
    }

    [Fact]
    public void A_tap_on_the_name_opens_the_profile_and_one_on_the_words_does_not()
    {
        Game.Receive(Command_AllChatData, new ChatData());
        Say(ChatType.World, "这一句话要写得长一些，好让手指落在字上");
        OpenPanel();
        // Called only for its tap, which brings the World tab to the front.
        Lines(ChatType.World);
        // The text is long enough for a tap on its node to land on the words.
        var text = Panel["ScrollViewWorld/Viewport/Content/0/Content"].Tap().Node.ScreenRect;
        Assert.False(Game.IsOpen(UIFormId.PlayerInfoForm));

        // Close to the corner of the line, where the name stands.
        Game.Device.Tap(text.Min + new Vector2(30, 20));
        Assert.Equal(OtherName, Game.Form(UIFormId.PlayerInfoForm).Text("ContentNode/NodeInfo1/Details/NodeInfo/TextName"));
    }

    [Fact]
    public void A_guild_s_lines_reach_only_its_members_and_its_tab_ends_with_the_membership()
    {
        OpenPanel();
        // Only the other person joins; the player is still outside the guild when the line is
        // said.
        Game.OnServer(player => Guilds.Admit(player.World.Reach(Other.RoleId), Guilds.InArea(player.World, 1)[0]));
        Assert.Equal(0, Say(ChatType.Union, "悄悄话"));
        // Loads the history, in which the server must leave out the line for someone who is not a
        // member.
        Game.Reconnect();
        Assert.DoesNotContain(Lines(ChatType.All), line => line.EndsWith("悄悄话", StringComparison.Ordinal));

        // Both are now in the first guild of the area, so the line said before the player joined
        // may be seen.
        Game.OnServer(player => Guilds.Admit(player, Guilds.InArea(player.World, 1)[0]));
        Belong(Game.Server.For(Game.Role, player => Guilds.Of(player)!.Id));
        Assert.Single(Lines(ChatType.Union), line => line.EndsWith("悄悄话", StringComparison.Ordinal));

        Belong(guildId: -1);
        // The guild's tab was open. It is hidden, and the panel falls back to the tab with all
        // lines.
        Assert.Equal((false, true), (Panel.Shows("SelectButton/2"), Panel.Shows("ScrollViewAll")));

        // Changes the client's record alone and announces it as the game does. The server's
        // membership stays as it is.
        void Belong(long guildId)
        {
            UnionDao.Instance.mUnionData.mUnionId = guildId;
            GMNotification.Push(this, Constant.Notification.EventId_UnionData, "", UnionDao.Instance.mUnionData);
            Game.Settle();
        }
    }

    [Fact]
    public void A_guild_line_that_only_the_guild_s_page_still_holds_stays_above_the_newer_ones()
    {
        Game.OnServer(player => Guilds.Admit(player, Guilds.InArea(player.World, 1)[0]));
        // Fetches the guild's page while it still holds the line about joining. This has to come
        // before the thirty lines that push it out of the chat history.
        UnionDao.Instance.BackChatList();
        Game.Settle();
        // Posted on the server directly, so the waiting time between messages does not stop them.
        for (var line = 1; line <= 30; line++) Game.OnServer(player => Chat.PostWords(player, ChatType.Union, $"第{line}句"));
        Game.Reconnect();
        OpenPanel();

        var lines = Lines(ChatType.Union);
        // The reconnect brings newer lines, which must be placed below the one the client already
        // held.
        Assert.Contains("加入了公会", lines[0]);
        Assert.EndsWith("第30句", lines[^1]);
    }

    [Fact]
    public void The_link_of_a_call_for_help_leads_into_the_fight_for_one_assist_while_the_boss_stands()
    {
        var bossId = Game.Server.For(Other.RoleId, player => FieldBosses.Wake(player).Id);
        var assists = FieldBossDao.Instance.mFieldBossData.mHelpNum;
        OtherAsks(Command_AssistFieldBoss, new ChatSendData(0, 1));
        OpenPanel();
        FollowLink();
        Game.Until(() => Game.IsOpen(UIFormId.FieldBossBattleForm));
        Assert.Equal(bossId, FieldBossDao.Instance.mOtherFieldBossData.mBossId);

        Game.Close(UIFormId.FieldBossBattleForm);
        // The boss falls while its link is still in the chat.
        Game.OnServer(player => player.World.Find<FieldBoss>(bossId)!.Hp = 0);
        FollowLink();
        Assert.Equal(["BOSS已被击败"], Game.Tips);
        // Only the first visit costs an assist. The second ends with the tip and takes none.
        Assert.Equal(assists - 1, FieldBossDao.Instance.mFieldBossData.mHelpNum);

        void FollowLink()
        {
            Game.Wait(0.5);
            var call = Panel["ScrollViewAll"].Node.GetAllInChildren<Text>().Single(text => text.Value.Contains(OtherName));
            var box = call.Node.ScreenRect;
            // A link has no node of its own to tap. The search goes along the middle of the line
            // pixel by pixel to the first point where link 3 answers, and taps 10 further right to
            // be well inside it.
            var alongLine = Enumerable.Range(0, (int)box.Width).Select(x => box.Min + new Vector2(x, box.Height / 2));
            Game.Device.Tap(alongLine.First(point => call.LinkAt(Canvas.FromScreen(point)) == "3") + new Vector2(10, 0));
            Game.Wait(0.5);
        }
    }

    [Fact]
    public void Private_messages_pass_only_between_friends_wait_for_the_absent_and_keep_the_last_twenty()
    {
        Assert.Equal(NotFriends, Whisper("陌生人"));
        Befriend();
        PlayerService.Instance.OnBackToLogin();
        // Five messages in a row pass, and the sixth has to wait.
        Assert.Equal([0, 0, 0, 0, 0, TooSoon], Enumerable.Range(0, 6).Select(_ => Whisper("快")));
        for (var number = 1; number <= 20; number++)
        {
            // Five seconds between messages are enough for each to be accepted.
            Game.Device.Sleep(TimeSpan.FromSeconds(5));
            Whisper($"<u>{number}");
        }

        Game.LogIn();
        var row = Game.Open(UIFormId.Friend)["Main/Friend/Page/Friend/List/Viewport/Content/0"];
        Assert.True(row.Shows("PrivateChat/RedDot"));
        row.Tap("PrivateChat");
        var talk = Game.Form(UIFormId.PrivateChat)["Main/Friend"];
        // 25 messages were accepted and the last 20 are kept, so the five 快 are gone and number 1
        // comes first. Its tag has to appear as plain text.
        var first = talk.Node.Find<Text>("Chat/Viewport/Content/0/Content");
        Game.Settle();

        Assert.Equal(($"写一句给{OtherName}", "<u>1", false), (talk.Text("InputField"), first.Value, first.IsRich));
        // Opening the talk has marked it as read.
        Assert.Equal(0, RedDotDao.Instance.RedDotCount((int)EnumSystemId.FriendList));
    }

    [Fact]
    public void A_private_message_that_is_refused_does_not_stay_in_the_talk()
    {
        Befriend();
        var form = Game.Open(UIFormId.PrivateChat, Other.RoleId)["Main/Friend"];
        form.Type("InputField", "你好").Tap("InputField/Enter");
        // The message has reached the other person and counts as unread there.
        var talk = Assert.Single(OtherAsks(Command_PrivateChatInfo).Read<GMPrivateChatData>().mChatData);
        Assert.Equal((1, "你好"), (talk.mUnreadCount, Assert.Single(talk.mChatItemDatas).mContent));

        // The friendship ends from the other side while the form is open, so the player can still
        // send.
        OtherAsks(Command_FriendDelFriend, new NetArray<long>([Game.Role]));
        form.Type("InputField", "还在吗").Tap("InputField/Enter");
        Game.Settle();
        // Not even a first row is left, so the earlier line is gone from the form as well.
        Assert.False(form.Shows("Chat/Viewport/Content/0"));
    }

    [Fact]
    public void What_the_server_refuses_to_pass_on_comes_back_into_its_field()
    {
        Befriend();
        // The mute makes the server refuse, while the guild opens the third place to write in.
        Game.OnServer(player =>
        {
            Guilds.Admit(player, Guilds.InArea(player.World, 1)[0]);
            Speech.Mute(player, minutes: 5);
        });
        OpenPanel();
        AssertComesBack(Panel, "SendNode/InputField", "SendNode/SendButton");
        AssertComesBack(Game.Open(UIFormId.PrivateChat, Other.RoleId)["Main/Friend"], "InputField", "InputField/Enter");
        AssertComesBack(Game.Open(UIFormId.UnionInfoForm)["UnionBg/PublicInformation"], "InputField", "Send");

        void AssertComesBack(View page, string field, string send)
        {
            // The field is read only after the refusal has arrived, when the words must be back
            // for another try.
            page.Type(field, "有人吗").Tap(send);
            Game.Settle();
            Assert.Equal("有人吗", page.Node.Find<InputField>(field).Value);
        }
    }

    /// <summary>
    /// With false the link is gone before the messages are sent, so they have to be sent again.
    /// With true they arrive and only the answers are lost, so sending them again must not double
    /// them.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_said_into_a_dead_link_is_heard_once(bool hasArrived)
    {
        Befriend();
        OpenPanel();
        Panel.Type("SendNode/InputField", "有人吗");
        // The button is fetched before the private talk opens and is then clicked directly, so
        // both messages go out with no form to close in between.
        var world = Panel["SendNode/SendButton"].Node.Get<Button>()!;
        var form = Game.Open(UIFormId.PrivateChat, Other.RoleId)["Main/Friend"].Type("InputField", "你好");
        if (!hasArrived) Game.LoseLink();

        world.Click();
        form["InputField/Enter"].Node.Get<Button>()!.Click();
        if (hasArrived) Game.LoseAnswers();
        // An open link is not enough; the answers still owed must have come too before anything is
        // counted.
        Game.Until(() => SocketManager.Instance is { IsOpen: true, AwaitsAnswers: false });
        Game.Settle();

        var talk = Assert.Single(OtherAsks(Command_PrivateChatInfo).Read<GMPrivateChatData>().mChatData);
        Assert.Equal("你好", Assert.Single(talk.mChatItemDatas).mContent);
        // One row and no second: the client must not add the repeated message to its own copy.
        Assert.Equal((true, false), (form.Shows("Chat/Viewport/Content/0"), form.Shows("Chat/Viewport/Content/1")));
        Game.Close(UIFormId.PrivateChat);
        Assert.EndsWith("有人吗", Assert.Single(Lines(ChatType.World)));
    }

    /// <summary>
    /// Gives the server's error, with 0 for a line that was accepted.
    /// </summary>
    int Say(ChatType channel, string text) =>
        OtherAsks(Command_SendChatData, new ChatData { mChatItemDatas = [new() { mChatType = (int)channel, mContent = text }] }).Error;

    int Whisper(string text) => OtherAsks(Command_PrivateChatSend, new PrivateChatItemData { mRoleId = Game.Role, mContent = text }).Error;

    void OpenPanel() => Game.Form(UIFormId.HomeForm).Tap("BottomNode/ChatNode/ChatSmallNode/CathSmallContent/Button");

    /// <summary>What a tab shows, without the residents' small talk.</summary>
    List<string> Lines(ChatType tab) =>
    [
        .. Panel.Tap($"SelectButton/{(int)tab}")[$"ScrollView{tab}"].Node.GetAllInChildren<Text>()
            .Where(text => text.Node.ActiveInTree && !text.Value.Contains(Residents.Mark)).Select(text => text.Value),
    ];
}
