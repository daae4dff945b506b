using Tavoro.Server;

namespace Tavoro.Desktop;

/// <summary>What keeps the game from starting, in words for the player: the file, and what helps.</summary>
static class StartObstacle
{
    /// <summary>Takes a step of the start. If it fails for a reason outside the program, the words are given, and logged too.</summary>
    public static string? Meet(Action step)
    {
        try
        {
            step();
            return null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            var words = WordsFor(fault);
            Log.Error($"{words}\n{fault.Message}");
            return words;
        }
    }

    static string WordsFor(Exception fault) => fault switch
    {
        SaveException { Fault: SaveFault.InUse } save => $"游戏已经打开，正在使用这份存档：\n{save.Path}\n请回到那个窗口，或者先关掉它。",
        SaveException { Fault: SaveFault.Locked } save => $"另一个程序正占用这份存档：\n{save.Path}\n请关掉它，再打开游戏。",
        SaveException { Fault: SaveFault.OtherVersion } save => $"存档来自另一个版本的游戏：\n{save.Path}\n请用最新版本的游戏打开它。",
        SaveException { Fault: SaveFault.Damaged } save => $"存档已经损坏，也没有可用的备份：\n{save.Path}\n请换回您保存过的副本。想重新开始，就把它和旁边的 game-copy.db 都移走。",
        SaveException save => $"存档无法读写：\n{save.Path}\n请检查磁盘空间和访问权限。",
        _ => $"游戏无法启动：\n{fault.Message}",
    };
}
