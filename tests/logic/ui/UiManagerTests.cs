/*
 * Drives the shared UiManager through a FormStage that each test creates and disposes, and reads
 * the outcome from the forms left open, their data, the tips and the log. The tests cover ways
 * back, changes from form to form, the queue of pop-ups, the loading form and go buttons, and two
 * helpers for countdown texts and reward order. Do runs an action and one step; a longer Wait lets
 * loading, fades and timers run on.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;

public sealed class UiManagerTests : IDisposable
{
    const UIFormId Bag = UIFormId.BagForm, Mail = UIFormId.MailForm, Pet = UIFormId.PetForm, Loading = UIFormId.UILoadingForm;
    const UIFormId Buff = UIFormId.DailyBuffForm, Recharge = UIFormId.FirstRechargeForm, VipTip = UIFormId.VIPTipForm;

    readonly FormStage stage = new();

    static UiManager UI => UiManager.Instance;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_chain_of_forms_is_opened_covered_closed_and_walked_back()
    {
        Do(() => UI.ShowForm(Bag, "first"));
        var bag = stage[Bag];
        // The second link is the way back, with the page and data that Bag is to be told on its
        // return. autoHide takes Bag off the screen, whereas the next call leaves Mail open
        // beneath Pet.
        Do(() => UI.SkipForm(new Link(Mail), new Link(Bag, EnumSystemId.Mining, "again"), autoHide: true));
        Do(() => UI.SkipForm(Pet, Mail, autoHide: false));
        stage.Wait(0.2);

        Assert.Equal([Pet, Mail], stage.Open);
        Assert.True(stage[Mail].UIForm.IsCovered);
        Assert.Equal(stage[Mail].Depth + UGuiForm.DepthFactor, stage[Pet].Depth);
        Assert.True(Input.NodeAt(Canvas.Size / 2)!.IsWithin(stage[Pet].Node));

        // Pet's way back is Mail, which is still open, so closing Pet merely uncovers it.
        Do(stage[Pet].Close);
        Assert.Equal([Mail], stage.Open);
        Assert.False(stage[Mail].UIForm.IsCovered);

        Do(stage[Mail].Close);
        Assert.Equal([Bag], stage.Open);
        // The same Bag object comes back, told the link of the way back and no longer "first".
        Assert.Same(bag, stage[Bag]);
        Assert.Equal(new Link(Bag, EnumSystemId.Mining, "again") { IsWayBack = true }, bag.Told);

        Do(bag.Close);
        Assert.Empty(stage.Open);
    }

    [Fact]
    public void What_lies_below_never_shows_between_two_forms()
    {
        UI.ShowForm(Bag);
        stage.Wait(0.2);

        AssertHidden(() => UI.SkipForm(Mail, Bag), Mail);
        AssertHidden(() => stage[Mail].Close(), Bag);

        // A form that has been away for long must load again.
        AssertHidden(() => UI.SkipForm(Mail, Bag), Mail);
        // With both times at zero, the pool update drops the closed Bag, so the way back has to
        // load it anew while Mail still fills the screen.
        stage.Forms.InstanceExpireTime = stage.Forms.InstanceAutoReleaseInterval = 0;
        HotfixGameEntry.ObjectPool.Update(1, 1);
        AssertHidden(() => stage[Mail].Close(), Bag);
        OpenAllFeatures();
        AssertHidden(() => UI.OnGotoForm(Pet, insteadOf: Bag), Pet);
        AssertHidden(() => UI.ShowForm(UIFormId.UnionBossForm), Pet, UIFormId.UnionBossForm);

        // Looks before each of eight steps, the first time right after the lead, for an open form
        // that is opaque and in sight. The calls build on each other: each starts from the forms
        // that the last one left open.
        void AssertHidden(Action lead, params UIFormId[] open)
        {
            lead();
            for (var step = 0; step < 8; step++)
            {
                Assert.Contains(stage.Open, id => stage[id].Node is { Alpha: 1, OutOfSight: false });
                stage.Step();
            }
            Assert.Equal(open, stage.Open);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_form_gives_way_also_to_one_that_is_left_before_it_is_in_sight_but_not_if_that_leads_back(bool leadsBack)
    {
        UI.ShowForm(Bag);
        stage.Wait(0.2);
        if (leadsBack) UI.SkipForm(Mail, Bag);
        else
        {
            UI.ShowForm(Mail);
            // Ties the closing of Bag to Mail without making a way back, so in this case nothing
            // is left once Mail closes.
            stage[Bag].CloseBehind(Mail);
        }

        while (!UI.HasForm(Mail)) stage.Step();
        // The loop ends at the first step at which Mail exists, so this close comes before Mail
        // has taken over the screen.
        stage[Mail].Close();
        stage.Wait(0.2);

        Assert.Equal(leadsBack ? [Bag] : [], stage.Open);
    }

    [Fact]
    public void Whoever_leaves_once_more_while_the_next_form_loads_neither_closes_the_old_one_nor_loses_the_way_back()
    {
        UI.ShowForm(Bag);
        stage.Wait(0.2);
        stage[Bag].Node.Find<Button>("CommonBg/Bg/Close").Clicked += stage[Bag].Close;
        UI.SkipForm(Mail, Bag);

        // Mail is still loading, so both attempts to leave come too late to count: Bag stays until
        // Mail replaces it, and returns when Mail closes.
        Assert.True(stage[Bag].OnEscape());
        stage[Bag].Close();
        Assert.Equal([Bag], stage.Open);
        stage.Wait(0.2);
        stage[Mail].Close();
        stage.Wait(0.2);
        Assert.Equal([Bag], stage.Open);
    }

    [Fact]
    public void A_form_closes_also_if_the_one_that_it_leads_back_to_can_no_longer_be_opened()
    {
        // Bag cannot be opened from here on. Mail must close all the same, and the failure must be
        // logged under the name of Bag.
        stage.Withheld.Add(Bag);
        Do(() => UI.SkipForm(Mail, Bag));
        stage[Mail].Close();
        stage.Wait(0.2);
        Assert.Empty(stage.Open);
        stage.Log.ExpectDefect("BagForm");
    }

    [Fact]
    public void A_form_that_is_wanted_again_while_it_gives_way_stays()
    {
        Do(() => UI.ShowForm(Bag));
        Do(() => UI.ShowForm(Mail));
        stage[Bag].CloseBehind(Mail);
        // One step leaves Bag on its way out, which the next request for it must call off.
        stage.Step();
        UI.ShowForm(Bag);
        stage.Wait(0.2);
        // Sorted by enum value, so the test leaves open which of the two lies on top.
        Assert.Equal([Bag, Mail], stage.Open.Order());
    }

    [Fact]
    public void Closing_any_other_form_forgets_the_way_back()
    {
        Do(() => UI.SkipForm(Mail, Bag));
        Do(() => UI.ShowForm(Pet));
        // Pet was opened without a way back, so closing it drops the one from Mail to Bag. In the
        // chain test Pet had its own link to Mail, and Mail's link survived.
        Do(stage[Pet].Close);
        Do(stage[Mail].Close);
        Assert.Empty(stage.Open);
    }

    [Fact]
    public void A_closed_form_hears_no_event_and_no_timer()
    {
        Do(() => UI.ShowForm(Bag));
        var bag = stage[Bag];
        Do(() => GMNotification.Push(this, EventId_RefreshMoney));
        bag.Close();
        // Pushed with no step after the close, so the form must be deaf at once. The one call
        // counted below is that of the first push.
        GMNotification.Push(this, EventId_RefreshMoney);
        stage.Wait(2);
        Assert.Equal(1, bag.Calls);
    }

    [Fact]
    public void A_form_that_is_closed_while_it_loads_never_opens()
    {
        UI.ShowForm(Bag, 1);
        UI.CloseForm(Bag);
        Do(() => UI.ShowForm(Bag, 2));
        // Data 1 belonged to the request that was called off and must not reach the form.
        Assert.Equal(2, Link.DataOf<int>(stage[Bag].Told));
    }

    [Fact]
    public void A_form_pops_before_a_backdrop_that_stands_still_and_lies_in_its_place_at_once()
    {
        Do(() => UI.ShowForm(Bag));
        var form = stage[Bag].Node;
        Assert.True(form.Swell < 1);
        // The backdrop is scaled by the inverse of the form: at 0.8 for the form it would need
        // 1.25 to keep its size.
        Assert.Equal(1, form.Swell * form.Find("CommonBg/bgImage").Swell, 0.001);

        var close = form.Find("CommonBg/Bg/Close");
        // Hit testing has to follow the scaled layout, so that the button can be pressed during
        // the pop.
        Assert.Same(close, Input.NodeAt(close.ScreenRect.Center));
        stage.Wait(0.3);
        Assert.Equal(1, form.Swell);
    }

    [Fact]
    public void Pop_ups_show_one_at_a_time_in_their_fixed_order()
    {
        // Added out of order and with Buff twice. Buff, Recharge and VipTip come out in the
        // queue's own order, Buff once, and the other two do not show.
        foreach (var id in (UIFormId[])[VipTip, UIFormId.OfflineForm, Recharge, Buff, Buff, Bag]) UI.AddAutoForm(id, isShow: true);
        stage.Step();
        Assert.Empty(stage.Open);

        UI.CanShowAutoForm = true;
        Do(UI.ShowAuto);
        // A form that opens and closes in between must not cost the first pop-up its turn.
        Do(() => UI.ShowForm(Mail));
        stage[Mail].Close();
        foreach (var expected in (UIFormId[])[Buff, Recharge, VipTip])
        {
            stage.Wait(0.3);
            Assert.Equal([expected], stage.Open);
            stage[expected].Close();
        }
        stage.Wait(0.3);
        Assert.Empty(stage.Open);
    }

    [Fact]
    public void A_tutorial_drops_pop_ups_unless_they_wait_for_its_end()
    {
        UI.CanShowAutoForm = true;
        GuideDao.Instance.Guiding = true;
        UI.AddAutoForm(Buff, isWait: false, isShow: true);
        // Only isWait differs from the call above: Buff is dropped for good, while VipTip is kept
        // until the tutorial ends.
        Do(() => UI.AddAutoForm(VipTip, isWait: true, isShow: true));
        Assert.Empty(stage.Open);

        // Cleared before the event is pushed, so that whoever hears GuideEnd finds the tutorial
        // over.
        GuideDao.Instance.Guiding = false;
        GMNotification.Push(this, EventId_Guide, GuideEnd);
        stage.Step(2);
        Assert.Equal([VipTip], stage.Open);
    }

    [Fact]
    public void Neither_a_pop_up_that_fails_nor_one_that_is_out_of_place_holds_up_the_next()
    {
        stage.Withheld.Add(Buff);
        Do(() => UI.ShowForm(UIFormId.MallForm));
        UI.CanShowAutoForm = true;
        foreach (var id in (UIFormId[])[Buff, Recharge, VipTip]) UI.AddAutoForm(id, isShow: true);
        stage.Wait(0.3);

        // Buff fails to load and Recharge does not show over MallForm. Both come before VipTip in
        // the queue, so VipTip opens only if each is passed over.
        Assert.Equal([UIFormId.MallForm, VipTip], stage.Open);
        stage.Log.ExpectDefect("DailyBuffForm");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.3)]
    [InlineData(5)]
    public void The_loading_form_gives_way_whenever_the_data_comes(double seconds)
    {
        UI.ShowLoadingOpenForm(Mail, "told");
        stage.Wait(seconds);
        GMNotification.PushNow(this, EventId_LoadingOpenForm, "", (int)Mail);
        stage.Step(2);

        Assert.Equal([Mail], stage.Open);
        Assert.Equal("told", stage[Mail].Told);
        // Outlasts the time limit, so a timer that survived the loading form would show its
        // failure tip here.
        stage.Wait(6);
        Assert.Empty(stage.Tips);
    }

    [Fact]
    public void The_loading_form_shows_itself_late_and_gradually_and_gives_up_in_the_end()
    {
        UI.ShowLoadingOpenForm(Mail);
        // The event names Pet and not the awaited Mail, so the loading must go on.
        GMNotification.Push(this, EventId_LoadingOpenForm, "", Pet);
        stage.Wait(0.4);
        var tip = UI.GetUIFormById(Loading)!.Node.Find("ContentNode/Text");
        Assert.False(tip.Active);
        stage.Wait(0.2);
        Assert.InRange(tip.Alpha, 0.1f, 0.5f);
        stage.Wait(4.8);
        Assert.True(tip is { ActiveInTree: true, Alpha: 1 });

        // The tip is hidden at 0.4 seconds, half faded in at 0.6 and full at 5.4. By 5.6 the
        // loading form has given up, and Mail must not open either.
        stage.Wait(0.2);
        Assert.False(UI.HasForm(Loading) || UI.HasForm(Mail));
        Assert.Equal(["加载失败"], stage.Tips);
    }

    [Theory]
    [InlineData(UIFormId.MailForm, 0, UIFormId.MailForm)]
    [InlineData(UIFormId.UnionTaskForm, 0, UIFormId.UnionForm)]
    [InlineData(UIFormId.UnionTaskForm, 7, UIFormId.UnionInfoForm)]
    public void A_go_button_leads_to_its_feature_and_back(UIFormId asked, long guild, UIFormId reached)
    {
        OpenAllFeatures();
        // The union id decides where UnionTaskForm leads: 0 to UnionForm, 7 to UnionInfoForm. The
        // way back must hold for the form reached, even if another was asked for.
        UnionDao.Instance.mUnionData.mUnionId = guild;
        Do(() => UI.ShowForm(Bag));
        Do(() => Assert.True(UI.OnGotoForm(asked, backLink: new(Bag), autoHide: true)));
        stage.Wait(0.2);
        Assert.Equal([reached], stage.Open);

        Do(stage[reached].Close);
        Assert.Equal([Bag], stage.Open);
    }

    [Fact]
    public void A_go_button_to_another_page_of_a_form_in_sight_turns_there_without_a_fade()
    {
        OpenAllFeatures();
        Do(() => UI.ShowForm(Mail));
        stage.Wait(0.2);

        UI.OnGotoForm(Mail, EnumSystemId.Mining);
        stage.Step();

        // Full alpha after a single step shows that the open form turned its page in place.
        Assert.Equal((EnumSystemId.Mining, 1), (Link.PageOf(stage[Mail].Told, EnumSystemId.Unkown), stage[Mail].Node.Alpha));
    }

    [Fact]
    public void A_go_button_to_a_home_tab_clears_the_screen_and_leaves_the_rest_to_the_tab_bar()
    {
        var asked = new List<Link>();
        new Subscriptions().On<Link>(EventId_Home, HomeOpenForm, asked.Add);
        Do(() => UI.ShowForm(UIFormId.HomeForm));
        Do(() => UI.ShowForm(Bag));
        Do(() => UI.OnGotoForm(UIFormId.HeroForm, userData: 3));

        Assert.Equal([UIFormId.HomeForm], stage.Open);
        // HeroForm is not opened as a form of its own: its link, data included, goes out with
        // HomeOpenForm, and HomeForm alone stays open.
        Assert.Equal([new Link(UIFormId.HeroForm, data: 3)], asked);
    }

    [Fact]
    public void A_go_button_says_why_it_leads_nowhere()
    {
        Assert.False(UI.OnGotoForm(UIFormId.EquipGemForm));
        // Pet must still be locked here, so this test does not call OpenAllFeatures.
        Assert.False(UI.OnGotoForm(Pet));
        Assert.Equal(["未穿戴任何装备", SystemDao.Instance.UnlockStr((int)Pet)], stage.Tips);
    }

    [Fact]
    public void Every_go_button_of_the_tables_leads_to_a_form()
    {
        var tables = TableSet.Shared;
        var targets = tables.All<GMRequireItemInfo>().Select(row => row.FormId)
            .Union(tables.All<GMGuideQuestInfo>().Select(row => row.Jump));
        // Ids of zero or less are not checked. A table row that names a form outside BuiltForms
        // fails the test and shows its id.
        Assert.Empty(targets.Where(id => id > 0).Cast<UIFormId>().Except(Driver.BuiltForms.All));
    }

    /// <summary>
    /// Larger units that are zero are left out, and all but the days are padded to two digits: 61
    /// seconds gives 01分01秒. Past the end a fixed text takes over.
    /// </summary>
    [Theory]
    [InlineData(93_784, "1天 02小时03分04秒")]
    [InlineData(3_600, "01小时00分00秒")]
    [InlineData(61, "01分01秒")]
    [InlineData(59, "59秒")]
    [InlineData(-90_000, "正在获取活动时间")]
    public void A_count_down_begins_with_its_largest_unit(int seconds, string expected)
    {
        const long Now = 1_800_000_000;
        GMTimeUtils.SetNetTime(Now);
        Assert.Equal(expected, UI.GetCountDownTime((Now + seconds) * 1000));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Rewards_are_sorted_by_quality_either_way_and_then_by_rising_goods_id(bool rising)
    {
        var byQuality = TableSet.Shared.All<GMGoodsInfo>().OrderBy(row => row.Id).ToLookup(row => row.Quality, row => row.Id);
        var (low, high) = (byQuality[2].Take(2).ToArray(), byQuality[4].Take(2).ToArray());
        // With low ids a, b and high ids c, d the input is d, b, c, a. Rising gives a, b, c, d and
        // falling c, d, a, b: the flag turns the qualities round, but never the ids within one.
        int[] mixed = [high[1], low[1], high[0], low[0]], expected = rising ? [.. low, .. high] : [.. high, .. low];

        Assert.Equal(expected, UI.SortReward([.. mixed.Select(id => new RewardData(0, id, 1))], rising).Select(goods => goods.Gid));
        var delivered = new NetArray<MallRspData>(mixed.Select(id => new MallRspData { mGoodsId = id }));
        Assert.Equal(expected, UI.SortReward(delivered, rising).Items.Select(goods => goods.mGoodsId));
    }

    static void OpenAllFeatures() => SystemDao.Instance.isOpenAllSystem = true;

    void Do(Action action)
    {
        action();
        stage.Step();
    }
}
