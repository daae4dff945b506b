namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// A free player who follows the tasks and plays a good hour every evening: taps the field, and between the taps keeps the
/// <see cref="Habit"/> of each feature.
/// </summary>
sealed class SensiblePlayer
{
    public const int TapsPerSecond = 4;

    const double MinutesOfBattleFirst = 2.5;

    const int StepsPerTap = Time.StepsPerSecond / TapsPerSecond;

    readonly Game game;
    readonly List<Habit> habits;
    readonly Dictionary<int, double> arrivals = [];
    double eveningStart = Time.Real, minutesAside;
    int taskOfLastEvening, eveningsOnTask;

    /// <param name="own">Habits of this player alone, each in place of the one that it derives from.</param>
    public SensiblePlayer(Game game, params Habit[] own)
    {
        this.game = game;
        var usual = typeof(Habit).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Habit)) && !own.Any(type.IsInstanceOfType));
        habits = [.. usual.Select(type => (Habit)Activator.CreateInstance(type)!).Concat(own).OrderBy(habit => habit.GetType().Name)];
        habits.ForEach(habit => habit.Game = game);
    }

    public int MinutesADay { get; init; } = 70;

    public int Day { get; private set; } = 1;

    public Ledger Ledger { get; } = new();

    /// <summary>For how many whole days a main task may stand.</summary>
    public int PatientDays { get; init; } = 1;

    /// <summary>The main tasks that stood for longer, with the day on which they did.</summary>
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
        minutesAside = 0;
        habits.ForEach(habit => habit.Wake());
        while (MinutesTonight < MinutesADay)
        {
            var (task, began) = (MainTask, MinutesTonight);
            TapForASecond();
            KeepHabits();
            TaskMinutes[task] = TaskMinutes.GetValueOrDefault(task) + MinutesTonight - began;
        }

        eveningsOnTask = MainTask == taskOfLastEvening ? eveningsOnTask + 1 : 0;
        if (eveningsOnTask >= PatientDays) Blocks.Add((Day, MainTask));
        taskOfLastEvening = MainTask;
    }

    /// <summary>Logs out, and in again at the same hour of the next day.</summary>
    public void Sleep()
    {
        PlayerService.Instance.OnBackToLogin();
        game.Form(UIFormId.LoginForm);
        game.Settle();
        game.Device.Sleep(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(MinutesTonight));
        Day++;
        eveningStart = Time.Real;
        game.LogIn();
        game.Received.Clear();
    }

    /// <summary>
    /// Looks at what the battle needs. An evening begins with that alone, and then leaves half of the time for other features: for one
    /// at a time, what the main task asks for and then what has waited longest, so that short evenings pass none over.
    /// </summary>
    void KeepHabits()
    {
        foreach (var habit in habits.Where(habit => habit.IsFrequent)) Look(habit);
        if (minutesAside > (MinutesTonight - MinutesOfBattleFirst) / 2) return;

        var began = MinutesTonight;
        _ = habits.Where(habit => !habit.IsFrequent).OrderBy(habit => !habit.IsAsked).ThenBy(habit => habit.LastLook).Any(Look);
        minutesAside += MinutesTonight - began;
    }

    bool Look(Habit habit)
    {
        var hasActed = habit.Look();
        if (hasActed) TakeNote(habit.GetType().Name.Replace("Habit", ""));
        return hasActed;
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
