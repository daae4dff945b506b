namespace Tavoro.Hotfix;

/// <summary>What the dialog about an item is to show: the ready data, or else an id of an article or of goods.</summary>
public readonly record struct GoodsInFoFormArg(UIGoodsData? GoodsData, int Id);

/// <summary>What the dialog for buying goods is told; its callback gets the count that was bought.</summary>
public sealed record BuyGoodsFormArg(UIGoodsData GoodsData, Action<int> ActFun, int BuyLimit);

/// <summary>What the dialog for buying a gift pack is told.</summary>
public sealed record BuyGiftFormArg(List<RewardData> RewardList, Action ActFunc, int BuyLimit, string BuyTitle, string Price);

/// <summary>What the dialog before a payment is told; <paramref name="Type"/> says which buttons it shows.</summary>
public sealed record PaymentFormData(string Title, string Content, Action? Action, int Type = PaymentFormData.BothButtons)
{
    public const int BothButtons = 1, ConfirmOnly = 2, CancelOnly = 3;
}
