namespace Tavoro.Server;

/// <summary>Keeps a data folder for one server. The system ends the lock with the process, however that ends.</summary>
static class FolderLock
{
    // How Windows, Linux and macOS say that another process has locked a file.
    static readonly int[] Locked = [32, 11, 35];

    /// <summary>Takes the folder until the result is disposed, without waiting for whoever has it.</summary>
    /// <exception cref="SaveException">Another server has it, or it can't be written.</exception>
    public static IDisposable Take(string folder)
    {
        var save = Store.PathIn(folder);
        try
        {
            Directory.CreateDirectory(folder);
            return new FileStream(Path.ChangeExtension(save, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            var isLocked = Locked.Contains(fault.HResult & 0xFFFF);
            throw new SaveException(isLocked ? SaveFault.InUse : SaveFault.OutOfReach, save, fault.Message, fault);
        }
    }
}
