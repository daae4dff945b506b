namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// A free player who follows the tasks and plays a good hour every evening: taps the field, and between the taps keeps the
/// <see cref="Habit"/> of each feature.
/// </summary>
sealed class SensiblePlayer
{
    public const int MinutesADay = 70, TapsPerSecond = 4;

    const int StepsPerTap = Time.StepsPerSecond / TapsPerSecond;

    readonly Game game;
    readonly List<Habit> habits;
    readonly Dictionary<int, double> arrivals = [];
    double eveningStart = Time.Real;
    int taskOfLastEvening;

    public SensiblePlayer(Game game)
    {
        this.game = game;
        var kinds = typeof(Habit).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Habit))).OrderBy(type => type.Name);
        habits = [.. kinds.Select(kind => (Habit)Activator.CreateInstance(kind)!)];
        habits.ForEach(habit => habit.Game = game);
    }

    public int Day { get; private set; } = 1;

    public Ledger Ledger { get; } = new();

    /// <summary>The main tasks that outlasted a whole day, with the day on which they did.</summary>
    public List<(int Day, int TaskId)> Blocks { get; } = [];

    /// <summary>The minutes of play for which each main task has stood.</summary>
    public Dictionary<int, double> TaskMinutes { get; } = [];

    /// <summary>How often the server has refused a command, and with which error.</summary>
    public Dictionary<(string Command, int Error), int> Refusals { get; } = [];

    public static int MainTask => TaskDao.Instance.Record.mTaskItemData!.mId;

    double MinutesTonight => (Time.Real - eveningStart) / TimeSpan.SecondsPerMinute;

    /// <summary>The minutes of play after which a stage was first reached or passed.</summary>
    public double? MinutesTo(int stage) => arrivals.Where(arrival => arrival.Key >= stage).Min(arrival => (double?)arrival.Value);

    public void PlayEvening()
    {
        Ledger.TakeStock("login");
        habits.ForEach(habit => habit.Wake());
        while (MinutesTonight < MinutesADay)
        {
            var (task, began) = (MainTask, MinutesTonight);
            TapForASecond();
            foreach (var habit in habits)
            {
                if (habit.Look()) TakeNote(habit.GetType().Name.Replace("Habit", ""));
            }
            TaskMinutes[task] = TaskMinutes.GetValueOrDefault(task) + MinutesTonight - began;
        }

        if (MainTask == taskOfLastEvening) Blocks.Add((Day, MainTask));
        taskOfLastEvening = MainTask;
    }

    /// <summary>Logs out, and in again at the same hour of the next day.</summary>
    public void Sleep()
    {
        PlayerService.Instance.OnBackToLogin();
        game.Form(UIFormId.LoginForm);
        game.Settle();
        game.Device.Sleep(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(MinutesTonight));
        (Day, eveningStart) = (Day + 1, Time.Real);
        game.LogIn();
        game.Received.Clear();
    }

    void TapForASecond()
    {
        var enemy = game.Form(UIFormId.HomeForm)["ContentNode/BattleNode/EnemyImage"].Node;
        for (var tap = 0; tap < TapsPerSecond; tap++)
        {
            game.Device.Tap(enemy);
            game.Step(StepsPerTap - 1);
        }

        arrivals.TryAdd(BattleDao.Instance.mBattleData.mMaxMapLevel, (Day - 1) * MinutesADay + MinutesTonight);
        TakeNote("Battle");
    }

    void TakeNote(string cause)
    {
        foreach (var reply in game.Received)
        {
            Ledger.Read(reply, cause);
            if (reply.Error != 0) Refusals[(reply.Command, reply.Error)] = Refusals.GetValueOrDefault((reply.Command, reply.Error)) + 1;
        }

        // Weeks of traffic would fill the memory.
        game.Received.Clear();
        game.Sent.Clear();
        game.Log.ForgetLines();
    }
}
