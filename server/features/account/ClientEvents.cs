namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What older clients report for statistics. Nobody evaluates it here, so it only goes to the log.</summary>
static class ClientEvents
{
    [HttpCommand(Constant.NetKey.StatisticsStartGame)]
    static void NoteStart(Caller caller) => Log.Debug($"Server: a client of code version {caller.Request.CodeVersion} starts");
}
