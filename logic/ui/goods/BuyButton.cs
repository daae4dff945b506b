namespace Tavoro.Hotfix;

/// <summary>A button of the hero panel that costs gold. It is grey, with a red price, while the gold does not reach.</summary>
sealed class BuyButton
{
    static readonly Color LackingColor = Color.Rgb(0xff8f7c), LackingInk = Color.Rgb(0x2a2440);

    readonly Button button;
    readonly Image face;
    readonly Text priceText;
    readonly Text[] words;
    readonly Sprite? lackingFace;
    readonly Color payableColor, payableInk;

    BigNum price;

    public BuyButton(Node node, Action buy)
    {
        (button, face, priceText) = (node.Find<Button>(""), node.Find<Image>(""), node.Find<Text>("Num"));
        words = [priceText, node.Find<Text>("Text")];
        (payableColor, payableInk) = (priceText.Color, priceText.OutlineColor);
        button.Clicked += buy;

        // Grey means too dear and nothing else: the moment of waiting for an answer would make it flicker at every purchase.
        (lackingFace, button.DisabledSprite) = (button.DisabledSprite, null);
    }

    public Node Node => button.Node;

    static BigNum Gold => HotfixGameEntry.Belongings.AmountOf((int)ArticleType.Money);

    /// <summary>Shows the button, with what it buys if it has a place for that; <see cref="CheckMoney"/> writes the price.</summary>
    public void Offer(BigNum cost, string? gain = null)
    {
        price = cost;
        if (gain != null) Node.SetText("Desc", gain);
        Node.Active = true;
    }

    /// <summary>Shows for so many real seconds from now that a tap would not be heard.</summary>
    public void StayDown(float seconds) => button.StayDown(seconds);

    /// <summary>Holds the price against the gold. While <paramref name="isLocked"/>, even a payable one takes no taps.</summary>
    /// <param name="isBarred">It is grey whatever the gold, for a reason that its label names.</param>
    public void CheckMoney(bool isLocked, bool isBarred = false)
    {
        var canPay = Gold >= price;
        var isOpen = canPay && !isBarred;
        button.Interactable = isOpen && !isLocked;
        face.Sprite = isOpen ? button.RestingSprite : lackingFace;
        priceText.Value = PriceText(canPay);
        priceText.Color = canPay ? payableColor : LackingColor;
        foreach (var text in words) text.OutlineColor = isOpen ? payableInk : LackingInk;
    }

    /// <summary>Price and gold are both shown rounded. A price that reads like the gold, and is more, says so with a plus.</summary>
    string PriceText(bool canPay)
    {
        var text = price.Show(isCurrency: true);
        return !canPay && text == Gold.Show(isCurrency: true) ? $"{text}+" : text;
    }
}
