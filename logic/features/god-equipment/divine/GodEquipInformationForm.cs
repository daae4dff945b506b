/*
 * Leads one piece through its smashing. OnOpen looks it up, binds the two answers and asks for the
 * yield; SetData draws the piece with the smash button dead, and ChangeCostNum wakes the button
 * once the yield is known. A press asks the player to confirm, SmashGod then tests the diamonds
 * and sends the request, and BoolSmash closes the form or gives the button back.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>One divine piece now and a level higher, and what smashing it yields. Its data is the piece's id.</summary>
public sealed class GodEquipInformationForm(Node root) : UIBaseForm
{
    const int SmashSound = 10014;
    const string YieldColor = "#41aa2f", PriceColor = "#2990d1";

    readonly Node head = root.Find("InformationBg/Name"), powers = root.Find("InformationBg/InfoBg");
    readonly Button GodSmashBtn = root.Find<Button>("InformationBg/Node2/Upgrade");
    readonly Text miaoshuTxt = root.Find<Text>("Text");

    GodStatusList piece = null!;
    /// <summary>
    /// Kept from the last answer and not cleared on opening; the dead button keeps an old one out
    /// of the question.
    /// </summary>
    string stoneYield = "";

    int GodId => piece.Info.Id;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        GodSmashBtn.Node.OnClick("", ShowCostTip);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (!GodEquipDao.Instance.GodData.TryGetValue(Link.DataOf<int>(userData), out piece!))
        {
            CloseQuietly();
            return;
        }

        // Bound ahead of the request, so that its answer finds a listener.
        Events.On<BackStringValue>(EventId_RebackBoolSmash, BoolSmash);
        Events.On<BackStringValue>(EventId_RackGodStoneNum, ChangeCostNum);
        GodEquipDao.Instance.GetGodStoneNum(GodId);
        SetData();
    }

    void SetData()
    {
        var isMax = GodEquipDao.Instance.IsMaxLevel(GodId);
        head.ShowDivine(piece, "HeadBg", "HeadBg/Head", "Name", "Quality");
        head.SetText("Level", $"lv.{((BigNum)piece.CurLevel).Show()}");
        powers.SetActive("UpgradeNode", !isMax);
        powers.SetActive("MaxNode", isMax);
        powers.SetText("MaxNode/NumText2", piece.SpecialTips(piece.CurLevel));
        ShowPowers(powers.Find("UpgradeNode/Curinformation"), piece.CurLevel);
        // At the highest level this goes one past the limit, but UpgradeNode is hidden then.
        ShowPowers(powers.Find("UpgradeNode/NextInformation"), piece.CurLevel + 1);

        // Nothing is smashed before the player has been told what this very piece yields.
        miaoshuTxt.Value = "";
        GodSmashBtn.Disable();
        GodSmashBtn.Node.SetText("Num", $"{GodSmashDao.Instance.NextCost}");
        GodSmashBtn.Node.Active = GodEquipDao.Instance.StateOf(GodId) == GodEquipState.Owned;
        Node.SetText("InformationBg/Node2/State", GodEquipDao.Instance.StateOf(GodId) switch
        {
            GodEquipState.Undiscovered => "尚未发现",
            GodEquipState.Smashed => "已打碎，可在熔炉重铸",
            _ => "",
        });
    }

    void ShowPowers(Node card, double level)
    {
        card.SetText("Text1", GodStatusList.BaseTips(Math.Floor(piece.BaseAt(level))));
        card.SetText("Text2", piece.SpecialTips(level));
    }

    void ChangeCostNum(BackStringValue reply)
    {
        // Another piece's yield must not wake the button, or the player would confirm a wrong
        // number.
        if (!IsAbout(reply)) return;

        stoneYield = $"<color={YieldColor}>{new BigNum(reply.mValueString).Show(isCurrency: true)}</color>";
        miaoshuTxt.Value = $"打碎后可获得{stoneYield}圣物，可以用于挖掘新神器哦！";
        GodSmashBtn.Enable();
    }

    // The answer may be about the piece that was shown here before.
    bool IsAbout(BackStringValue reply) => reply.mId == 0 || reply.mId == GodId;

    void ShowCostTip()
    {
        // Fixed at the press: by the time of the confirmation the form may show another piece, and
        // the price tested must be the one that was named.
        var (id, price) = (GodId, GodSmashDao.Instance.NextCost);
        UiManager.Instance.ShowTipsForm("", $"确定要花费<color={PriceColor}>{price}</color>钻石打碎{piece.Info.Name}\n获得{stoneYield}个圣物", SmashGod);

        void SmashGod()
        {
            SoundExtension.PlaySound(SmashSound);
            // Too few diamonds end it here with the button still live, so the player can try
            // again.
            if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, price)) return;

            GMDebug.Log("可以打碎神器");
            GodEquipDao.Instance.SmashGodEquip(id);
            // Stays dead until BoolSmash, so that one piece isn't sent twice.
            GodSmashBtn.Disable();
        }
    }

    void BoolSmash(BackStringValue reply)
    {
        GMDebug.Log("打碎神器".WrapColor("FFCC00"));
        if (!IsAbout(reply)) return;

        // A failed request arrives here as a refusal too, by way of RecSmash.
        if (reply.mValueString != BackStringValue.Refused) CloseQuietly();
        else GodSmashBtn.Enable();
    }
}
