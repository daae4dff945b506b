namespace Tavoro.Framework;

/// <summary>A table seen without its row class: what a loader needs to fill it.</summary>
public abstract class DataTableBase(TypeNamePair key)
{
    /// <summary>The row class.</summary>
    public Type Type => key.Type;

    /// <summary>What tells two tables of one row class apart; mostly empty.</summary>
    public string Name => key.Name;

    public string FullName => key.ToString();

    public abstract int Count { get; }

    /// <summary>Adds the rows of a file in the binary form: records back to back, each behind its length.</summary>
    public void ParseData(byte[] dataBytes)
    {
        try
        {
            Reserve(CountRecords(dataBytes));
            var record = new BinaryRowReader(dataBytes, 0, 0);
            for (var file = new BinaryRowReader(dataBytes, 0, dataBytes.Length); !file.AtEnd;)
            {
                var (run, row) = (file.NextRun(), CreateRow());
                if (row is DataRowBase listed) listed.Parse(record.Over(run));
                else row.ParseDataRow(dataBytes, run.Start, run.Length);
                Add(row);
            }
        }
        catch (FormatException fault)
        {
            throw Unreadable("bytes", fault);
        }
    }

    /// <summary>Adds the rows of a file in the text form: one a line, without empty lines and those that begin with '#'.</summary>
    public void ParseData(string dataString)
    {
        try
        {
            foreach (var line in dataString.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
            {
                if (line[0] != '#') AddDataRow(line);
            }
        }
        catch (FormatException fault)
        {
            throw Unreadable("string", fault);
        }
    }

    /// <summary>Adds the row of one line of the text form; a malformed one throws a <see cref="FormatException"/>.</summary>
    public void AddDataRow(string dataRowString)
    {
        var row = CreateRow();
        row.ParseDataRow(dataRowString);
        Add(row);
    }

    /// <summary>Adds the row of one record of the binary form; a malformed one throws a <see cref="FormatException"/>.</summary>
    public void AddDataRow(byte[] dataRowBytes, int startIndex, int length)
    {
        var row = CreateRow();
        row.ParseDataRow(dataRowBytes, startIndex, length);
        Add(row);
    }

    /// <summary>Takes a row out, and says whether it was there. Not for a table that others share.</summary>
    public abstract bool RemoveDataRow(int id);

    /// <summary>Empties the table. Not for one that others share.</summary>
    public abstract void RemoveAllDataRows();

    private protected abstract void Reserve(int moreRows);

    private protected abstract IDataRow CreateRow();

    private protected abstract void Add(IDataRow row);

    // All records are found before the first is read, so a file that was cut short gives no row at all.
    static int CountRecords(byte[] bytes)
    {
        var count = 0;
        for (var file = new BinaryRowReader(bytes, 0, bytes.Length); !file.AtEnd; count++) file.NextRun();
        return count;
    }

    FrameworkException Unreadable(string form, FormatException fault) =>
        new($"Can not parse data row {form} for data table '{FullName}' with exception '{fault.Message}'.", fault);
}
