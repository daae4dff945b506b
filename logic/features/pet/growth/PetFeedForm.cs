/*
 * Shows a pet's skill as it is when fed, the price of a meal and the time left of the present one.
 * Init wires one button for each helping size, and Draw sets the countdown from the pet's end
 * time.
 */
namespace Tavoro.Hotfix;

/// <summary>Meals strengthen a pet's skill for a while.</summary>
sealed class PetFeedForm(Node node, PetForm hub) : PetGrowthPage(node, hub, EnumSystemId.PetFeed)
{
    readonly ItemList<UIGoodsData> FeedCost = new(node.Find("FeedNode/CostNode"), cell => new UIGoodsItem(cell));

    readonly Countdown countdown =
        new(node.Find<Text>("PetFeedInfo/FeedCountDown"), new(CountdownStyle.DaysAndClock, Ended: null, "喂食BUFF倒计时:{0}"));

    protected override void Init()
    {
        countdown.Expired = () => countdown.Node.Active = false;
        foreach (var meals in PetRules.Helpings) Node.OnClick($"FeedNode/FeedButton{meals}", () => FeedPet(meals));
    }

    protected override void ListRaces(List<int> list) => Store.GetCanFeedPet(list);

    protected override void Draw(GMPetInfo row, PetItemData? pet)
    {
        Node.SetText("PetFeedInfo/FeedSkillDes", $"{PetTexts.Skill(row, isFed: true)}\n每次喂食持续时间:{row.FeedDuration}秒");
        FeedCost.Show(CostsOf(row.Food));
        // A race that is not owned has no end time, and its countdown stays hidden.
        countdown.Node.Active = pet is { IsFed: true };
        countdown.Until(pet?.mFeedEndTime);
    }

    void FeedPet(int factor)
    {
        // The helping multiplies the whole price: three meals at 10 goods each need 30.
        if (MainForm.petInfo is { } row && CanPay(row.Food, factor)) Store.PetFeed(MainForm.RaceId, factor);
    }
}
