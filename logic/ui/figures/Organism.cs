using static Tavoro.Hotfix.Constant.OrganismAction;

namespace Tavoro.Hotfix;

/// <summary>A form's slot for a row of ModelInfo. The model stands on the lower edge of the child "Root", as high as that.</summary>
public sealed class Organism
{
    const int maxAttackIndex = 4, maxBeHurtIndex = 3;

    /// <summary>A painting that ends at a cut fades out above it over this part of the slot's height.</summary>
    const float CutShare = 0.1f;

    /// <summary>Wings and weapons may stand out of the slot: the model has so many times its size.</summary>
    static readonly Vector2 Leeway = new(1.2f, 1.05f);

    readonly Node rtfRoot;
    readonly Figure uacModel;
    int attackIndex = 1, beHurtIndex = 1;

    public Organism(Node node)
    {
        (Node, rtfRoot) = (node, node.Find("Root"));
        var model = new Node("Model", rtfRoot) { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 0), Active = false };
        uacModel = model.Add<Figure>();
        uacModel.Animator.Completed += ReturnToIdle;
    }

    public Node Node { get; }

    /// <summary>Plays the motions of the model on show; null while the slot is empty.</summary>
    public Animator? Animation => uacModel.Node.Active ? uacModel.Animator : null;

    /// <summary>Hangs a node on the model, whose motions it then follows; <see cref="Place"/> says where.</summary>
    public Bone Carry(Node load) => load.Add(new Bone { Figure = uacModel });

    /// <summary>Puts what the model carries so far from its feet, and turns it.</summary>
    public void Place(Bone load, Vector2 fromFeet, float turn)
    {
        load.Point = fromFeet * new Vector2(uacModel.Mirrored ? -1 : 1, 1) * Figure.NaturalHeight / uacModel.Node.Height;
        load.Turn = turn;
    }

    /// <summary>The name of the last motion; empty while the slot is empty.</summary>
    public string lastAnimationName => Animation?.Current ?? "";

    /// <summary>Shows a model; an id without a row or a picture empties the slot.</summary>
    public void SetData(int modelId, bool isFront, string action = Wait1)
    {
        var row = GetDataRow(modelId);
        SetModel(row, isFront ? row?.FrontAssetsPath : row?.BackAssetsPath, isFront, action);
    }

    /// <summary>Shows what goes with a model, such as a head's band.</summary>
    public void SetAddData(int modelId, bool isFront, string action = Wait1)
    {
        var row = GetDataRow(modelId);
        SetModel(row, isFront ? row?.FrontAddAssetsPath : row?.BackAddAssetsPath, isFront, action);
    }

    public void Clear()
    {
        uacModel.Animator.Stop();
        uacModel.Node.Active = false;
    }

    /// <summary>Starts a motion and says whether the model was idle. A busy one goes on unless it is forced.</summary>
    public bool Play(string action, bool force)
    {
        if (Animation is not { } animation) return true;

        var isBusy = animation.IsPlaying && !animation.Current.Contains(Wait1);
        if (force || !isBusy) animation.Play(action);
        return !isBusy;
    }

    /// <summary>Plays the idle motion of that number, if the model is idle.</summary>
    public void PlayWait(int index)
    {
        if (index > 0) Play($"{Constant.OrganismAction.Wait}{index}", force: false);
    }

    /// <summary>Plays the next attack, or with <paramref name="defaultAttack"/> the first; says whether the model was idle.</summary>
    public bool PlayAttack(bool defaultAttack, bool must)
    {
        var index = defaultAttack ? 1 : attackIndex;
        attackIndex = index % maxAttackIndex + 1;
        return Play($"{Attack}{index}", must);
    }

    /// <summary>Plays the next of the flinches, if the model is idle.</summary>
    public void PlayBeHurt()
    {
        Play($"{BeHurt}{beHurtIndex}", force: false);
        beHurtIndex = beHurtIndex % maxBeHurtIndex + 1;
    }

    /// <summary>Lets the model fall; it stays gone until it is shown again.</summary>
    public void PlayDead() => Play(Dead1, force: true);

    static GMModelInfo? GetDataRow(int modelId) => HotfixGameEntry.DataTable.Find<GMModelInfo>(modelId);

    void SetModel(GMModelInfo? row, string? path, bool isFront, string action)
    {
        Clear();
        if (row is null || path.IsNullOrEmpty()) return;

        var (offset, scale) = isFront ? (row.FrontOffset, row.FrontScale) : (row.BackOffset, row.BackScale);
        var (model, room) = (uacModel.Node, rtfRoot.Size);
        uacModel.Load(path);
        uacModel.Stand(room.Y / Figure.NaturalHeight, room.Y * CutShare, room * Leeway);

        // Whoever is seen from behind stands at the left, and looks at an enemy.
        uacModel.Face(isFront ? Facing.Front : Facing.Right);
        model.AnchoredPosition = offset;
        model.Scale = new(scale.X, scale.Y);
        model.Active = true;
        Play(action.IsNullOrEmpty() ? Wait1 : action, force: true);
    }

    void ReturnToIdle(string ended)
    {
        if (ended.Contains(Attack) || (ended.Contains(Constant.OrganismAction.Wait) && ended != Wait1)) Play(Wait1, force: false);
    }
}
