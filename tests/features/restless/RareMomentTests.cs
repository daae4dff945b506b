/*
 * Replays single coincidences of timing that random play seldom meets. The tests start one thing
 * and let a second overtake or cross it, using raw taps, requests sent back to back, a slow link
 * or a sleeping device. Then they check that the later intention of the player has won, or that
 * nothing is counted twice. All but the last start from the prepared Week player.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Coincidences that the restless player meets only with a rare seed.</summary>
public sealed class RareMomentTests
{
    [Fact]
    public void The_city_does_not_open_over_a_dialog_that_is_on_its_way()
    {
        using var game = Game.As(PreparedPlayer.Week);
        var cityTab = game.Form(UIFormId.HomeForm)["BottomNode/BottomNodes/Buttons2/Button3"];

        UiManager.Instance.ShowForm(UIFormId.MailForm);
        // The tap falls while the mail form is still on its way. The tap at the end of the test
        // shows that the same button does work once the dialog is gone.
        game.Device.Tap(cityTab.Node);
        game.Form(UIFormId.MailForm).Tap("CommonBg/Bg/Close");
        Assert.False(game.IsOpen(UIFormId.MainCityForm));

        cityTab.Tap();
        Assert.True(game.IsOpen(UIFormId.MainCityForm));
    }

    [Fact]
    public void A_dialog_that_overtakes_the_loading_city_can_be_closed()
    {
        using var game = Game.As(PreparedPlayer.Week);
        // Opening and closing the mall once lets it appear at once later, while the city is still
        // loading. The check of both forms below confirms that the mall has overtaken the city.
        game.Open(UIFormId.MallForm);
        game.Close(UIFormId.MallForm);

        UiManager.Instance.ShowForm(UIFormId.MainCityForm);
        UiManager.Instance.ShowForm(UIFormId.MallForm);
        Assert.Equal((false, true), (game.IsOpen(UIFormId.MainCityForm), game.IsOpen(UIFormId.MallForm)));
        game.Form(UIFormId.MainCityForm);
        game.Form(UIFormId.MallForm).Tap("ContentNode/ImgTop/BtnClose");

        Assert.False(game.IsOpen(UIFormId.MallForm));
    }

    [Fact]
    public void A_dialog_over_which_a_link_leads_to_the_city_can_be_closed()
    {
        using var game = Game.As(PreparedPlayer.Week);
        var mall = game.Open(UIFormId.MallForm);

        game.Open(UIFormId.MainCityForm);
        mall.Tap("ContentNode/ImgTop/BtnClose");

        Assert.False(game.IsOpen(UIFormId.MallForm));
    }

    [Fact]
    public void A_blessing_that_came_just_before_midnight_is_renewed_at_midnight()
    {
        using var game = Game.As(PreparedPlayer.Week);
        // The first midnight passes during the sleep, so a new blessing is due on waking, three
        // seconds before the second one. The six seconds of waiting end three seconds after it,
        // when a blessing for the old day alone would have run out.
        var secondMidnight = GMTimeUtils.CurrentNetTime.Date.AddDays(2);

        game.Device.Sleep(secondMidnight.AddSeconds(-3) - GMTimeUtils.CurrentNetTime);
        game.Wait(6);

        Assert.True(DailyBuffDao.Instance.EndTime > secondMidnight);
    }

    [Fact]
    public void A_record_that_crosses_the_choice_of_a_pet_does_not_undo_it()
    {
        using var game = Game.As(PreparedPlayer.Week);
        var pets = PetDao.Instance;
        var chosen = pets.Record.mPetItemDataList.First(pet => pet.mID != pets.Record.mBattlePetId).mID;

        // The record is asked for before the choice is sent, so its answer still names the old pet
        // and arrives when the client already shows the new one.
        pets.GetAllPetData();
        pets.SendChangePet(chosen, PetSendData.SendToBattle);
        game.Wait(1);

        Assert.Equal(chosen, pets.Record.mBattlePetId);
    }

    [Fact]
    public void A_record_that_crosses_the_first_of_two_looks_at_new_pets_does_not_undo_it()
    {
        // The latency keeps the record under way when the first look is sent, 0.35 s after the
        // request. The second look follows at 0.7 s, and both pets must end up as seen.
        using var game = Game.LoggedIn(new() { Player = PreparedPlayer.Week, Latency = new(300, 300) });
        var pets = PetDao.Instance;
        game.OnServer(player =>
        {
            foreach (var pet in Server.Pets.Owned(player)) pet.mIsNew = true;
        });

        pets.GetAllPetData();
        foreach (var place in (int[])[0, 1])
        {
            game.Wait(0.35);
            pets.SendChangePet(pets.Record.mPetItemDataList[place].mID, PetSendData.Look);
        }
        game.Wait(2);

        Assert.All(pets.Record.mPetItemDataList.Take(2), pet => Assert.False(pet.mIsNew));
    }

    [Fact]
    public void The_news_of_a_new_day_does_not_undo_the_command_that_has_brought_it()
    {
        using var game = Game.As(PreparedPlayer.Week);
        var pets = PetDao.Instance;
        var chosen = pets.Record.mPetItemDataList.First(pet => pet.mID != pets.Record.mBattlePetId).mID;
        // Uses up the day's advert, so that the new day has something to reset. The choice of pet
        // is then the first command after the sleep and brings that news with it.
        game.Ask(Constant.SocketKey.Command_HatchPet, new PetSendData(0, PetSendData.ForAdvert));

        game.Device.Sleep(TimeSpan.FromDays(1));
        pets.SendChangePet(chosen, PetSendData.SendToBattle);
        game.Wait(1);

        Assert.Equal(chosen, pets.Record.mBattlePetId);
    }

    [Fact]
    public void A_super_skill_begun_right_after_the_device_has_slept_is_not_charged_with_that_time()
    {
        const int WarGod = (int)ArticleType.SkillGoods1;
        using var game = Game.As(PreparedPlayer.Week);
        game.Server.For(game.Role, player => Server.Inventory.Give(player, WarGod, 1));
        game.Settle();

        // Nothing runs between the sleep and the start of the skill, so the five hours are still
        // to be accounted for when it begins.
        game.Device.Sleep(TimeSpan.FromHours(5));
        BattleDao.Instance.UseSSKill(WarGod, BattleDao.UseOwned);
        game.Wait(2);

        Assert.True(BattleDao.Instance.CheckSSkillWork(WarGod));
    }

    /// <summary>
    /// The lists asked for may already contain the new gear, while its own event reports it too.
    /// The server's lifetime count is the measure: a client that adds both would be one ahead.
    /// </summary>
    [Fact]
    public void Gear_that_arrives_together_with_the_task_lists_counts_once()
    {
        using var game = Game.As(PreparedPlayer.Week);
        var gearId = EquipDao.Instance.Record.mEquipData[0].mConfigId;

        game.Server.For(game.Role, player => Server.Gear.Add(player, Server.GearRolls.Make(player.World, gearId, 1, 1, [])));
        ActiveTaskDao.Instance.ActiveTaskSend(ActiveTaskDao.AskForAllLists, 0);
        game.Wait(1);

        var goals = AchievementDao.Instance.Record.mAchItemDatas.SelectMany(task => task.mEventList);
        var gained = game.Server.For(game.Role, player => Server.TaskEvents.Lifetime(player, TaskEvent.GearGained));
        Assert.Equal(gained, goals.First(goal => goal.mEventId == TaskEvent.GearGained).mNum);
    }

    [Fact]
    public void A_button_is_taken_for_dead_until_somebody_listens()
    {
        using var logic = new StagedLogic();
        // The size gives the pointer something to hit; without it Reach.All would find no control.
        // IsDead looks at the listeners of Clicked, so even an empty handler brings the button to
        // life.
        var button = new Node("Claim", Stage.Root) { SizeDelta = new(100) }.Add<Button>();
        Assert.True(Assert.Single(Reach.All()).IsDead);

        button.Clicked += () => { };
        Assert.False(Assert.Single(Reach.All()).IsDead);
    }
}
