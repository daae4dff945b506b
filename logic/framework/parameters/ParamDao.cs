using System.Collections.Concurrent;

namespace Tavoro.Hotfix;

/// <summary>
/// The game's tuning values by name and type, each parsed once from its row of the table ParamInfo.
/// The server makes one over its own tables; all that reads only tables is safe on any thread.
/// </summary>
public sealed partial class ParamDao : ServiceInstance<ParamDao>
{
    readonly ConcurrentDictionary<int, object> parsed = [];
    readonly ITableSource tables;

    public ParamDao() : this(HotfixGameEntry.DataTable)
    {
    }

    public ParamDao(ITableSource tables) => this.tables = tables;

    public IDataTable<GMParamInfo> Info => tables.Table<GMParamInfo>();

    /// <summary>The cell of a row; throws for an id that the table lacks.</summary>
    public string GetStringValue(int id) => tables.Row<GMParamInfo>(id).Value;

    public int GetIntValue(int id) => Read(id, int.Parse);

    public float GetFloatValue(int id) => Read(id, float.Parse);

    /// <summary>The pieces of a cell such as 1|2|3; an empty cell has none.</summary>
    public T[] GetArrayValue<T>(int id) where T : IParsable<T> => Read(id, cell => Tavoro.StringUtils.GetArray<T>(cell, '|') ?? []);

    /// <summary>The pair of a cell such as 1|0.5; an error line and the default pair for a cell of another shape.</summary>
    public KeyValuePair<T1, T2> GetKeyValue<T1, T2>(int id) where T1 : IParsable<T1> where T2 : IParsable<T2> => Read(id, cell =>
    {
        KeyValuePair<T1, T2> pair = default;
        Tavoro.StringUtils.TryGetKeyVal(cell, ref pair);
        return pair;
    });

    /// <summary>The pairs of a cell in which an ampersand joins them.</summary>
    public KeyValuePair<T1, T2>[] GetKeyValArrayValue<T1, T2>(int id) where T1 : IParsable<T1> where T2 : IParsable<T2> =>
        Read(id, Tavoro.StringUtils.GetKeyValArray<T1, T2>);

    int Int(int id) => Cached(id, static (row, self) => self.GetIntValue(row));

    float Float(int id) => Cached(id, static (row, self) => self.GetFloatValue(row));

    int[] Ints(int id) => Cached(id, static (row, self) => self.GetArrayValue<int>(row));

    float[] Floats(int id) => Cached(id, static (row, self) => self.GetArrayValue<float>(row));

    string[] Texts(int id) => Cached(id, static (row, self) => self.GetArrayValue<string>(row));

    T Cached<T>(int id, Func<int, ParamDao, T> read) where T : notnull =>
        (T)(parsed.TryGetValue(id, out var value) ? value : parsed.GetOrAdd(id, read(id, this)));

    T Read<T>(int id, Func<string, T> parse)
    {
        var cell = GetStringValue(id);
        try
        {
            return parse(cell);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw new FormatException($"Row {id} of the table ParamInfo holds '{cell}', which is no {typeof(T).Name}.", error);
        }
    }
}
