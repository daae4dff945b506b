namespace Tavoro.Hotfix;

/// <summary>Shows entities by their row of the entity table.</summary>
public static class EntityExtension
{
    static readonly Memo<string> AssetPaths = new(AssetUtility.GetEntityAsset);

    /// <summary>Shows the entity and gives its id; without data or a table row it warns and gives 0.</summary>
    public static int ShowHotfixEntity(this EntityComponent entities, string entityGroup, int priority, Tavoro.HotfixEntityData? data)
    {
        if (data is null)
        {
            Log.Warning("Data is invalid.");
            return 0;
        }
        if (HotfixGameEntry.DataTable.Find<GMEntityInfo>(data.TypeId) is not { } row)
        {
            Log.Warning($"Can not load entity id '{data.TypeId}' from data table.");
            return 0;
        }

        entities.ShowEntity<Tavoro.HotfixEntityLogic>(data.Id, AssetPaths[row.AssetName], entityGroup, priority, data);
        return data.Id;
    }
}
