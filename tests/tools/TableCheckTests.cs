/*
 * Checks that the table build reports each mistake with its file, line, row and column. The
 * constructor copies the real content into a temporary folder, and as xUnit makes a new instance
 * for each test, no test sees another's damage. Spoil changes one cell and notes the fault it
 * should bring; tests that write whole files add theirs to the same list. AssertFaults comes last,
 * runs the build once and looks for all of them.
 */
using Tavoro.Content;

namespace Tavoro.Tests;

/// <summary>Spoils a copy of the game's own tables and reads what the build says.</summary>
public sealed class TableCheckTests : IDisposable
{
    readonly TempFolder content = new();
    readonly ContentBuild build;
    /// <summary>
    /// Parts of messages, not whole ones: a fault matches when it contains the text.
    /// </summary>
    readonly List<string> expected = [];

    public TableCheckTests()
    {
        var source = Path.GetFullPath("../../content", ResourceFiles.Root);
        // Only files directly inside a folder are copied, so folders within folders are listed by
        // themselves.
        string[] folders =
            ["tables", "art", "art/particles", "art/scenes", "layouts/Units", "layouts/Units/PullStick", "layouts/WorldBoss"];
        foreach (var folder in folders)
        {
            var copy = Directory.CreateDirectory(content[folder]).FullName;
            foreach (var file in Directory.GetFiles(Path.Combine(source, folder)))
                File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }
        build = new(content.Path, content["resources"]);
    }

    [Fact]
    public void A_cell_of_the_wrong_shape_names_itself()
    {
        // The values lie just outside their types: 2147483648 is one more than the largest int,
        // and 4e38 is above the largest float, about 3.4e38.
        Spoil("ArticleInfo", 10002, "Quality", "3.5", "a whole number of 32 bits");
        Spoil("ArticleInfo", 10004, "DiamondCost", "2147483648", "a whole number of 32 bits");
        Spoil("EnemyInfo", 2012, "Scale", "1,1", "three numbers");
        Spoil("FruitInfo", 1, "Mass", "4e38", "a number");
        Spoil("MercenaryInfo", 2, "Skill", "21||22", "whole numbers between");
        Spoil("SoundInfo", 1, "Loop", "", "true or false");
        File.WriteAllText(content["tables/NewInfo.tsv"], "Id\tSize\nint\tlong\n\t\nId\tSize\n");
        expected.Add("NewInfo.tsv(2): error CONTENT: column Size: expected one of int,");
        // The dot makes Width a part of a list called Sizes, but a plain column already has that
        // name.
        File.WriteAllText(content["tables/ListInfo.tsv"], "Id\tSizes.Width\tSizes\nint\tint\tint\n\nId\tWidth\tSizes\n");
        expected.Add("ListInfo.tsv(1): error CONTENT: column 'Sizes.Width': expected a list with a name of its own");
        File.WriteAllText(content["tables/OldInfo.tsv"], "Id\nint\n\nId\n7\n7\n8\t9\n");
        expected.Add("OldInfo.tsv(6): error CONTENT: row 7, column Id: expected an id of its own, but line 5");
        expected.Add("OldInfo.tsv(7): error CONTENT: row 8: expected 1 cells; found 2");

        AssertFaults();
    }

    [Fact]
    public void A_cell_that_breaks_a_check_of_its_column_names_itself()
    {
        Spoil("ArticleInfo", 10002, "Name", "", "a value");
        Spoil("ArticleInfo", 10002, "Icon", "Icon/no-such-icon", "a name of content/art");
        Spoil("ArticleInfo", 10002, "Quality", "9", "0 to 5");
        Spoil("MercenaryInfo", 2, "Skill", "21|999999", "an id of MercenarySkillInfo");
        // The costs must rise: 9e399 is less than the 1e400 before it. Both are beyond the range
        // of a double, so the comparison needs a wider number.
        Spoil("MercenaryInfo", 2, "BasicCosts", "1|1e400|9e399|1e500", "more than 1e400");
        Spoil("MercenaryInfo", 3, "BasicCosts", "1|2|3", "4 entries");
        Spoil("MercenaryInfo", 2, "StoryReward", """[{"gid":999999,"nums":1}]""", "goods 999999");
        Spoil("MercenaryInfo", 3, "StoryReward", """[{"gid":10002,"nums":0}]""", "a count of 1 or more");
        Spoil("MercenaryInfo", 4, "StoryReward", """[{"gid":10002,"nums":1}""", "a list that reads as JSON");
        Spoil("ParamInfo", 40, "Meaning", "", "a value");
        Spoil("MercenarySkillInfo", 11, "Property", "1|0.5", "1 or more, as property 1 multiplies");
        Spoil("MonsterHpInfo", 9, "Level", "8", "more than 8");
        Spoil("NumInfo", 1, "AssetsName", "WorldBoss/NumWorst", "a name of content/art: layout");
        // The tags are closed crosswise: the inner <i> is still open when </b> comes.
        Spoil("HelpInfo", 3, "Desc", "<b><i>字</b></i>", "</b> to close");
        Spoil("HelpInfo", 4, "Desc", "<color=red>字</color>", "colours as #RRGGBB");
        Spoil("HelpInfo", 5, "Desc", "字{name}", "braces only around");
        File.WriteAllText(content["tables/NewInfo.tsv"], "Id\nint\n->Nowhere\nId\n");
        expected.Add("NewInfo.tsv(3): error CONTENT: column Id: expected a known check; found '->Nowhere'");

        AssertFaults();
    }

