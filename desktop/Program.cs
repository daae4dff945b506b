/*
 * Opens the game of a profile folder in a window and runs it until closed, returning 2 for wrong
 * arguments and 1 for a failed start.
 */
using Tavoro;
using Tavoro.Desktop;

if (args is not ([] or ["--profile", _]))
{
    Console.Error.WriteLine("Usage: ./play [--profile DIR]");
    return 2;
}

var userData = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
var profile = Path.GetFullPath(args is [_, var folder] ? folder : Path.Combine(userData, HostConstant.ProductName));
DesktopGame? game = null;
var obstacle = StartObstacle.Meet(() => game = new DesktopGame(profile));
try
{
    using var window = DesktopGame.OpenWindow(profile);
    // Skipped after an earlier obstacle, when game is still null; the window then shows that
    // obstacle.
    obstacle ??= StartObstacle.Meet(game!.Start);
    if (obstacle != null) StartFailure.ShowAlone(obstacle, "退出");
    window.Run();
    return obstacle is null ? 0 : 1;
}
catch (NoWindowException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
finally
{
    game?.Dispose();
}
