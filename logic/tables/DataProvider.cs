/*
 * Loads a table's bytes by asset path and hands them to the owner to parse, then fires the end
 * event with that path; a failed load and a failed parse both end in Fail, which fires the failure
 * event and logs.
 */
namespace Tavoro.Hotfix;

/// <summary>Fills one table from its file, and reports exactly one outcome on the bus: the end, or the failure.</summary>
sealed class DataProvider(DataTableBase owner, ResourceComponent resources)
{
    public void ReadData(string name, int priority)
    {
        var asset = AssetUtility.GetDataTableAsset(name);
        resources.LoadAsset<byte[]>(asset, bytes => Parse(asset, bytes), failure => Fail(Describe(name, asset, failure)), priority);
    }

    void Parse(string asset, byte[] bytes)
    {
        try
        {
            owner.ParseData(bytes);
        }
        catch (FrameworkException fault)
        {
            Fail(fault.Message);
            // Without this return the end event would follow the failure event for the same table.
            return;
        }
        GMNotification.Fire(this, PreloadEventArgs.Create(PreloadEventType.InitDataTableEnd, asset));
    }

    void Fail(string message)
    {
        // The event carries null in place of the asset path; the reason goes to the log.
        GMNotification.Fire(this, PreloadEventArgs.Create(PreloadEventType.InitDataTableFailure, null));
        Log.Write(new(LogLevel.Error, message, IsDefect: true));
    }

    static string Describe(string name, string asset, LoadFailure failure) => failure.Status == LoadResourceStatus.NotExist
        ? $"Data asset '{name}' is '{failure.Status}'."
        : $"Load data failure, data asset name '{asset}', status '{failure.Status}', error message '{failure.Message}'.";
}
