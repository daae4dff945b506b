using Tavoro;
using Tavoro.Desktop;

if (args is not ([] or ["--profile", _]))
{
    Console.Error.WriteLine("Usage: ./play [--profile DIR]");
    return 2;
}

var userData = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
var profile = Path.GetFullPath(args is [_, var folder] ? folder : Path.Combine(userData, HostConstant.ProductName));
try
{
    Directory.CreateDirectory(profile);
    using var game = new DesktopGame(profile);
    using var window = DesktopGame.OpenWindow(profile);
    game.Start();
    window.Run();
    return 0;
}
catch (Exception fault) when (fault is NoWindowException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
