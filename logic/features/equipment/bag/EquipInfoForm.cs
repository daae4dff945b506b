/*
 * Shows one piece of gear with its base property, affixes, gems and at most one action button.
 * OnOpen takes the piece and the button status from an EquipInfoParam, then fills each section in
 * turn. What a part adds, its strengthening and its gems, appears only while the piece is worn.
 * Selling goes through EquipDao and forging through MuseumDao.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The details of one piece; the window is as high as its lines. Its data is an <see cref="EquipInfoParam"/>.</summary>
public sealed class EquipInfoForm : UIBaseForm
{
    readonly Node window;
    readonly EquipInfoLine mainPro;
    readonly ItemGroup<(string now, string next)> skills, gems;
    readonly Button sell, forge;

    GMEquipData.EquipData piece = null!;

    public EquipInfoForm(Node node)
    {
        window = node.Find("CommonBg1/Bg");
        mainPro = new(window.Find("MainPro"));
        skills = new(window.Find("SkillRoot/List/Item"), line => new EquipInfoLine(line));
        gems = new(window.Find("GemRoot/List/Item"), line => new EquipInfoLine(line));
        sell = window.Find<Button>("Buttons/Sell");
        forge = window.Find<Button>("Buttons/Forge");
    }

    static EquipDao Gear => EquipDao.Instance;

    static MuseumDao Museum => MuseumDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        sell.Clicked += OnClickEquipSell;
        window.OnClick("Buttons/Forge", OnClickMuseumForge);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without a piece there is nothing to draw, so the form closes before any section reads
        // the field.
        if (Link.DataOf<EquipInfoParam>(userData) is not { equipData: not null } param)
        {
            CloseQuietly();
            return;
        }

        piece = param.equipData;
        // Only the museum view listens for gained gear; elsewhere a new piece must not be
        // announced as forged.
        if (param.status == EnumEquipInfoButtonStatus.MuseumForge) Events.On<GMEquipData.EquipData>(EventId_Equip, EquipGained, TellForged);

        // Strengthening belongs to the part, so a piece that is not worn counts as 0 even when its
        // part is strengthened.
        var strengthen = Gear.IsWorn(piece) ? Gear.GetPart(piece.Part).mStrengthen : 0;
        ShowHead(strengthen);
        ShowProperties(strengthen);
        ShowGems();
        ShowButtons(param.status);
        // Comes last, since the sections above change texts and hide nodes, which alters the
        // height of the window.
        window.LayoutNow();
    }

    void ShowHead(int strengthen)
    {
        var head = window.Find("Info");
        head.ShowGear(piece, "Border", "Border/Icon");
        head.SetText("Strengthen", strengthen > 0 ? $"+{strengthen}" : "");
        head.Find("Tag").ShowTag(piece);
    }

    void ShowProperties(int strengthen)
    {
        mainPro.SetData((piece.BasicsProTips(isNext: false), Gain(piece.BasicsProValue, Gear.GetWornProValue(piece))));
        var gains = piece.mSkills.Select(skill => Gain(skill.Value, EquipDao.GetStrengthenProValue(strengthen, skill.Value)));
        // Tips and gains are paired by position, so both must follow the order of mSkills.
        skills.Show(piece.SkillProTips(isNext: false).Zip(gains));
        window.SetActive("SkillRoot", skills.Count > 0);

        // Shows only the difference: plain 100 and raised 130 give 30. At strengthening 0 the text
        // is empty.
        string Gain(BigNum plain, BigNum raised) => strengthen > 0 ? $"（强化+{(raised - plain).Show()}）" : "";
    }

    void ShowGems()
    {
        var inlaid = Gear.IsWorn(piece) ? GemDao.Instance.GetGemProByPart(piece.Part) : [];
        gems.Show(inlaid.Select(gem => (TempPropertyDao.Instance.GetProTips(gem.Key, gem.Value, isUp: false), "")));
        window.SetActive("GemRoot", gems.Count > 0);
    }

    void ShowButtons(EnumEquipInfoButtonStatus status)
    {
        sell.Node.Active = status == EnumEquipInfoButtonStatus.EquipSell;
        forge.Node.Active = status == EnumEquipInfoButtonStatus.MuseumForge;
        // Uses the two states set just above, so NoBar and None hide the whole bar.
        window.SetActive("Buttons", sell.Node.Active || forge.Node.Active);

        sell.SetDisable(!Gear.Record.IsSpare(piece));
        sell.Node.SetText("Num", piece.SellPrice.GetStringNum());
        forge.Node.SetText("Num", $"{Museum.GetGMMuseumByID(Museum.CurSetId)?.Cost}");
    }

    void TellForged(GMEquipData.EquipData gained)
    {
        // Compared by configuration, because the piece on view is a sample and not the one gained.
        if (gained.mConfigId != piece.mConfigId) return;

        FxDao.Instance.PlayUpgrade(window.Find("Info/Border"), gained.mQuality);
        UiManager.Instance.ShowTips($"{gained.EquipInfo.Name}已放入装备背包");
    }

    void OnClickEquipSell()
    {
        // Checked again at the tap, since the piece may have stopped being spare after the button
        // was drawn. The form closes either way.
        if (Gear.Record.IsSpare(piece)) Gear.ReqSellEquip(piece.mSId);
        Close();
    }

    static void OnClickMuseumForge() => Museum.Forge(Museum.ClickSetId, Museum.ClickEquipId);
}
