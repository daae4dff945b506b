namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;
using Tavoro.Server;
using Tavoro.Tests;

/// <summary>What forms and lists cost, each time with the step and the draw list that follow.</summary>
static class FormBenchmarks
{
    const string Yardstick = "ten million additions";

    static readonly DrawList picture = new();

    /// <summary>A row of the mail list, with its text, enters the view in every step.</summary>
    [Benchmark]
    public static void LongList() => OnStage(_ =>
    {
        const int Rows = 5000, Steps = 40;
        var form = Layouts.Instantiate("Mail/MailForm", Stage.Root);
        var list = ScrollList.On(form.GetInChildren<ListLayout>()!.Node);
        var (titles, texts) = (Enumerable.Range(0, Rows).Select(row => $"第{row}封信").ToArray(), new Dictionary<Node, Text>());
        list.onItemRender += (row, cell) => (texts.GetValueOrDefault(cell) ?? (texts[cell] = cell.GetInChildren<Text>()!)).Value = titles[row];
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
    });

    /// <summary>The real forms over the running battle. Those that can't open without being told something are left out.</summary>
    [Benchmark]
    public static void Opening() => OnStage(device =>
    {
        using var server = GameServer.Start(new(Path.Combine(device.ProfileFolder, "server")));
        using var host = GameHost.Start(new(device.ProfileFolder, server.Address));
        LogIn(device);

        var defects = 0;
        Log.ConsoleLevel = null;
        Log.Written += entry => defects += entry.IsDefect ? 1 : 0;
        var times = new List<(UIFormId Id, double First, double Second)>();
        foreach (var id in BuiltForms.InGame)
        {
            defects = 0;
            var (first, second) = (Open(id), Open(id));
            if (defects == 0) times.Add((id, first, second));
        }

        var slowest = times.MaxBy(time => time.Second);
        Console.WriteLine($"  {times.Count} forms; the first time: at most {times.Max(time => time.First):0.#} ms");
        Console.WriteLine($"  the second time: at most {slowest.Second:0.##} ms ({slowest.Id})");
        Measure.Compare($"{slowest.Id} again and again", () => Open(slowest.Id), Yardstick, Measure.Additions);

        double Open(UIFormId id)
        {
            var time = Measure.Milliseconds(() =>
            {
                UiManager.Instance.ShowForm(id);
                Show();
            });
            device.Step();
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
            UiManager.Instance.CloseFormIfOpen(id);
            device.Step();
            return time;
        }
    });

    static void LogIn(HeadlessDevice device)
    {
        var start = Await(device, "LoginForm").Find("ContentNode/EntryNode/BtnStart");
        device.Wait(2);
        device.Tap(start);
        Await(device, "HomeForm");
        device.Wait(2);
    }

    static Node Await(HeadlessDevice device, string form)
    {
        for (var end = Time.Real + 60; Time.Real < end; device.Step())
        {
            if (Stage.Root.SelfAndDescendants().FirstOrDefault(node => node.Name == form && node.ActiveInTree) is { } shown) return shown;
        }
        throw new TimeoutException($"{form} did not open");
    }

    static void Show()
    {
        Stage.Step();
        picture.Build(Stage.Root, 1);
    }

    static void OnStage(Action<HeadlessDevice> measure)
    {
        var profile = Directory.CreateTempSubdirectory("tavoro-");
        using (var device = new HeadlessDevice(profile.FullName)) measure(device);
        profile.Delete(recursive: true);
    }
}
