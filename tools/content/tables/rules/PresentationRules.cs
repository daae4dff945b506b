/*
 * Checks the tables behind what the player sees and hears: sounds, effects, forms, systems, red
 * dots and home screen entrances. Much of it ties rows to ids that code uses directly, so the
 * lists at the top must change together with that code. Rules with a table name test every row of
 * it, while the plain ones fetch particular rows and compare one column. Entrances are checked
 * twice: for the queue they stand in, and for the activities that lead to them.
 */
namespace Tavoro.Content;

/// <summary>Sounds, effects, forms, systems, red dots and the entrances of the home screen.</summary>
sealed class PresentationRules : RuleSet
{
    const int Music = 1, Sound = 2, InterfaceSound = 3;

    /// <summary>Pages of a hub: they are never opened as forms, so they may share a layout.</summary>
    static readonly int[] HubPages = [31401, 31501, 31601, 31801];

    /// <summary>
    /// The asset name must match exactly, including case, as the form is preloaded under it.
    /// </summary>
    static readonly (int Form, string Asset)[] PreloadedForms =
        [(10000, "Home/HomeForm"), (10002, "Home/MainCityForm"), (10101, "Hero/HeroForm"), (50307, "Login/LoginForm")];

    /// <summary>
    /// Where several queues are given, any of them will do: entrance 7 may stand in queue 2 or 3.
    /// </summary>
    static readonly (string Entrances, int[] Queues)[] EntranceQueues =
    [
        ("2-4 6 8 9 10701 32000 41001 80100", [1]), ("1 5 32300 32500 40201", [2]), ("32100", [3]), ("10 32200 32201 32400", [201]),
        ("7", [2, 3]), ("30501", [2, 201]),
    ];

    /// <summary>
    /// The activities on the left must have the entrance on the right in their Enter column.
    /// </summary>
    static readonly (string Activities, int Entrance)[] ActivityHubs =
    [
        ("1-8 28 100200", 1), ("17-20 29-31", 5), ("32 33 35 36 100500 100600", 9), ("37 38", 10), ("100800", 32500),
        ("80101-80104", 80100),
    ];

    /// <summary>
    /// Up to id 10000 any type passes here; from 10001 on, music is refused.
    /// </summary>
    [Rule("SoundInfo")]
    void IdsAboveTenThousandAreNoMusic(SourceRow sound) =>
        sound["Type"].Expect(sound.Id <= 10000 || sound["Type"].Int is Sound or InterfaceSound, "2 or 3, a sound");

    [Rule]
    void SoundsThatCodeNamesPlayAsItExpects()
    {
        ExpectInts("SoundInfo", "Type", "1-3 10-12", Music, "music");
        ExpectInts("SoundInfo", "Type", "10002 10003", InterfaceSound, "a sound of the interface");
        var loop = Row("SoundInfo", 14103)["Loop"];
        loop.Expect(loop.Bool, "true: the count of points rings until it ends");
    }

    [Rule("EffectInfo")]
    void EffectsInBattleLast(SourceRow effect)
    {
        // An effect without an interface asset counts as one of the battle. The ids listed count
        // as such even if they have an asset, so they need a HoldTime too.
        var inBattle = effect["UIAssetsName"].IsEmpty || effect.Id is 21 or 22 or 26 or 101 or 302;
        effect["HoldTime"].Expect(!inBattle || effect["HoldTime"].Number > 0, "more than 0 seconds: it plays in the battle");
    }

    [Rule]
    void PicturesThatCodeShowsAreNamed()
    {
        // The three sources are joined into one list, so that a single test covers pictures from
        // different tables and columns.
        IEnumerable<Cell> pictures =
        [
            .. Cells("EffectInfo", "UIAssetsName", RequiredRows.FormEffects),
            .. Cells("GameTypeInfo", "LogoName", "1001 1003"),
            .. Cells("SystemInfo", "Icon", "70201 70301"),
        ];
        foreach (var picture in pictures) picture.Expect(!picture.IsEmpty, "a picture, which a form shows");
    }