    [Fact]
    public void A_broken_rule_names_its_cell_and_stops_no_other()
    {
        Spoil("ArticleInfo", 10002, "Desc", "diamond", "no Latin n");
        Spoil("BattleTaskInfo", 1043, "EventNum", "5", "more than the 5 that the tasks before it have brought about");
        // With no expectation given, only the place of the fault is tested, not its reason.
        Spoil("MonsterHpInfo", 300, "Dogface", "1e9", "");
        Spoil("ParamInfo", 20, "Value", "a|b", "4 values");
        Spoil("ParamInfo", 40, "Value", "many", "a whole number");
        // 50 and 40 make 90, so the message must give the sum it found.
        Spoil("ParamInfo", 2451, "Value", "50|40", "chances of 100 in all, not 90");
        Spoil("PropertyInfo", 3, "Describe", "攻击", "{0} once");
        Spoil("RequireItemInfo", 10002, "SystemId", "10101", "a page of form 40201");
        Spoil("UIFormInfo", 10001, "UIGroupName", "Second", "Default, Middle, Top or TopTop");
        File.WriteAllLines(content["tables/SceneInfo.tsv"], File.ReadAllLines(content["tables/SceneInfo.tsv"])[..4]);
        expected.Add("SceneInfo.tsv(1): error CONTENT: column Id: expected a row 1");

        AssertFaults();
    }

    [Fact]
    public void A_broken_recipe_of_art_names_its_file_and_a_comment_among_sounds_is_none()
    {
        File.AppendAllText(content["art/sounds.tsv"], "\n# a comment\n");
        File.WriteAllText(content["art/particles/hero.xml"], "<Effects>\n<Effect name=");
        expected.Add("hero.xml(2): error CONTENT: ");

        AssertFaults();
        // AssertFaults lets further faults pass, so this is what proves that the comment in
        // sounds.tsv caused none.
        Assert.All(build.Faults, fault => Assert.Contains("hero.xml", fault));
    }

    [Fact]
    public void Art_that_is_gone_is_missed_although_no_table_has_changed()
    {
        // A first run without faults shows that the copy is sound and gives the build a finished
        // result, which the second run must not simply reuse.
        TableBuild.Run(build, content["code"]);
        Assert.Empty(build.Faults);

        // Still well-formed, but without any effect, so the names that tables take from it are
        // gone while the tables stay the same.
        File.WriteAllText(content["art/particles/hero.xml"], "<Effects />");
        TableBuild.Run(build, content["code"]);

        Assert.Contains(build.Faults, fault => fault.Contains("a name of content/art: "));
    }

    public void Dispose()
    {
        // The build goes first, as it works inside the folder that content owns.
        build.Dispose();
        content.Dispose();
    }

    /// <summary>
    /// Replaces one cell and notes the fault expected there. The table, id and column must exist,
    /// or an index of -1 throws. Each call reads the file anew, so earlier damage to the same table
    /// stays.
    /// </summary>
    void Spoil(string table, int id, string column, string text, string expectation)
    {
        var file = content[$"tables/{table}.tsv"];
        var lines = File.ReadAllLines(file).Select(line => line.Split('\t')).ToList();
        var index = lines.FindIndex(cells => cells[0] == $"{id}");
        lines[index][Array.IndexOf(lines[0], column)] = text;
        File.WriteAllLines(file, lines.Select(cells => string.Join('\t', cells)));
        // The index counts from 0 and the message from 1.
        expected.Add($"{table}.tsv({index + 1}): error CONTENT: row {id}, column {column}: expected {expectation}");
    }

    void AssertFaults()
    {
        // No tables come back when there are faults, so a build that only reported them and went
        // on would fail here.
        Assert.Null(TableBuild.ReadChecked(build));
        Assert.All(expected, fault => Assert.Contains(fault, string.Join('\n', build.Faults)));
    }
}
