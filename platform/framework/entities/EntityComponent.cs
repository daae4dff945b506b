/*
 * Each id passes from a request in `loading` to an entity in `shown`, and never stands in both at
 * once. ShowEntity either takes a hidden instance from the group's pool or loads a template, and
 * both ways meet in Show. Hide is the one way out: it takes the attached children down first, then
 * returns the instance to its group's pool. Groups must be added before anything is shown in them,
 * and Update drives the entities and the pools.
 */
namespace Tavoro.Framework;

/// <summary>Shows entities by id in named groups, attaches them to each other, and keeps hidden ones for reuse.</summary>
public sealed class EntityComponent(Node root, ResourceComponent resources, ObjectPoolComponent pools)
{
    /// <summary>
    /// The pool key is the asset and the kind with a space between, so one asset can have separate
    /// instances for separate kinds.
    /// </summary>
    readonly Memo<(string Asset, string? Logic)> kinds = new(kind => $"{kind.Asset} {kind.Logic}");
    readonly OrderedDictionary<string, EntityGroup> groups = [];
    readonly Dictionary<int, EntityLogic> shown = [];
    /// <summary>
    /// Taking a request out of here is what calls it off; the asset load runs on, and its callback
    /// then finds the request gone.
    /// </summary>
    readonly Dictionary<int, Request> loading = [];
    /// <summary>
    /// Filled and emptied within each Update, so that hooks can show and hide entities without
    /// disturbing the loop.
    /// </summary>
    readonly List<EntityLogic> updating = [];

    public int EntityCount => shown.Count;

    public void AddEntityGroup(string name) => groups.Add(name, new EntityGroup(name, root, pools));

    public EntityGroup GetEntityGroup(string name) =>
        groups.TryGetValue(name, out var group) ? group : throw new FrameworkException($"Entity group '{name}' is not exist.");

    public bool HasEntity(int entityId) => shown.ContainsKey(entityId);

    public bool IsLoadingEntity(int entityId) => loading.ContainsKey(entityId);

    public EntityLogic? GetEntity(int entityId) => shown.GetValueOrDefault(entityId);

    /// <summary>
    /// Being a copy, it lets callers hide entities while they walk through it.
    /// </summary>
    public EntityLogic[] GetAllLoadedEntities() => [.. groups.Values.SelectMany(group => group.Entities)];

    /// <summary>Shows an entity: at once when a hidden instance is at hand, else when its asset has loaded.</summary>
    /// <remarks><paramref name="onDone"/> is called once: with the entity, or with null when it failed or was called off.</remarks>
    public void ShowEntity<TLogic>(
        int entityId, string assetName, string groupName, int priority = 0, object? userData = null, Action<EntityLogic?>? onDone = null)
        where TLogic : EntityLogic, new()
    {
        // An id must be free across all groups, and one that is still loading counts as taken.
        if (HasEntity(entityId) || IsLoadingEntity(entityId)) throw new FrameworkException($"Entity id '{entityId}' is already exist.");

        // Show data with a kind of its own replaces the logic's type name in the key.
        var kind = kinds[(assetName, (userData as IEntityKind)?.Kind ?? typeof(TLogic).FullName)];
        var request = new Request(entityId, assetName, kind, GetEntityGroup(groupName), userData, onDone);
        // A reused instance skips OnInit and gets the new show data through OnShow alone.
        if (request.Group.Instances.Take(kind) is { } entity) Show(request, entity);
        else Load<TLogic>(request, priority);
    }

    /// <summary>Hides an entity and those attached to it, or calls off its loading. An id that is not there is left alone.</summary>
    public void HideEntity(int entityId, object? userData = null)
    {
        // The request's `onDone` is not called here; it gets its null when the load ends.
        loading.Remove(entityId);
        if (GetEntity(entityId) is { } entity) HideEntity(entity, userData);
    }

    public void HideEntity(EntityLogic entity, object? userData = null) => Hide(entity, isShutdown: false, userData);

    /// <summary>Hides every entity of a group, also those that are still loading.</summary>
    public void HideEntityGroup(string groupName)
    {
        var group = GetEntityGroup(groupName);
        foreach (var request in loading.Values.Where(request => request.Group == group).ToArray()) loading.Remove(request.Id);
        // An entity that already went down with its parent is passed over, because Hide returns
        // for one no longer shown.
        foreach (var entity in group.GetAllEntities()) HideEntity(entity);
    }

    public void HideAllLoadedEntities(object? userData = null)
    {
        foreach (var entity in GetAllLoadedEntities()) HideEntity(entity, userData);
    }

    public void HideAllLoadingEntities() => loading.Clear();

    /// <summary>Hangs an entity under a node of another, keeping its place on the canvas; the empty path is the parent's root.</summary>
    public void AttachEntity(int childEntityId, int parentEntityId, string parentNodePath = "", object? userData = null)
    {
        // Both must be shown already; a missing one throws before anything has changed.
        var (child, parent) = (Existing(childEntityId), Existing(parentEntityId));
        var node = parent.Node.TryFind(parentNodePath);
        if (node is null) Log.Warning($"Entity '{parent.EntityAssetName}' has no node '{parentNodePath}'; attaching to its root.");
        node ??= parent.Node;

        // Leaving the old parent first keeps a child in one ChildEntities list only. The detach
        // hooks run even when the new parent is the old one.
        Detach(child, userData);
        child.Node.SetParent(node, keepPlace: true);
        child.ParentEntity = parent;
        parent.ChildEntities.Add(child);
        Guard.Call(() => parent.OnAttached(child, node, userData));
        Guard.Call(() => child.OnAttachTo(parent, node, userData));
    }

