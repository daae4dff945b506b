/*
 * Offers four ways to hatch, one egg or all, free or for diamonds, and sends the chosen type to
 * the store. Free types go straight to HatchEgg; the paid ones first ask the player in
 * OnFreeHatch. Prices depend on the number of eggs held, so they are worked out at each use and
 * redrawn on pet events.
 */
using static Tavoro.Hotfix.PetSendData;

namespace Tavoro.Hotfix;

/// <summary>Hatches one egg or all of them, for nothing or for diamonds.</summary>
public sealed class PetHatchForm(Node root) : UIBaseForm
{
    const string PriceColor = "464FB8";

    readonly Node cards = root.Find("ContentNode/BgImage/Bg2Image");

    static PetDao Store => PetDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        // The type's number is part of the button's name, so the constants and the node names must
        // agree.
        foreach (var type in (int[])[HatchOne, HatchAll, HatchOneForDiamonds, HatchAllForDiamonds])
            cards.OnClick($"Button{type}", () => OnFreeHatch(type));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_Pet, ShowPrices);
        ShowPrices();
        RestlessEggs.Stir(Node);
    }

    static int PriceOf(int type)
    {
        if (type is HatchOne or HatchAll) return 0;

        // The discount is a share of the full price: 500 diamonds at 0.25 off leave 375.
        BigNum full = PetRules.EggsOf(type, Store.Record.mEggNum) * ParamDao.Instance.GetIntValue(PetRules.HatchPriceParam);
        return (int)(full * (BigNum.one - TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.HatchDiscount)));
    }

    static string PriceText(int type) => ((BigNum)PriceOf(type)).Show(isCurrency: true);

    void ShowPrices()
    {
        cards.SetText("Button3/Num", $"x{PriceText(HatchOneForDiamonds)}");
        cards.SetText("Button4/Num", $"x{PriceText(HatchAllForDiamonds)} ");
    }

    void OnFreeHatch(int type)
    {
        if (type is HatchOne or HatchAll)
        {
            HatchEgg(type);
            return;
        }

        // An egg may arrive while the question stands: a price that has risen is asked about anew.
        var (price, what) = (PriceOf(type), type == HatchOneForDiamonds ? "宠物" : "全部宠物");
        UiManager.Instance.ShowTipsForm(null, $"是否花费{PriceText(type).WrapColor(PriceColor)}钻石孵化{what}", () =>
        {
            // A price that has stayed or fallen goes ahead without a new question, and HatchEgg
            // then checks the diamonds against the present price.
            if (PriceOf(type) > price) OnFreeHatch(type);
            else HatchEgg(type);
        });
    }

    void HatchEgg(int type)
    {
        // Checked at the last moment, as the eggs may have changed while the question stood.
        if (Store.Record.mEggNum == 0)
        {
            GMDebug.LogError("数据异常，宠物蛋不足！");
            return;
        }
        // Free types have a price of 0 here.
        if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, PriceOf(type))) return;

        Store.AddPet(type);
        CloseQuietly();
    }
}
