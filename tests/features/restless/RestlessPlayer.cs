namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Works whatever the screen offers, while links break, days turn and sessions end, and notes every fault that shows.</summary>
sealed class RestlessPlayer(Game game, int seed)
{
    const int MovesOfAnOuting = 60, MostTapsHome = 600, MovesInReport = 8, MostRiches = 3000;

    /// <summary>Below this level features open one after another, and so the player hurries on.</summary>
    const int EarlyLevels = 100;

    /// <summary>The longest that a film or a fight may leave the player with nothing to tap.</summary>
    const double LongestShow = 90;

    static readonly string[] Words = ["", "7", "-1", "99999999999", "青石小队", "<color=red>{0}</u>", "   ", new('长', 300)];

    readonly Random whim = new(seed);
    readonly Curiosity curiosity = new(new(seed));
    readonly HashSet<string> waysOut = [];
    readonly List<string> moves = [];
    readonly Dictionary<string, string> faults = [];
    List<Reach>? inReach;

    /// <summary>Each different fault, with the moves that led to it.</summary>
    public IEnumerable<string> Faults => faults.Select(fault => $"{fault.Key}\n    after {fault.Value}");

    /// <summary>The layouts of the forms that were open at some time.</summary>
    public HashSet<string> FormsSeen { get; } = [];

    public string Tally => $"{moves.Count} moves, {curiosity.Worked} different controls";

    static long Role => UserDao.Instance.UserData.mRoleId;

    static bool CanRelive => UserDao.Instance.UserData.mRoleLevel >= ParamDao.Instance.HeroReliveLevel;

    static bool IsInSession => UiManager.Instance.HasForm(UIFormId.HomeForm);

    static int OpenForms => GameEntry.UI.GetAllLoadedUIForms().Count(form => !form.UIFormAssetName.Contains(nameof(UIFormId.MsgDialog)));

    // Without the question whether to quit: its answer would end the run.
    List<Reach> InReach => inReach ??= [.. Reach.All().Where(reach => reach.Control.Node.GetInParents<ConfirmForm>() is null)];

    bool IsHome => InReach.Exists(reach => reach.Name.Contains("/BottomNodes/")) && !GuideHooks.Instance.Guiding;

    /// <summary>Makes a number of moves, and then taps its way back to the home screen.</summary>
    public void GoOnOuting()
    {
        for (var move = 0; move < MovesOfAnOuting; move++) MakeAnyMove();
        GoHome();
        if (BattleDao.Instance.mBattleData.mMaxMapLevel < EarlyLevels || whim.Next(4) == 0) Do(Fight);
        if (whim.Next(12) == 0) Do(Relive);
    }

    /// <summary>Tries the controls in turn, first those that have closed something before, until the home screen is free.</summary>
    public void GoHome()
    {
        Dictionary<string, int> tries = [];
        for (var taps = 0; !IsHome; taps++)
        {
            if (taps == MostTapsHome) GiveUp("There is no way out");
            AwaitSomethingToTap();
            var next = InReach.MinBy(reach => (Reluctance(reach), whim.Next()))!;
            tries[next.Name] = tries.GetValueOrDefault(next.Name) + 1;
            Work(next);
            if (tries[next.Name] > 2) Do(Idle);
        }

        double Reluctance(Reach reach) => (tries.GetValueOrDefault(reach.Name) + 1) * (LooksLikeWayOut(reach) ? 0.1 : 1);
    }

    /// <summary>Keeps a fault with the latest moves, unless it is known.</summary>
    public void Note(string fault) => faults.TryAdd(fault, string.Join("\n          ", moves.TakeLast(MovesInReport)));

    bool LooksLikeWayOut(Reach reach) => waysOut.Contains(reach.Name) || reach.Name.Contains("Close") || reach.Name.Contains("Exit");

    void MakeAnyMove()
    {
        AwaitSomethingToTap();
        switch (IsInSession ? whim.Next(600) : int.MaxValue)
        {
            case < 2: Do(LogInAnew); break;
            case < 4: Do(SleepPastMidnight); break;
            case < 8: Do(CutLink); break;
            case < 16: Do(LoseAnswers); break;
            case < 19: Do(Escape); break;
            case < 25: Do(Idle); break;
            case < 35: Do(TapAnywhere); break;
            case < 80: Do(TapTwice); break;
            case < 81: Do(ComeIntoRiches); break;
            case < 82: Do(RestartServer); break;
            case < 83: Do(QuitAndReturn); break;
            case < 85: Do(ReliveInMidRequest); break;
            default: Work(curiosity.Choose(InReach)); break;
        }
    }

    void AwaitSomethingToTap()
    {
        for (var end = Time.Real + LongestShow; InReach.Count == 0; inReach = null)
        {
            if (Time.Real > end) GiveUp("Nothing can be tapped");
            game.Wait(0.25);
        }
    }

    void Work(Reach reach)
    {
        var (before, formsBefore) = (InReach, OpenForms);
        Do(() => Touch(reach), reach.Name);
        AwaitSomethingToTap();
        curiosity.Learn(reach, before, InReach);
        if (OpenForms < formsBefore) waysOut.Add(reach.Name);
    }

