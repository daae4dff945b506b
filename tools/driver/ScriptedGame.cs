using System.Runtime.CompilerServices;
using Tavoro.Desktop;

namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>The game in the window, as whole errands see it.</summary>
sealed class ScriptedGame(DesktopGame game, Hands hands) : IPlayedGame
{
    const int SettlingSteps = 4;

    /// <summary>What nobody needs to watch is played at this speed.</summary>
    const int UnwatchedSpeed = 200;

    /// <summary>Starts the game and its logic, with pop-ups, intro and tutorial held back until the script allows them.</summary>
    public void Start(bool inRealTime = false)
    {
        game.Start();
        if (inRealTime) AwaitLogic();
        else Unwatched(AwaitLogic);

        // A start that stops at the host's dialog is the script's to take on; it may end in another build of the module than ours.
        if (GameEntry.ScriptHost.IsRunning) UiManager.Instance.HoldsAutoFormsBack = GuideHooks.Instance.IsHeldBack = true;
    }

    /// <summary>Plays something as fast as it can be played.</summary>
    public void Unwatched(Action play)
    {
        var speed = hands.Speed;
        hands.Speed = UnwatchedSpeed;
        play();
        hands.Speed = speed;
    }

    public void Settle() => hands.Pass(SettlingSteps + (int)(SlowLink.RoundTrip * Time.StepsPerSecond));

    public void Until(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var left = seconds * Time.StepsPerSecond; !condition(); left--)
        {
            if (left <= 0) throw new ScriptException($"waited {seconds} s in vain for {what}");
            hands.Pass(1);
        }
    }

    public void LogIn() => Unwatched(() =>
    {
        Until(() => HotfixGameEntry.Procedure.CurrentProcedure is ProcedureHotfixMain && IsOpen(UIFormId.LoginForm));

        // In developer mode the first press only signs in.
        if (GameEntry.GmConfig.IsDebugCheat) PressStart();
        PressStart();
        Until(() => IsOpen(UIFormId.XsdhForm) || (IsOpen(UIFormId.HomeForm) && !IsOpen(UIFormId.LoginForm)));
        Settle();
    });

    public void OnServer(Action<Player> work)
    {
        var server = game.LocalServer ?? throw new ScriptException("the server is not the program's own");
        var roleId = UserDao.Instance.UserData.mRoleId;
        server.Run(world =>
        {
            work(world.FindPlayer(roleId)!);
            return roleId;
        });

        // The steps wait only for the answer to a request, and this one's comes behind the pushes.
        HotfixCommandHandler.Instance.AddCommand(Constant.SocketKey.Command_HeartBeat);
        Settle();
    }

    static bool IsOpen(UIFormId id) => UiManager.Instance.HasForm(id);

    void AwaitLogic() => Until(() => GameEntry.ScriptHost.IsRunning || Stage.Root.GetInChildren<ConfirmForm>() != null);

    void PressStart()
    {
        var start = UiManager.Instance.GetForm(UIFormId.LoginForm)!.Node.Find<Button>("ContentNode/EntryNode/BtnStart");
        Until(() => start.Node.ActiveInTree);
        Settle();
        start.Click();
    }
}
