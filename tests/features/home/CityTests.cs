/*
 * Checks the city screen: its locks and red dots, the place shared by the world bosses, and its
 * scrolling. Offer sets the stage and the features on offer, Run and Announce set the activities,
 * and the tests then read the city form, which stays open while these change.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class CityTests : HomeTest
{
    const string Content = "ContentNode/Scroll View/Viewport/Content", Town = $"{Content}/armatureName";
    const string Pets = $"{Town}/chongwu/Pet", CityTabDot = "BottomNode/BottomNodes/Buttons2/Button3/Icon/RedDot";

    /// <summary>
    /// The dot for 10501 arrives at stage 34, when the building is still shut, and must stay
    /// hidden. At stage 35 it shows on building and tab without being sent again.
    /// </summary>
    [Fact]
    public void A_closed_building_says_why_and_one_that_opens_shows_its_dot_also_on_the_tab()
    {
        Offer(stage: 34, 10002, 10501, 32200);
        RedDotDao.Instance.RecRedDot([new() { mId = 10501, mCount = 1 }]);
        var city = Game.Open(UIFormId.MainCityForm);
        city.Tap(Pets);
        Assert.Equal(["35层开启"], Game.Tips);
        Assert.Equal((true, false, false), Looks());

        Offer(stage: 35, 10501, 10002);
        Assert.Equal((false, true, true), Looks());

        (bool Lock, bool Dot, bool TabDot) Looks() => (city.Shows($"{Pets}/Lock"), city.Shows($"{Pets}/RedDot"), Home.Shows(CityTabDot));
    }

    /// <summary>
    /// With no activity running the place answers only with a tip; once 100702 is announced, it
    /// bears that boss's name and leads to the form.
    /// </summary>
    [Fact]
    public void The_place_of_the_world_bosses_shows_the_one_whose_turn_it_is_and_stays_shut_between_them()
    {
        Offer(stage: 1000, 10002, 32200, 32201);
        Run();
        var city = Game.Open(UIFormId.MainCityForm);
        city.Tap($"{Town}/Bosscangjing/WorldBossSmall");
        Assert.Equal(["敬请期待"], Game.Tips);

        Announce(100702, ActivityItemData.Open);
        Assert.Equal("封印首领", city.Text($"{Town}/Bosscangjing/0"));
        city[$"{Town}/Bosscangjing/0"].Node.Find<Button>("").Click();
        Assert.True(IsComing(UIFormId.WorldBoss));
        UiManager.Instance.CloseForm(UIFormId.WorldBoss);
    }

    /// <summary>
    /// Far and middle background move by a fifth and two fifths of the content: 240 gives 48 and
    /// 96, and 580 gives 116 and 232.
    /// </summary>
    [Fact]
    public void A_link_enters_its_building_and_the_tutorial_scrolls_the_city_before_its_sky()
    {
        Offer(stage: 20, 10002, 10501);
        var city = Game.Open(UIFormId.MainCityForm, new Link(UIFormId.MainCityForm, data: EnumSystemId.Pet));
        Assert.Equal(["35层开启"], Game.Tips);
        Assert.Equal((240, 48, 96), Heights());

        Guide(GuideEventType.MainCityUnion);
        Assert.Equal((580, 116, 232), Heights());

        (float, float, float) Heights() => (HeightOf(Content), HeightOf("BgNode/FarBg"), HeightOf("BgNode/MiddleBg"));
        float HeightOf(string path) => MathF.Round(city[path].Node.AnchoredPosition.Y);
    }
}
