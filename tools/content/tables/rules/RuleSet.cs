using System.Reflection;

namespace Tavoro.Content;

/// <summary>Marks a rule: with tables, a method that takes each of their rows; without, a method that runs once.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class RuleAttribute(params string[] tables) : Attribute
{
    public string[] Tables => tables;
}

/// <summary>The rules of one area of the game that its code relies on and that no head line can express.</summary>
abstract class RuleSet
{
    protected SourceTables Tables { get; private set; } = null!;

    protected SourceTable Articles => Tables["ArticleInfo"];

    /// <summary>How many lives a mercenary has: the first, and one for each rebirth.</summary>
    protected int MercenaryTiers => Tables["MercenaryInfo"].Cells("BasicAttacks").Max(cell => cell.Pieces.Length);

    /// <summary>Runs every rule of every set there is.</summary>
    public static void RunAll(SourceTables tables)
    {
        foreach (var type in typeof(RuleSet).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(RuleSet))))
        {
            var set = (RuleSet)Activator.CreateInstance(type)!;
            set.Tables = tables;
            foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.IsDefined(typeof(RuleAttribute))) CheckStoppedException.Contain(set.Run, method);
            }
        }
    }

    protected SourceRow Row(string table, int id) => Tables[table].Row(id);

    protected Cell Param(int id) => Row("ParamInfo", id)["Value"];

    /// <summary>The stage that opens a system; 0 for one that does not wait for a stage.</summary>
    protected int OpeningStage(int system) =>
        Tables["SystemInfo"].Has(system) && Row("SystemInfo", system) is var row && row["UnlockType"].Int == 1 ? row["UnlockVal"].Int : 0;

    /// <summary>The cells of one column in the rows of a list such as "1-8 17 18".</summary>
    protected IEnumerable<Cell> Cells(string table, string column, string ids) => Ids(ids).Select(id => Row(table, id)[column]);

    /// <summary>These rows hold this number in this column.</summary>
    protected void ExpectInts(string table, string column, string ids, int value, string reason)
    {
        foreach (var cell in Cells(table, column, ids)) cell.ExpectInt(value, reason);
    }

    /// <summary>Two tables have rows of the same ids, in the same order.</summary>
    protected void ExpectSameIds(string table, string model) =>
        Tables[table].Expect(Tables[table].Ids.SequenceEqual(Tables[model].Ids), "Id", $"the ids of {model}, in its order");

    /// <summary>Every row is named by one of these cells.</summary>
    protected void ExpectAllNamed(string table, IEnumerable<Cell> cells, string by)
    {
        var named = cells.SelectMany(cell => cell.Ints).ToHashSet();
        foreach (var id in Tables[table].Cells("Id")) id.Expect(named.Contains(id.Int), $"a row that {by} names");
    }

    /// <summary>The numbers of a list such as "1-8 17 18".</summary>
    protected static IEnumerable<int> Ids(string list) =>
        list.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries)
            .Select(run => Array.ConvertAll(run.Split('-'), int.Parse))
            .SelectMany(ends => Enumerable.Range(ends[0], ends[^1] - ends[0] + 1));

    /// <summary>Whether the numbers, in any order, are <paramref name="first"/> and those after it, without gap or repeat.</summary>
    protected static bool Counts(IEnumerable<int> numbers, int first) => numbers.Order().Index().All(at => at.Item == first + at.Index);

    void Run(MethodInfo rule)
    {
        var tables = rule.GetCustomAttribute<RuleAttribute>()!.Tables;
        if (tables.Length == 0)
        {
            rule.CreateDelegate<Action>(this)();
            return;
        }

        var check = rule.CreateDelegate<Action<SourceRow>>(this);
        foreach (var row in tables.SelectMany(table => Tables[table].Rows)) CheckStoppedException.Contain(check, row);
    }
}
