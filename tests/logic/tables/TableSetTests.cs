/*
 * Checks the content tables and the row classes that read them. The first test loads each table in
 * its binary and its text form and compares all cells, so the two can't drift apart. The others
 * give rows a line of tab-separated cells, or ask the shared set for a row, to pin down column
 * places, numbered columns and error messages.
 */
using System.Collections;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public class TableSetTests
{
    [Fact]
    public void Both_forms_of_every_table_give_the_same_rows()
    {
        var sources = Path.GetFullPath("../../content/tables", ResourceFiles.Root);
        // A source table that the shared set doesn't load, or the reverse, shows up as a
        // difference in number.
        Assert.Equal(Directory.GetFiles(sources, "*.tsv").Length, TableSet.Shared.Count);
        foreach (var name in DataTableNameList.DataTableNames)
        {
            var registry = new DataTableComponent();
            var binary = registry.CreateDataTable(DataTableExtension.RowClassOf(name)!);
            // Both tables have the same row class, so the second needs a name of its own in the
            // registry.
            var text = registry.CreateDataTable(binary.Type, "text");

            binary.ParseData(File.ReadAllBytes(ResourceFiles.PathOf(AssetUtility.GetDataTableAsset(name))));
            text.ParseData(File.ReadAllText(ResourceFiles.PathOf(AssetUtility.GetDataTableAsset(name, AssetLoadType.Text))));

            Assert.Equal(Cells(binary), Cells(text));
        }

        // Reads all public properties by reflection, column by column, so a new column is compared
        // without a change here.
        static IEnumerable<object?> Cells(DataTableBase table) =>
            table.Type.GetProperties().SelectMany(column => ((IEnumerable)table).Cast<object>().Select(column.GetValue));
    }

    [Fact]
    public void Three_tables_keep_their_own_places_for_the_cells_of_the_text_form()
    {
        var (mall, sound) = (new GMMallInfo(), new GMUISoundInfo());

        // The line begins with a tab, so its first cell is empty and the id is the second. The
        // comment cell is passed over: Name must be "name".
        mall.ParseDataRow("\t1\t40201\tcomment\tname\tbanner\t1\ttext");
        sound.ParseDataRow("\t1\tclick\tasset\t0\t0.5");

        Assert.Equal((40201, "name"), (mall.Type, mall.Name));
        Assert.Equal(("click", 0.5f), (sound.Sound, sound.Volume));
    }

    [Fact]
    public void Numbered_columns_are_reached_by_number_and_by_position()
    {
        var row = new GMEquipSkillInfo();
        // The bar separates the values within one cell, so 1.5|2 is read as a list of two.
        row.ParseDataRow("\t1\t\ticon\t1\t0.5\t1.5|2\t3");

        Assert.Equal(3, row.QualityProValCount);
        // The number in the column's name and its position differ: number 3 reaches 1.5|2, while
        // position 0 holds 0.5. There is no column with number 1, and position 3 is one past the
        // last of three.
        Assert.Equal([1.5f, 2], row.GetQualityProVal(3));
        Assert.Equal([0.5f], row.GetQualityProValAt(0));
        Assert.Equal("GetQualityProVal with invalid id '1'.", FaultOf(() => row.GetQualityProVal(1)));
        Assert.Equal("GetQualityProValAt with invalid index '3'.", FaultOf(() => row.GetQualityProValAt(3)));
    }

    [Fact]
    public void A_row_that_must_exist_names_table_and_id_when_it_does_not()
    {
        // Find gives null for a missing row, so the caller must check; Row throws and names the
        // table and the id.
        Assert.Null(TableSet.Shared.Find<GMArticleInfo>(-5));
        Assert.Equal("No row '-5' in data table 'Tavoro.Hotfix.GMArticleInfo'.", FaultOf(() => TableSet.Shared.Row<GMArticleInfo>(-5)));
    }

    /// <summary>
    /// Assert.Throws wants exactly this exception type; a derived one would fail the test.
    /// </summary>
    static string FaultOf(Func<object> action) => Assert.Throws<FrameworkException>(action).Message;
}
