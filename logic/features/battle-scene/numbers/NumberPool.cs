namespace Tavoro.Hotfix;

/// <summary>The nodes of one kind of floating number.</summary>
sealed class NumberPool<TItem> where TItem : BattleBaseNumItem, new()
{
    const float ExpireSeconds = 60;

    readonly IObjectPool<HotfixBattleNumItemObject> pool;
    readonly Node root;
    Template? template;

    public NumberPool(string name, string itemName, Node root, int capacity)
    {
        this.root = root;
        pool = HotfixGameEntry.ObjectPool.CreateSingleSpawnObjectPool<HotfixBattleNumItemObject>(name, capacity, ExpireSeconds);
        pool.AutoReleaseInterval = ExpireSeconds;
        GameEntry.Resource.LoadAsset<Template>(HotfixAssetUtility.GetUIItemAsset(itemName), loaded => template = loaded);
    }

    /// <summary>A number that comes back by itself after its second; null while the template is loading.</summary>
    public TItem? Spawn()
    {
        if (pool.Spawn()?.Target is TItem idle) return idle;
        if (template is null) return null;

        var item = template.Instantiate(root).Add(new TItem());
        item.Ended += () => pool.Unspawn(item);
        pool.Register(HotfixBattleNumItemObject.Create(item), spawned: true);
        return item;
    }
}
