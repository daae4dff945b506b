namespace Tavoro.Framework;

/// <summary>One row of a configuration table, read from either form of the table's file.</summary>
public interface IDataRow
{
    int Id { get; }

    /// <summary>Fills the row from one line of the text form; a malformed line throws.</summary>
    void ParseDataRow(string dataRowString);

    /// <summary>Fills the row from one record of the binary form; a malformed record throws.</summary>
    void ParseDataRow(byte[] dataRowBytes, int startIndex, int length);
}

/// <summary>The base of all row classes: a row lists its columns once, for both forms, and never changes afterwards.</summary>
public abstract class DataRowBase : IDataRow
{
    public int Id { get; private set; }

    public void ParseDataRow(string dataRowString) => Parse(new TextRowReader(dataRowString));

    public void ParseDataRow(byte[] dataRowBytes, int startIndex, int length) =>
        Parse(new BinaryRowReader(dataRowBytes, startIndex, length));

    /// <summary>Reads the columns that follow the id, in file order.</summary>
    protected abstract void ReadColumns(RowReader row);

    /// <summary>Gathers the numbered columns once all are read.</summary>
    protected virtual void GeneratePropertyArray()
    {
    }

    internal void Parse(RowReader row)
    {
        try
        {
            Id = row.Int(nameof(Id));
            ReadColumns(row);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            var place = row.Column == nameof(Id) ? "column Id" : $"row {Id}, column {row.Column}";
            throw new FormatException($"{place}: {fault.Message}", fault);
        }
        GeneratePropertyArray();
    }
}