    public void DetachEntity(int childEntityId, object? userData = null) => Detach(Existing(childEntityId), userData);

    public void Update(float elapseSeconds, float realElapseSeconds)
    {
        foreach (var (_, group) in groups)
        {
            group.Instances.Recycle();
            updating.AddRange(group.Entities);
        }
        // The times are handed over as an argument, so the static lambda needs no closure for each
        // entity.
        var seconds = (Game: elapseSeconds, Real: realElapseSeconds);
        foreach (var entity in updating)
        {
            // An entity that was put into a form goes down with it.
            if (entity.Node.IsDestroyed) HideEntity(entity);
            // An entity may have been hidden just above or by the update of an earlier one. One
            // shown during this loop gets its first update next time.
            if (!entity.IsShown) continue;
            Guard.Call(static (logic, step) => logic.OnUpdate(step.Game, step.Real), entity, seconds);
        }
        updating.Clear();
    }

    public void Shutdown()
    {
        // Loads are dropped last, which also catches those that an OnHide has just begun.
        foreach (var entity in GetAllLoadedEntities()) Hide(entity, isShutdown: true, null);
        HideAllLoadingEntities();
    }

    EntityLogic Existing(int entityId) => GetEntity(entityId) ?? throw new FrameworkException($"Can not find entity '{entityId}'.");

    void Load<TLogic>(Request request, int priority) where TLogic : EntityLogic, new()
    {
        loading.Add(request.Id, request);
        resources.LoadAsset<Template>(request.AssetName, Loaded, Failed, priority);

        void Loaded(Template template)
        {
            // The check comes first, so a request that was called off creates no instance and only
            // reports null.
            if (TakeIfWanted(request) && TryCreate(request, template, new TLogic()) is { } entity) Show(request, entity);
            else Guard.Call(request.OnDone, null);
        }

        void Failed(LoadFailure failure)
        {
            // The result doesn't matter here: a newer request under the same id stays, and this
            // one reports its failure either way.
            TakeIfWanted(request);
            Log.Missing("entity", request.AssetName, $"entity {request.Id}: {failure.Message}");
            Guard.Call(request.OnDone, null);
        }
    }

    // The id may have been hidden and asked for anew meanwhile; then it stands for the newer request.
    bool TakeIfWanted(Request request) => ReferenceEquals(loading.GetValueOrDefault(request.Id), request) && loading.Remove(request.Id);

    /// <summary>
    /// Id, asset name and group are set before OnInit, which may read them. The instance joins the
    /// pool only after OnInit succeeds, so a half-made one is destroyed and never reused.
    /// </summary>
    static EntityLogic? TryCreate(Request request, Template template, EntityLogic entity)
    {
        Node? node = null;
        try
        {
            node = template.Instantiate(request.Group.Node);
            entity.Id = request.Id;
            entity.EntityAssetName = request.AssetName;
            entity.EntityGroup = request.Group;
            node.Add(entity).OnInit(request.UserData);
            request.Group.Instances.Add(request.Kind, entity);
            return entity;
        }
        catch (Exception exception)
        {
            Log.Caught(exception, $"the initialisation of entity '{request.Kind}'");
            node?.Destroy();
            return null;
        }
    }

    void Show(Request request, EntityLogic entity)
    {
        entity.Id = request.Id;
        entity.IsShown = true;
        // Registered before OnShow, so the hook can already find the entity by its id. If OnShow
        // hides it again, `onDone` still receives it, with IsShown false.
        shown.Add(request.Id, entity);
        request.Group.Entities.Add(entity);
        Guard.Call(entity.OnShow, request.UserData);
        Guard.Call(request.OnDone, entity);
    }

    void Hide(EntityLogic entity, bool isShutdown, object? userData)
    {
        if (!entity.IsShown) return;
        // Cleared before any hook runs, so a hook that hides this entity again returns at once.
        entity.IsShown = false;
        // The list is read afresh each turn, since hooks can change it. With children 2 and 3
        // attached in that order, 3 hides first, then 2, then the parent.
        while (entity.ChildEntities is [.., var child])
        {
            Hide(child, isShutdown, userData);
            // Hide has normally detached the child already. For a child whose own hiding is under
            // way Hide does nothing, and without this line the loop would not end.
            Detach(child, userData);
        }
        Detach(entity, userData);

        // The id is free again before OnHide, so that hook can show a new entity under it.
        shown.Remove(entity.Id);
        entity.EntityGroup.Entities.Remove(entity);
        Guard.Call(entity.OnHide, isShutdown, userData);
        MoveHome(entity);
        // Returned last, so the instance can't be taken for another show while OnHide is still
        // using it.
        entity.EntityGroup.Instances.Return(entity);
    }

    static void Detach(EntityLogic child, object? userData)
    {
        if (child.ParentEntity is not { } parent) return;
        // Both links are cut before the hooks run, so they see the finished state and a nested
        // detach finds nothing to do.
        child.ParentEntity = null;
        parent.ChildEntities.Remove(child);
        MoveHome(child);
        Guard.Call(parent.OnDetached, child, userData);
        Guard.Call(child.OnDetachFrom, parent, userData);
    }

    static void MoveHome(EntityLogic entity)
    {
        // A node that was destroyed along with a form it hung in is left where it is.
        if (!entity.Node.IsDestroyed) entity.Node.SetParent(entity.EntityGroup.Node, keepPlace: true);
    }

    /// <summary>
    /// Records compare by value, so two requests with equal contents would count as the same;
    /// TakeIfWanted therefore compares references.
    /// </summary>
    sealed record Request(int Id, string AssetName, string Kind, EntityGroup Group, object? UserData, Action<EntityLogic?>? OnDone);
}
