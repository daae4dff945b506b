namespace Tavoro.Benchmarks;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Tests;

/// <summary>What forms and lists cost, each time with the step and the draw list that follow.</summary>
static class FormBenchmarks
{
    const string Yardstick = "ten million additions";

    static readonly DrawList picture = new();

    /// <summary>A row of the list of guilds, with its text, enters the view in every step.</summary>
    [Benchmark]
    public static void LongList()
    {
        const int Rows = 5000, Steps = 40;
        using var logic = new StagedLogic();
        var form = Layouts.Instantiate("Union/UnionForm", Stage.Root);
        var list = ScrollList.On(form.GetInChildren<ListLayout>()!.Node);
        var (titles, texts) = (Enumerable.Range(0, Rows).Select(row => $"第{row}公会").ToArray(), new Dictionary<Node, Text>());
        list.onItemRender += (row, cell) =>
            (texts.GetValueOrDefault(cell) ?? (texts[cell] = cell.GetInChildren<Text>()!)).Value = titles[row];
        list.ChildCount = Rows;

        var first = 0;
        Measure.Compare($"{Steps} steps through {Rows} rows", Scroll, Yardstick, Measure.Additions);

        void Scroll()
        {
            for (var step = 0; step < Steps; step++)
            {
                list.SetPosition(first++ % Rows);
                Show();
            }
        }
    }

    /// <summary>
    /// Every form that has a class, with full lists and over the running battle. Among 160 single timings one always catches a
    /// collection or another process, so a form is opened again a few times, and both its median and the worst of all are printed.
    /// </summary>
    [Benchmark]
    public static void Opening()
    {
        const int Repeats = 3, Listed = 3;
        using var game = Game.As(PreparedPlayer.Month);

        // Some samples give the player a mercenary.
        game.MayDiffer(TaskEvent.MercenaryRebirths, TaskEvent.MercenaryGearLevels);
        var overHome = BuiltForms.All.Except([UIFormId.LoginForm, UIFormId.HomeForm, UIFormId.ReconnectForm]);
        var times = overHome
            .Select(id => (Id: id, First: Open(id), Again: Enumerable.Range(0, Repeats).Select(_ => Open(id)).Order().ToList()))
            .ToList();
        Print($"{times.Count} forms, the first time", times.Select(time => (time.Id, time.First)));
        Print("again, the median (budget 25 ms)", times.Select(time => (time.Id, time.Again[Repeats / 2])));
        Print("again, the worst", times.Select(time => (time.Id, time.Again[^1])));
        Print("after its closed instance has expired", times.Select(time => (time.Id, OpenAnew(time.Id))).ToList());
        var slowest = times.MaxBy(time => time.Again[Repeats / 2]).Id;
        Measure.Compare($"{slowest} opened and closed", () => Open(slowest), Yardstick, Measure.Additions);

        static void Print(string what, IEnumerable<(UIFormId Id, double Time)> forms)
        {
            var longest = forms.OrderByDescending(form => form.Time).Take(Listed);
            Console.WriteLine($"  {what}: {string.Join(", ", longest.Select(form => $"{form.Time:0.#} ms {form.Id}"))}");
        }

        double OpenAnew(UIFormId id)
        {
            GameEntry.ObjectPool.GetAllObjectPools().Single(pool => pool.Name == "UI Instance Pool").ReleaseAllUnused();
            return Open(id);
        }

        double Open(UIFormId id)
        {
            var time = 0.0;
            BuiltForms.Visit(game, () => time = Measure.Milliseconds(() =>
            {
                BuiltForms.Open(game, id);
                Show();
            }));
            return time;
        }
    }

    static void Show()
    {
        Stage.Step();
        picture.Build(Stage.Root, 1);
    }
}
