/*
 * Shows the card of one race: OnOpen finds the row at the player's rank, then fills the head and
 * the properties. An unowned race is shown as well, at rank 0 and level 1, with its battle mark
 * hidden. The figures are worked out on opening, and nothing here renews them later.
 */
namespace Tavoro.Hotfix;

/// <summary>What one race gives in battle and at rest. Its user data is the race.</summary>
public sealed class PetInfoForm(Node root) : UIBaseForm
{
    const string SleepTitle = "ContentNode/BottomNode/SleepNode/Title", Description = "ContentNode/PetDesNode/PetDes";

    readonly Node top = root.Find("ContentNode/TopNode"), bottom = root.Find("ContentNode/BottomNode");
    /// <summary>
    /// Both texts are format patterns, kept before the first fill overwrites them; without the
    /// copies a second opening would find no placeholders.
    /// </summary>
    readonly string sleepTitle = root.Find<Text>(SleepTitle).Value, petDesc = root.Find<Text>(Description).Value;

    static PetDao Store => PetDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var race = Link.DataOf<int>(userData);
        if (Store.GetGMPetInfoByRaceID(race) is not { } row) return;

        ShowHead(race, row);
        ShowProperties(race, row);
    }

    void ShowHead(int race, GMPetInfo row)
    {
        top.SetActive("IconContent/BattleMark", Store.GetPetItemDataByID(race) != null);
        top.SetImage("IconContent/BattleMark", race == Store.Record.mBattlePetId ? "Pet/cw_tb_chuzhan" : "Pet/cw_tb_xiumian");
        top.SetQualityBorder("IconContent", row.Quality);
        top.SetQualityRing("IconContent/Ring", row.Quality);
        top.SetImage("IconContent/IconImage", row.Icon);
        top.SetQualityPlate("QualityImg", row.Quality);
        top.SetQualityName("Name", row.Name, row.Quality);
        top.SetText("PetLevel", $" Lv:{Store.LevelOf(race)}");
    }

    void ShowProperties(int race, GMPetInfo row)
    {
        var level = Store.LevelOf(race);
        // For the battle pet, GetPetDps also stores a changed damage and announces it.
        var damage = TempPropertyDao.Instance.GetProTips((int)EnumPropertyType.PetDamage, Store.GetPetDps(race), isUp: true);
        bottom.SetText("BattleNode/PropertyInfo", $"{damage}\n{PetTexts.InBattle(row, level, isUp: true)}");
        // These values are already cut to the resting share, with multiplicative ones held at
        // their least factor.
        bottom.SetText("SleepNode/PropertyInfo", PetTexts.Lines(Store.GetPetParas(race, isBattle: false), isUp: true));
        // The share grows by one percent every five levels: level 11 gives (11 - 1) / 5 + 1 = 3.
        Node.SetText(SleepTitle, string.Format(sleepTitle, PetDao.SleepActivePercent(level)));
        Node.SetText(Description, string.Format(petDesc, level, PetDao.SleepActivePercent(level)));
    }
}
