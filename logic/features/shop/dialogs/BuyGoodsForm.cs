/*
 * Lets the player settle on a count from 1 up to a ceiling and hands it to the caller's ActFun;
 * the purchase itself is left to that callback. OnOpen stores the argument and works out the
 * ceiling once, then the buttons and the typed text all end in ShowBuyInfo, which clamps the count
 * and rewrites the field, the total and the buttons. OnOpen must have accepted an argument before
 * any of these run, since offer is null until then.
 */
namespace Tavoro.Hotfix;

/// <summary>Asks how many of one item to buy for diamonds. Its data is a <see cref="BuyGoodsFormArg"/>.</summary>
public sealed class BuyGoodsForm(Node root) : UIBaseForm
{
    const int Factor = 100;

    readonly Node main = root.Find("Main"), count = root.Find("Main/Count");
    readonly UIGoodsItem icon = new(root.Find("Main/UIGoodsItem"), UIGoodsItem.GlowByQuality);
    readonly InputField input = root.Find<InputField>("Main/Count/InputField");

    BuyGoodsFormArg offer = null!;
    long mBuyNum;
    int mBuyMaxNum;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        count.OnClick("Reduce", () => OnAddOrReduceNum(-1));
        count.OnClick("Add", () => OnAddOrReduceNum(1));
        count.OnClick("Multiply", () => OnMultNum1(Factor));
        count.OnClick("Max", OnMultNum2);
        // Text that is no long, such as an empty field, counts as 1; a large number that parses is
        // cut down by ShowBuyInfo.
        input.Changed += typed => ShowBuyInfo(long.TryParse(typed, out var number) ? number : 1);
        main.OnClick("Buy", OnBuy);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (Link.DataOf<BuyGoodsFormArg>(userData) is not { } given)
        {
            CloseQuietly();
            return;
        }

        offer = given;
        mBuyMaxNum = MostOf(given);
        icon.SetData(offer.GoodsData);
        main.SetText("Name", offer.GoodsData.Name);
        main.SetText("Price/Text", $"{offer.GoodsData.Price}");
        ShowBuyInfo(1);
    }

    /// <summary>Adds to the count.</summary>
    public void OnAddOrReduceNum(int addNum) => ShowBuyInfo(mBuyNum + addNum);

    /// <summary>Multiplies the count.</summary>
    public void OnMultNum1(int mult) => ShowBuyInfo(mBuyNum * mult);

    /// <summary>Takes as many as can be had.</summary>
    public void OnMultNum2() => ShowBuyInfo(mBuyMaxNum);

    static int MostOf(BuyGoodsFormArg offer)
    {
        // Leaves before the division when there is no price; a BuyLimit of 0 or less then allows
        // one.
        if (offer.GoodsData.Price <= 0) return Math.Max(1, offer.BuyLimit);

        // With 250 diamonds, a price of 100 and a BuyLimit of 5 this gives 2. A BuyLimit of 0 or
        // less sets no cap.
        var affordable = int.CreateSaturating(ArticleDao.Instance.Diamond / offer.GoodsData.Price);
        return offer.BuyLimit > 0 ? Math.Min(affordable, offer.BuyLimit) : affordable;
    }

    // Whoever can't pay for one still asks for one, and so learns where diamonds are got.
    void ShowBuyInfo(long wanted)
    {
        // The lower bound is applied last, so a ceiling of 0 still gives 1.
        mBuyNum = Math.Max(1, Math.Min(wanted, mBuyMaxNum));
        input.Value = $"{mBuyNum}";
        main.SetText("Total/Text", $"{mBuyNum * offer.GoodsData.Price}");
        ShowBtnState();
    }

    void ShowBtnState()
    {
        count.Find<Button>("Reduce").SetDisable(mBuyNum <= 1);
        count.Find<Button>("Add").SetDisable(mBuyNum >= mBuyMaxNum);
        // Goes off once the product would reach the ceiling: with 250 it works at 2 (200) but not
        // at 3 (300), where Max does the rest.
        count.Find<Button>("Multiply").SetDisable(mBuyNum * Factor >= mBuyMaxNum);
        count.Find<Button>("Max").SetDisable(mBuyNum >= mBuyMaxNum);
    }

    void OnBuy()
    {
        offer.ActFun?.Invoke((int)mBuyNum);
        Close();
    }
}
