/*
 * Shows the piece whose id is in EquipUpgradeDao.SelectSId, with its price and its properties now
 * and after an upgrade, and plays out the server's answer. The piece is picked in
 * EquipUpgradeSelectForm, which stores the id and pushes EquipUpgradeSelectUpdate, so that Redraw
 * reads everything again. Upgrade sends the request; the answer starts Reveal, which shows the new
 * figures only after the suspense. RemoveEvent clears the choice and what Reveal has put on the
 * screen.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page on which a chosen piece is upgraded. The outcome is held back for a moment, during which no tap counts.</summary>
sealed class ChildEquipUpgradeForm(Node node) : ChildForm(node, EnumSystemId.EquipUpgrade)
{
    const float SuspenseSeconds = 1.3f, MaskSeconds = 0.5f, Trembling = 10;
    const string OddsColor = "#478fb3";

    readonly ItemGroup<string> now = TextLine.Group(node.Find("Property/Now/Text")), next = TextLine.Group(node.Find("Property/Next/Text"));
    readonly UpgradeOutcome outcome = new(node.Find("Outcome"));
    readonly Node mask = node.Find("Mask"), frame = node.Find("Equip/Border");

    static EquipUpgradeDao Upgrades => EquipUpgradeDao.Instance;

    public override void OpenForm()
    {
        base.OpenForm();
        Redraw();
    }

    protected override void Init()
    {
        _ = new CurrencyCommon(Node.Find("Currency"), ArticleType.UpgradeStone);
        Node.SetText("Tips", string.Concat(Upgrades.EquipConfigs.Select(OddsOf)));
        Node.OnClick("Slot", Choose);
        Node.OnClick("Select", Choose);
        Node.Find<Button>("Enter").Clicked += Upgrade;
    }

    protected override void AddEvent()
    {
        Events.On<EquipUpgradeDao.EquipUpgradeData>(EventId_EquipUpgrade, EquipUpgrade, reply => Routines.Start(Scope, Reveal(reply)));
        Events.On(EventId_EquipUpgrade, EquipUpgradeSelectUpdate, Redraw);
    }

    protected override void RemoveEvent()
    {
        // A Reveal that is cut short would leave the mask on and the frame shifted, so both are
        // undone here.
        outcome.Hide();
        mask.Active = false;
        frame.Nudge = default;
        Upgrades.SelectSId = 0;
    }

    static void Choose() => UiManager.Instance.ShowForm(UIFormId.EquipUpgradeSelectForm);

    static string OddsOf(GMEquipUpGradeInfo row)
    {
        // An end level below 1 means no gain, equal ends give one number, and different ones a
        // range: 1 and 3 read as 提升1-3级.
        var gain = row.EndLevel < 1 ? "等级不变"
            : row.StartLevel == row.EndLevel ? $"提升{row.EndLevel}级"
            : $"提升{row.StartLevel}-{row.EndLevel}级";
        return $"{row.Describe}<color={OddsColor}>{gain}</color> ";
    }

    static string[] LinesOf(GMEquipData.EquipData? piece, bool isNext) =>
        piece is null ? [] : [piece.BasicsProTips(isNext), .. piece.SkillProTips(isNext)];

    /// <summary>
    /// The upgrade sound is kept for a request that really went out; ReqUpgrade returns false when
    /// no piece is chosen, the level is the highest or stones are lacking.
    /// </summary>
    void Upgrade() => SoundExtension.PlaySound(IsCanSend() && Upgrades.ReqUpgrade() ? UiSound.Upgrade : UiSound.Click);

    IEnumerator<Wait> Reveal(EquipUpgradeDao.EquipUpgradeData reply)
    {
        // An outcome without a row ends before the mask goes on, so the page cannot stay covered
        // by it.
        if (HotfixGameEntry.DataTable.Find<GMEquipUpGradeInfo>(reply.mValue) is not { } row) yield break;

        mask.Active = true;
        outcome.Hide();
        FxDao.Instance.Play(frame, row.Effect);
        SoundExtension.PlaySound(row.Sound);
        frame.Shake(Trembling, SuspenseSeconds);
        yield return Wait.Seconds(SuspenseSeconds);

        outcome.Play(row, reply.mLevel);
        // Redrawing any earlier could give the result away by showing the new level. The mask
        // stays on for 0.5 seconds more, 1.8 in all.
        Redraw();
        yield return Wait.Seconds(MaskSeconds);

        mask.Active = false;
    }

    void Redraw()
    {
        var piece = EquipDao.Instance.GetEquip(Upgrades.SelectSId);
        // Without a piece this comparison is false, so the empty page does not claim the highest
        // level, and its price reads 0.
        var isTop = piece?.mLevel >= ParamDao.Instance.EquipUpgradeMaxLevel;
        Node.SetActive("Equip", piece != null);
        Node.Find("Empty").Active = Node.Find("Property/Hint").Active = piece is null;
        if (piece != null) Node.Find("Equip").ShowGear(piece, "Border", "Border/Icon");
        else Node.Find("Empty").PlayFx(order: 1);

        now.Show(LinesOf(piece, isNext: false));
        next.Show(isTop ? [] : LinesOf(piece, isNext: true));
        Node.SetText("Property/NowLevel", isTop ? "已达最高等级" : "当前等级");
        Node.SetActive("Property/NextLevel", !isTop);
        Node.SetActive("Property/Arrow", !isTop);
        Node.SetText("Enter/Num", isTop ? "MAX" : $"{Upgrades.GetSelectCost()}");
    }
}
