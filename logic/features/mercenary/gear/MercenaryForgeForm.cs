namespace Tavoro.Hotfix;

/// <summary>Raises one unlocked piece of mercenary equipment by a level with each press. Its data is the id of the piece's owner.</summary>
public abstract class MercenaryForgeForm : UIBaseForm
{
    /// <summary>The most real seconds for which the button stays down after a press, until the server has answered.</summary>
    const float AnswerSeconds = 5;

    readonly Kind kind;
    readonly Node forge;
    readonly Button enter;
    readonly ItemGroup<MercenaryCostItemData> costItems;

    /// <summary>The unlocked pieces, which the arrows go round.</summary>
    MercenaryGearData[] equips = [];

    int index;

    private protected MercenaryForgeForm(Node root, Kind kind)
    {
        (this.kind, forge) = (kind, root.Find("Main/Equip"));
        enter = forge.Find<Button>("Enter");
        costItems = new(forge.Find("CostRoot/MercenaryCostItem"), cell => new MercenaryCostItem(cell));
        root.SetText("CommonBg/Bg/Title/Text", kind.Title);
    }

    MercenaryGearData currEquip => equips[index];

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        forge.OnClick("ArrowLeft", () => Turn(-1));
        forge.OnClick("ArrowRight", () => Turn(1));
        forge.OnClick("Enter", Forge);
        Node.Find<Button>("CommonBg/Bg/Close").Clicked += BackToPage;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        equips = [.. kind.Store.Pieces.Where(piece => piece.Level > 0).OrderBy(piece => piece.mConfigId)];
        if (equips.Length == 0)
        {
            CloseQuietly();
            return;
        }
        index = Math.Max(0, Array.FindIndex(equips, piece => piece.mConfigId == Link.DataOf<int>(userData)));
        Events.On(ServerReply.EventId, kind.Store.Command, () => enter.StayDown(0));
        Events.On(Constant.Notification.EventId_MercenaryEquip, kind.Store.UpgradeKey, OnForged);
        Events.On(Constant.Notification.EventId_Article, Constant.Notification.ArticleEditor, costItems.Refresh);
        Refresh();
    }

    void Refresh()
    {
        forge.SetImage("Border/Icon", currEquip.Icon);
        forge.SetText("Owner", HotfixGameEntry.DataTable.Row<GMMercenaryInfo>(currEquip.mConfigId).Name);
        ShowLevel("Now", currEquip.Level, isUp: false);
        ShowLevel("Next", currEquip.Level + 1, isUp: true);
        costItems.Show(MercenaryRules.ForgeCost(currEquip.Level).Select(cost => new MercenaryCostItemData(cost.Key, cost.Value)));
    }

    void ShowLevel(string side, int level, bool isUp)
    {
        forge.SetText($"{side}Level", MercenaryTexts.GearLevel(level));
        foreach (var (label, line) in kind.Labels.Zip(currEquip.Describe(level, isUp))) forge.SetText(side + label, line);
    }

    void Turn(int by)
    {
        index = (index + by + equips.Length) % equips.Length;
        Refresh();
    }

    // A material that is short leads to where there is more.
    void Forge()
    {
        if (!MercenaryRules.ForgeCost(currEquip.Level).All(cost => ArticleDao.Instance.ItemIsEnough(cost.Key, cost.Value))) return;

        enter.StayDown(AnswerSeconds);
        kind.Store.ReqUpgrade(currEquip.mConfigId);
    }

    void OnForged()
    {
        FxDao.Instance.PlayUpgrade(forge.Find("Border/Icon"), kind.FxQuality);
        Refresh();
    }

    // Only the player's own closing leads back: a relive or a log-out closes all forms for good.
    void BackToPage() => ReturnTo(new(UIFormId.MercenaryEquip, kind.Page));

    /// <summary>What the two forges differ in. The labels are those of a level's factors, behind Now or Next.</summary>
    private protected sealed record Kind(IMercenaryGearDao Store, EnumSystemId Page, string Title, int FxQuality, string[] Labels);
}

/// <summary>The forge of the mercenaries' arms.</summary>
public sealed class MercenaryEquipForgeForm(Node root) : MercenaryForgeForm(
    root, new(MercenaryEquipDao.Instance, EnumSystemId.MercenaryEquipEquip, "佣兵装备铸造", FxQuality: 3, ["Pro"]));

/// <summary>The forge of the mercenaries' relics.</summary>
public sealed class MercenaryEquipGodEquipForgeForm(Node root) : MercenaryForgeForm(
    root, new(MercenaryGodEquipDao.Instance, EnumSystemId.MercenaryEquipGodEquip, "佣兵神器铸造", FxQuality: 4, ["Pro1", "Pro2"]));