    void Do(Action move, string? name = null)
    {
        moves.Add(name ?? move.Method.Name);
        move();
        game.Step(whim.Next(3, 8));
        inReach = null;

        FormsSeen.UnionWith(GameEntry.UI.GetAllLoadedUIForms().Select(form => form.UIFormAssetName));
        foreach (var defect in game.Log.TakeDefects()) Note(defect.ToString());
        foreach (var dead in InReach.Where(reach => reach.IsDead)) faults.TryAdd($"Nobody hears {dead.Name}", moves[^1]);
    }

    void Touch(Reach reach)
    {
        if (reach.Control is ScrollView or Slider)
        {
            game.Device.Drag(reach.Point, AnyPoint(), steps: 2);
            return;
        }

        var anywhere = AnyPoint();
        game.Device.Tap(reach.Control is PointerArea && Input.NodeAt(anywhere) == reach.Control.Node ? anywhere : reach.Point);
        if (reach.Control is not InputField) return;

        game.Device.Type(Words[whim.Next(Words.Length)]);
        game.Device.Press(Key.Enter);
    }

    Vector2 AnyPoint() => Canvas.Size * new Vector2(whim.NextSingle(), whim.NextSingle());

    void TapAnywhere() => game.Device.Tap(AnyPoint());

    // The second tap comes before the answer to the first.
    void TapTwice()
    {
        var first = curiosity.Choose(InReach);
        var second = whim.Next(3) switch { 0 => first, 1 => InReach.Find(LooksLikeWayOut) ?? first, _ => curiosity.Choose(InReach) };
        moves[^1] += $" {first.Name} {second.Name}";
        Input.Push(InputEvent.Down(first.Point));
        Input.Push(InputEvent.Up(first.Point));
        game.Device.Tap(second.Point);
    }

    void Idle() => game.Wait(whim.Next(1, 6));

    // Over the bare battle it asks whether to quit, and then withdraws the question.
    void Escape()
    {
        Input.Focus = null;
        game.Device.Press(Key.Escape);
        if (Stage.Root.GetInChildren<ConfirmForm>() != null) game.Device.Press(Key.Escape);
    }

    // The clock stands still for a request, and so the break is noticed in the same step every time.
    void CutLink()
    {
        game.Server.CutLink(Role);
        SocketManager.Instance.SendMsg(new(Constant.SocketKey.Command_HeartBeat));
    }

    void LoseAnswers()
    {
        var reach = curiosity.Choose(InReach);
        moves[^1] += $" {reach.Name}";
        game.Device.Tap(reach.Point);
        Game.LoseAnswers();
    }

    void RestartServer()
    {
        game.Server.Restart();
        SocketManager.Instance.SendMsg(new(Constant.SocketKey.Command_HeartBeat));
    }

    void QuitAndReturn()
    {
        var heldBack = (UiManager.Instance.HoldsAutoFormsBack, GuideHooks.Instance.IsHeldBack);
        game.QuitAndReturn();
        (UiManager.Instance.HoldsAutoFormsBack, GuideHooks.Instance.IsHeldBack) = heldBack;
    }

    // The answer to a relive may come late, when the player has gone on to other things.
    void ReliveInMidRequest()
    {
        var reach = curiosity.Choose(InReach);
        moves[^1] += $" {reach.Name}";
        if (CanRelive) BattleDao.Instance.HeroRelive();
        game.Device.Tap(reach.Point);
    }

    // Opens what lies behind a price.
    void ComeIntoRiches() => game.Server.For(Role, player =>
    {
        var articles = player.Tables.All<GMArticleInfo>().Where(row => Server.Inventory.Keeps(player, row.Id) && whim.Next(2) == 0);
        foreach (var article in articles) Server.Inventory.Give(player, article.Id, whim.Next(MostRiches));
    });

    void SleepPastMidnight()
    {
        var now = new DateTimeOffset(game.Device.UtcNow).ToOffset(Server.World.Zone);
        var isMinimised = whim.Next(2) == 0;
        Stage.SetPaused(isMinimised);
        var days = whim.Next(4) == 0 ? whim.Next(2, 9) : 1;
        game.Device.Sleep(TimeSpan.FromDays(days) - now.TimeOfDay + TimeSpan.FromSeconds(whim.Next(-2, 2)));
        Stage.SetPaused(false);
    }

    void LogInAnew()
    {
        PlayerService.Instance.OnBackToLogin();
        game.Settle();
        game.Device.Sleep(TimeSpan.FromHours(whim.Next(3) * whim.Next(8)));
        game.LogIn();
    }

    // Gets on by a few levels, so that features open and their guides begin.
    void Fight()
    {
        for (var kills = 0; kills < 30; kills++)
        {
            BattleDao.Instance.BattleEnemyHp = BigNum.one;
            game.Device.Tap(Battlefield.BareGround);
            game.Wait(0.2);
        }
    }

    void Relive()
    {
        if (IsHome && CanRelive) BattleDao.Instance.HeroRelive();
    }

    void GiveUp(string why)
    {
        Note($"{why}: {string.Join(", ", GameEntry.UI.GetAllLoadedUIForms().Select(form => form.Logic.Node.Name))}");
        Assert.Fail(string.Join('\n', Faults));
    }
}
