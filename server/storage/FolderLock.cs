namespace Tavoro.Server;

/// <summary>Keeps a data folder for one server.</summary>
static class FolderLock
{
    /// <summary>Takes the folder until the result is disposed, without waiting for whoever has it.</summary>
    /// <exception cref="SaveException">Another server has it, or it can't be written.</exception>
    public static IDisposable Take(string folder)
    {
        var save = Store.PathIn(folder);
        try
        {
            Directory.CreateDirectory(folder);
            return LockFile.Take(Path.ChangeExtension(save, "lock"), TimeSpan.Zero);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new SaveException(LockFile.IsHeld(fault) ? SaveFault.InUse : SaveFault.OutOfReach, save, fault.Message, fault);
        }
    }
}
