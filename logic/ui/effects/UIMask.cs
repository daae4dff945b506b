namespace Tavoro.Hotfix;

/// <summary>Hosts effects that follow the rows of a list, and cuts them off at the edges of its own node.</summary>
public sealed class UIMask
{
    readonly Dictionary<int, UIMaskItem> dicFx = [];
    readonly Node node;

    public UIMask(Node node) => (this.node, node.Clips) = (node, true);

    /// <summary>Lets a row of the effect table follow a node, in place of any that does. Gives its key; 0 when it can't.</summary>
    public int AddFx(Node? tf, int fxId)
    {
        if (fxId <= 0 || tf is null or { IsDestroyed: true })
        {
            GMDebug.Error($"UIMask.AddFx.tf or fxId error, tf：{tf}, fxId{fxId}");
            return 0;
        }

        if (!dicFx.TryGetValue(tf.Id, out var item)) dicFx[tf.Id] = item = new(new Node("Fx", node), tf);
        item.UpdateFx(fxId);
        return tf.Id;
    }

    /// <summary>Changes the effect of a key; 0 shows none until the next change.</summary>
    public void SetFx(int id, int fxId)
    {
        if (id == 0 || fxId < 0) GMDebug.Error($"UIMask.SetFx.id or fxId error, id：{id}, fxId{fxId}");
        else dicFx.GetValueOrDefault(id)?.UpdateFx(fxId);
    }

    /// <summary>Ends all effects and forgets their keys.</summary>
    public void ClearFx()
    {
        foreach (var item in dicFx.Values) item.Destroy();
        dicFx.Clear();
    }

    /// <summary>Moves each effect to its target; the form calls it every step.</summary>
    public void Update()
    {
        foreach (var item in dicFx.Values) item.Update();
    }

    sealed class UIMaskItem(Node holder, Node target)
    {
        FxItem? fxItem;

        public void UpdateFx(int fxId)
        {
            fxItem?.Unspawn();
            fxItem = fxId < 1 ? null : FxDao.Instance.Play(holder, fxId, autoRecycle: false);
            Update();
        }

        // A row that its list has put aside must not leave its effect behind.
        public void Update()
        {
            if (fxItem is null || target.IsDestroyed) return;
            holder.Position = target.Position;
            holder.Active = target.ActiveInTree;
        }

        public void Destroy()
        {
            fxItem?.Unspawn();
            holder.Destroy();
        }
    }
}
