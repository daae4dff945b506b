/*
 * Draws the altar from the guild's record and sends donations on their way. A donate button goes
 * through DonateBtn, which stops at the top level or when CanPay refuses, and only then calls the
 * store. The outcome comes back by two events: SetFill answers the donation itself with a tip or
 * an effect, while SetDonateData redraws the figures when the guild's data arrives. The field
 * shownLevel links one redraw to the next, so that a rise in level is celebrated once.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The altar: what it gives now and on the next level, and the three ways to donate.</summary>
public sealed class UnionAltarForm(Node root) : UIBaseForm
{
    const string BuffColor = "FFEC80";
    const int DonationEffect = 12404, LevelEffect = 12414;

    readonly Node main = root.Find("AltarBg");
    readonly Organism altar = new(root.Find("AltarBg/Altart"));
    readonly Image experienceBar = root.Find<Image>("AltarBg/ExperienceBar/ExperienceBar/Image");
    /// <summary>
    /// The level of the last redraw; a redraw with a higher one plays the level effect.
    /// </summary>
    int shownLevel;

    static UnionDao Store => UnionDao.Instance;

    static bool IsAtTop => Store.GetUnionLevel() >= HotfixGameEntry.DataTable.TopGuildLevel;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        CloseOnClick("AltarBg/BackUnion1");
        // The path is built from the enum's name, so a kind and its node must be named alike, as
        // in BtnList/DiamondDonate.
        foreach (var kind in Enum.GetValues<DonationKind>()) main.OnClick($"BtnList/{kind}Donate/DonateBtn", () => DonateBtn(kind));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Must precede SetDonateData: with the level already taken over, opening the form does not
        // pass for a rise.
        shownLevel = Store.GetUnionLevel();
        altar.SetData(Store.OfAltar(ParamDao.Instance.AltarModelIds), isFront: true);
        SetDonateData();
        Events.On<BackIntValue>(EventId_UnionDonate, SetFill);
        Events.On(EventId_UnionData, SetDonateData);
    }

    static void DonateBtn(DonationKind kind)
    {
        if (IsAtTop) UiManager.Instance.ShowTips("公会等级到达上限");
        else if (CanPay(kind, Store.DonationCost(kind))) Store.UnionDonate(kind);
    }

    /// <summary>Whether the player holds a price; if not, the player is told.</summary>
    static bool CanPay(DonationKind kind, double cost)
    {
        if (kind == DonationKind.GodStone) return ArticleDao.Instance.GodEquipStoneIsEnough(cost);
        if (kind == DonationKind.Diamond) return ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, (int)cost);
        // A kind other than the two above is checked against gold, so a new kind needs its own
        // branch if it is paid otherwise.
        if (UserDao.Instance.CanAfford(cost)) return true;

        UiManager.Instance.ShowTips("金币费用不足");
        return false;
    }

    static void ShowFigures(Node panel, GMAltarQuiltyInfo level)
    {
        panel.SetText("AltarHurt/Text", UnionDao.BaseDamage(level).Show(isCurrency: true));
        panel.SetText("RebornNumTxt/Text", $"{level.KitRebornLayer}%");
        panel.SetText("MaxManNum/Text", $"{level.ManNum}");
    }

    void SetFill(BackIntValue reply)
    {
        if (reply.mValue == BackIntValue.ExperienceCapped) UiManager.Instance.ShowTips("今日获得经验已达上限");
        else if (reply.mValue == BackIntValue.NoDonationLeft) UiManager.Instance.ShowTips("捐献次数达上限");
        else
        {
            if (UnionTaskDao.Instance.IsRunning(UnionTaskData.Donate)) UnionTaskDao.Instance.SendUnionTask(UnionTaskData.Donate);
            FxDao.Instance.Celebrate(altar.Node, DonationEffect, sound: UiSound.Coins);
        }

        Store.ReportLevel();
    }

    void SetDonateData()
    {
        // Without a row for the altar nothing is drawn, and shownLevel stays as it was.
        if (Store.AltarRow is not { } level) return;

        var experience = Store.mUnionData.mAltarExc;
        // The cast comes before the division, so 50 of 200 fills 0.25 of the bar.
        experienceBar.Fill = (float)experience / level.Experience;
        main.SetText("ExperienceBar/Text", $"{experience}/{level.Experience}");
        main.SetText("ExperienceBar/CurBg/Text", $"当前等级：{level.Id}级");
        foreach (var kind in Enum.GetValues<DonationKind>()) ShowCost(kind);
        SetAltarQuality(level);
        if (level.Id > shownLevel) FxDao.Instance.Celebrate(altar.Node, LevelEffect);
        shownLevel = level.Id;
    }

    void ShowCost(DonationKind kind)
    {
        BigNum cost = Store.DonationCost(kind);
        main.SetText($"BtnList/{kind}Donate/Info/consumeNum/Image/Num", cost.Show(isCurrency: Store.mUnionData.DonationsOf(kind) == 0));
    }

    void SetAltarQuality(GMAltarQuiltyInfo level)
    {
        ShowFigures(main.Find("Bg/Bg1/CurQualityTxt"), level);
        // At the top level there is no next row to look up, so this panel keeps its old text and
        // is hidden below.
        if (!IsAtTop) ShowFigures(main.Find("Bg/Bg2/UpQualityTxt"), HotfixGameEntry.DataTable.Row<GMAltarQuiltyInfo>(level.Id + 1));
        main.SetActive("Bg/Bg1/CurQuality/Bottom", IsAtTop);
        // Alone, the current level's panel moves to the middle: in a background 600 wide, a panel
        // of 280 is nudged by (600 - 280) / 2 = 160. Otherwise a nudge of 0 puts it back.
        main.Find("Bg/Bg1").Nudge = new(IsAtTop ? (main.Find("Bg").Width - main.Find("Bg/Bg1").Width) / 2 : 0, 0);
        main.SetActive("Bg/Arrow", !IsAtTop);
        main.SetActive("Bg/Bg2", !IsAtTop);
        main.SetActive("WorldBossBuff", UnionDao.WorldBossBuff != null);
        if (UnionDao.WorldBossBuff is { } buff)
            main.SetText("WorldBossBuff/Pro", TempPropertyDao.Instance.GetProTips(buff, BuffColor, BuffColor));
    }
}
