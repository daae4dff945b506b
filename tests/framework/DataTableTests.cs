/*
 * Checks how a data table reads its rows from bytes and from tab-separated text, how it keeps,
 * finds and removes them, and how the registry holds tables by row class and name. The private
 * Sample row defines the columns that the inputs must follow: id, a skipped comment in the text
 * form, name and a list of numbers. Broken input must fail with a message that tells the place.
 */
namespace Tavoro.Tests;

public class DataTableTests
{
    sealed class Sample : DataRowBase
    {
        public string Name { get; private set; } = "";

        public int[] Levels { get; private set; } = [];

        /// <summary>
        /// The calls must follow the order of the columns, as the comment is skipped by position.
        /// The id is not read here.
        /// </summary>
        protected override void ReadColumns(RowReader row)
        {
            row.SkipComment();
            Name = row.Text(nameof(Name));
            Levels = row.Ints(nameof(Levels));
        }
    }

    readonly DataTable<Sample> table = new();

    /// <summary>
    /// The first byte counts the bytes that follow in its record. The ids lie on both sides of the
    /// point where one byte no longer suffices (127 and 128), and -1 takes five.
    /// </summary>
    [Theory]
    [InlineData("04 7F 00 01 31", 127)]
    [InlineData("05 80 01 00 01 31", 128)]
    [InlineData("08 FF FF FF FF 0F 00 01 31", -1)]
    public void A_record_is_read_and_what_follows_its_columns_is_passed_over(string record, int id)
    {
        // The middle record is two bytes longer than its columns need. If they were not skipped,
        // the record with id 6 would be read from the wrong place.
        table.ParseData(Bytes(record + "06 05 00 01 32 EE EE" + "04 06 00 01 33"));

        Assert.Equal([id, 5, 6], table.Select(row => row.Id));
        Assert.Equal([3], table[6]!.Levels);
    }

    /// <summary>
    /// In the second case the name claims two bytes where its record has one left. It must fail
    /// there and not borrow from the record behind it.
    /// </summary>
    [Theory]
    [InlineData("06 80 80 80 80 80 01", "column Id: 7 bit encoded int is invalid.")]
    [InlineData("03 07 02 41 04 08 00 01 31", "row 7, column Name: The data ends early.")]
    [InlineData("06 07 FF FF FF FF 0F", "row 7, column Name: The data ends early.")]
    [InlineData("03 07 00 00", "row 7, column Levels:")]
    [InlineData("04 07 00 01 31 04 07 00 01 32", "Already exist '7'")]
    public void A_broken_file_names_its_table_and_the_place(string file, string fault)
    {
        var message = Assert.Throws<FrameworkException>(() => table.ParseData(Bytes(file))).Message;

        Assert.Contains(fault, message);
        Assert.Contains(table.FullName, message);
    }

    [Fact]
    public void The_text_form_skips_comments_and_keeps_the_order_of_the_file()
    {
        // One text mixes the three kinds of line ending, a blank line, quoted cells, both list
        // separators and a surplus cell at the end.
        table.ParseData("#\tId\r\n\t5\tnote\tfive\t1,2|3\r\n\r\n\t\"2\"\t\t\"two\"\t4\r\t9\t\t\t5\tmore\n");

        Assert.Equal([(5, "five"), (2, "two"), (9, "")], table.GetAllDataRows().Select(row => (row.Id, row.Name)));
        Assert.Equal([1, 2, 3], table[5]!.Levels);
        // Lowest and highest go by id, not by place: 5 stands first in the file, yet 2 is the
        // lowest.
        Assert.Equal((2, 9), (table.MinIdDataRow!.Id, table.MaxIdDataRow!.Id));
        Assert.Equal(5, table.GetDataRow(row => row.Name.Length > 0)!.Id);
        Assert.Null(table.GetDataRow(3));
    }

    [Fact]
    public void Sorting_leaves_the_order_of_the_file_and_a_removed_row_frees_its_id_and_its_place_at_either_end()
    {
        table.ParseData("\t5\t\tb\t1\n\t2\t\tc\t1\n\t9\t\ta\t1");
        Assert.Equal([9, 5], table.GetDataRows(row => row.Id > 2, (a, b) => string.CompareOrdinal(a.Name, b.Name)).Select(row => row.Id));
        Assert.Equal([5, 2, 9], table.Select(row => row.Id));

        // The rows are removed from left to right, so the second 9 finds nothing and gives false.
        // With both ends gone, 5 is lowest and highest at once.
        Assert.Equal([true, true, false], ((int[])[2, 9, 9]).Select(table.RemoveDataRow).ToArray());
        Assert.Equal((5, 5), (table.MinIdDataRow!.Id, table.MaxIdDataRow!.Id));

        table.RemoveAllDataRows();
        table.AddDataRow("\t5\t\tnew\t1");
        // A stale reference to the old row 5 would show here as the name "b".
        Assert.Equal(("new", "new"), (Assert.Single(table).Name, table.MaxIdDataRow.Name));
    }

    /// <summary>
    /// The list is missing, has an empty part between its bars, or holds a number too large for an
    /// int.
    /// </summary>
    [Theory]
    [InlineData("\t7\t\tname")]
    [InlineData("\t7\t\tname\t1||2")]
    [InlineData("\t7\t\tname\t99999999999")]
    public void A_bad_cell_of_the_text_form_names_itself(string line) =>
        Assert.Contains("row 7, column Levels", Assert.Throws<FrameworkException>(() => table.ParseData(line)).Message);

    [Fact]
    public void The_registry_holds_one_table_for_each_row_class_and_name()
    {
        var registry = new DataTableComponent();
        Assert.Null(registry.GetDataTable<Sample>());

        var night = registry.CreateDataTable(typeof(Sample), "Night");
        var plain = registry.CreateDataTable(typeof(Sample));

        Assert.Same(plain, registry.GetDataTable<Sample>());
        Assert.Same(night, registry.GetDataTable<Sample>("Night"));
        // A second table is refused for the same class and name together; "Night" shares the class
        // and was accepted.
        Assert.Throws<FrameworkException>(() => registry.CreateDataTable(typeof(Sample)));
        Assert.Throws<FrameworkException>(() => registry.CreateDataTable(typeof(string)));

        Assert.True(registry.DestroyDataTable<Sample>("Night"));
        Assert.Equal([plain], registry.GetAllDataTables());
    }

    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
