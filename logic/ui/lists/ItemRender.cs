namespace Tavoro.Hotfix;

/// <summary>
/// The logic of a part of a form: a row, an icon, a bar. It hears by itself when its node comes into sight and leaves it.
/// </summary>
public abstract class ItemRender
{
    protected ItemRender(Node node)
    {
        Node = node;
        node.Add(new Presence()).Bind(this);
    }

    public Node Node { get; }

    /// <summary>Subscriptions that end when the node leaves sight; make them in <see cref="OnEnable"/>.</summary>
    protected Subscriptions Events => field ??= new();

    /// <summary>For timers, routines and tweens that end when the node leaves sight.</summary>
    protected Scope Scope => Node.Scope;

    /// <summary>Draws the item anew.</summary>
    public virtual void Update() { }

    /// <summary>The node has come into sight, by its own switch or with its form. For a new item, that is at the end of the step.</summary>
    protected virtual void OnEnable() { }

    /// <summary>The node has left sight.</summary>
    protected virtual void OnDisable() { }

    /// <summary>Called every step while the node is in sight.</summary>
    protected virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) { }

    sealed class Presence : Component
    {
        ItemRender? item;
        bool isShown;

        // The item's own constructor has yet to run.
        public void Bind(ItemRender owner)
        {
            item = owner;
            if (IsLive) Routines.Start(Node.Scope, ShowAtEndOfStep());
        }

        protected override void OnEnable()
        {
            if (item is null || isShown) return;
            isShown = true;
            item.OnEnable();
        }

        protected override void OnDisable()
        {
            if (!isShown) return;
            isShown = false;
            item!.Events.Clear();
            item.OnDisable();
        }

        protected override void Update()
        {
            if (isShown) item!.OnUpdate(Time.Delta, Time.RealDelta);
        }

        IEnumerator<Wait> ShowAtEndOfStep()
        {
            yield return Wait.EndOfFrame;
            OnEnable();
        }
    }
}

/// <summary>An item that shows one piece of data. If its node is a button or a toggle, working it reports that data.</summary>
public abstract class ItemRender<TData> : ItemRender
{
    protected ItemRender(Node node) : base(node)
    {
        if (node.Get<Toggle>() is { } toggle) toggle.Changed += OnClickToggle;
        else if (node.Get<Button>() != null) node.OnClick("", OnClickButton);
    }

    /// <summary>What the item shows; not to be read before the first <see cref="SetData"/>.</summary>
    public TData Data { get; private set; } = default!;

    /// <summary>What a click does.</summary>
    public Action<TData>? callback { get; set; }

    /// <summary>Takes other data and draws it through <see cref="ItemRender.Update"/>.</summary>
    public virtual void SetData(TData data)
    {
        Data = data;
        Update();
    }

    protected virtual void OnClickButton() => callback?.Invoke(Data);

    protected virtual void OnClickToggle(bool isOn)
    {
        if (isOn) callback?.Invoke(Data);
    }
}
