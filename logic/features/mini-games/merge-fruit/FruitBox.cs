namespace Tavoro.Hotfix;

/// <summary>The box of the merge game: the fruits in it, their merging, and the line above which none may come to rest.</summary>
public sealed class FruitBox(Node page)
{
    const float MergeSeconds = 0.15f;

    /// <summary>The line shows when a fruit that is not falling fast reaches up to so far below it.</summary>
    const float WarningDistance = 200, FastFall = -3;

    const int FirstBurstSound = 14201, BurstSounds = 5;

    readonly Node deadLine = page.Find("DeadLine");

    /// <summary>Raised with the points of each merge.</summary>
    public event Action<int>? Scored;

    /// <summary>Raised with each new fruit.</summary>
    public event Action<MergeFruitEntity>? Appeared;

    public Node Node { get; } = PhysicsLayers.AddWorld(page.Find("EntityNode")).Node;

    public PieceRegistry<MergeFruitEntity> Fruits { get; } = new();

    /// <summary>No more fruits merge.</summary>
    public bool IsClosed { get; set; }

    /// <summary>The height of the dead line in the box.</summary>
    public float DeadLinePos => Node.ToLocal(deadLine.Position).Y;

    /// <summary>Empties the box for a new game.</summary>
    public void Clear()
    {
        Fruits.Clear();
        IsClosed = false;
        deadLine.Active = false;
        foreach (var effect in page.Find("EffectNode").GetAllInChildren<Effect>()) effect.Node.Active = false;
    }

    /// <summary>Asks for a fruit that hangs at a place until it is dropped.</summary>
    public void Spawn(int level, Vector2 position)
    {
        var data = MergeFruitEntityData.Create(level, position, this);
        Fruits.Spawn(data.Id, () => GameEntry.Entity.ShowMergeFruit(data));
    }

    /// <summary>Takes in a fruit that has been shown.</summary>
    public void Admit(MergeFruitEntity fruit)
    {
        if (Fruits.Admit(fruit)) Appeared?.Invoke(fruit);
    }

    /// <summary>Lets the lower of two fruits of one level absorb the other, unless there is no higher level.</summary>
    public void TryMerge(MergeFruitEntity x, MergeFruitEntity y)
    {
        if (IsClosed || HotfixGameEntry.DataTable.Find<GMFruitInfo>(x.Level + 1) is null) return;
        Scored?.Invoke(x.Info.Score);
        var (absorbed, survivor) = x.Node.AnchoredPosition.Y <= y.Node.AnchoredPosition.Y ? (y, x) : (x, y);
        absorbed.BeginMergingInto(survivor);

        var offset = absorbed.Node.AnchoredPosition - survivor.Node.AnchoredPosition;
        Tween.Start(absorbed.Node.Scope, MergeSeconds,
                part => absorbed.Node.AnchoredPosition = survivor.Node.AnchoredPosition + offset * (1 - part))
            .Then(() =>
            {
                Burst(absorbed);
                survivor.Upgrade();
            });
    }

    /// <summary>Removes a fruit in a splash of its juice.</summary>
    public void Burst(MergeFruitEntity fruit)
    {
        var holder = page.Find($"EffectNode/effect_fruit_{fruit.Level + 1:00}");
        var effect = holder.Children[0].Find<Effect>("");
        holder.Position = fruit.Node.Position;
        effect.Node.Size = 2 * fruit.Radius * Node.Scale;
        effect.Node.Active = true;
        effect.Play();
        SoundExtension.PlaySound(FirstBurstSound + Stage.Dice.Next(BurstSounds));
        Fruits.Remove(fruit);
    }

    /// <summary>Lets a step pass for the dead line, and says whether a fruit has rested above it for too long.</summary>
    public bool WatchDeadLine(float seconds)
    {
        var (line, isNear, isOverdue) = (DeadLinePos, false, false);
        for (var i = 0; i < Fruits.AttachEntity.Count; i++)
        {
            if (Fruits.AttachEntity[i] is not { State: FruitState.Landed } fruit) continue;
            fruit.OverDeadLine(fruit.Top > line, seconds);
            isNear |= fruit.Top > line - WarningDistance && fruit.Rigid.Velocity.Y > FastFall;
            isOverdue |= fruit.IsOverdue;
        }
        deadLine.Active = isNear;
        return isOverdue;
    }
}