    [Rule("UIFormInfo")]
    void FormsLieInALayer(SourceRow form) => form["UIGroupName"].Expect(
        form["UIGroupName"].Text is "Default" or "Middle" or "Top" or "TopTop", "Default, Middle, Top or TopTop");

    /// <summary>
    /// Two forms with the same AssetName could not be told apart by it; the hub pages are left out
    /// of the comparison.
    /// </summary>
    [Rule]
    void TheLayoutTellsFormsApart() =>
        Tables["UIFormInfo"].Cells("AssetName").Where(cell => !HubPages.Contains(cell.Row.Id)).ExpectUnique();

    [Rule]
    void FormsThatCodeNamesOpenAsItExpects()
    {
        foreach (var (form, asset) in PreloadedForms)
        {
            var name = Row("UIFormInfo", form)["AssetName"];
            name.Expect(name.Text == asset, $"{asset}, the name under which it is preloaded");
        }
        foreach (var cell in Cells("UIFormInfo", "AllowMultiInstance", "10098 10099 40211"))
            cell.Expect(!cell.Bool, "false: one at a time");

        var home = Row("UIFormInfo", 10000)["UIGroupName"];
        home.Expect(home.Text == "Default", "Default: the home screen lies below all");
    }

    /// <summary>
    /// Only type 1 needs a stage above 0; the value of other types is not judged here.
    /// </summary>
    [Rule("SystemInfo")]
    void ASystemThatOpensAtAStageHasOne(SourceRow system) =>
        system["UnlockVal"].Expect(system["UnlockType"].Int != 1 || system["UnlockVal"].Int > 0, "the stage that opens it");

    [Rule]
    void TheStrengthenButtonGreysAndOpensTogether()
    {
        // Row 10306 is the model and row 10304 must follow it in both columns, so a change to one
        // needs the same change to the other.
        foreach (var column in new[] { "UnlockType", "UnlockVal" })
            Row("SystemInfo", 10304)[column].ExpectInt(Row("SystemInfo", 10306)[column].Int, "as in row 10306");
    }

    [Rule("RedPointInfo")]
    void ParentsOfRedDotsAreRoots(SourceRow dot)
    {
        // An empty parent marks a root. A parent that is named must be a root itself, so the tree
        // is two levels deep: a dot below a child is a fault.
        var parent = dot["ParentsId"];
        parent.Expect(parent.IsEmpty || parent.RowIn(dot.Table)["ParentsId"].IsEmpty, "the id of a root");
    }

    [Rule]
    void EntrancesStandWhereCodeLooksForThem()
    {
        foreach (var (entrances, queues) in EntranceQueues)
        {
            foreach (var queue in Cells("ActivityEnterInfo", "Queue", entrances))
                queue.Expect(queues.Contains(queue.Int), string.Join(" or ", queues));
        }

        var foldOut = Row("ActivityEnterInfo", 32300);
        // Entrance 32300 needs both cells: the flag that it folds out, and a panel number of 1 or
        // more.
        foldOut["IsExtEnter"].ExpectInt(1, "as it folds out");
        foldOut["ExtEnter"].Expect(foldOut["ExtEnter"].Int >= 1, "the panel that folds out");
    }

    [Rule]
    void HubsListTheirActivities()
    {
        foreach (var (activities, entrance) in ActivityHubs) ExpectInts("ActivityDataInfo", "Enter", activities, entrance, "its hub");

        // These buttons show only while an activity names them.
        var table = Tables["ActivityDataInfo"];
        // An entrance in this list needs at least one activity whose Enter holds its id, or its
        // button would not show.
        foreach (var entrance in Ids("2 4 9 32000 32200 32201"))
            table.Expect(table.Where("Enter", entrance).Count > 0, "Enter", $"an activity with entrance {entrance}");
    }
}
