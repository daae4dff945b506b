namespace Tavoro.Hotfix;

/// <summary>The base of the units that fight: they play animations by name, hear their events, and carry effects.</summary>
public abstract class TargetableObject<TData> : FieldEntity<TData> where TData : TargetableObjectData
{
    protected SkeletonAnimationBind armatureBind { get; private set; } = null!;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        armatureBind = Node.GetOrAdd<SkeletonAnimationBind>();
        armatureBind.AddDBEventListener(EventObject.START, (_, name) => OnAnimationStart(name));
        armatureBind.AddDBEventListener(EventObject.FRAME_EVENT, (_, name) => OnFrameEvent(name));
        armatureBind.AddDBEventListener(EventObject.COMPLETE, (_, name) => OnAnimationComplete(name));
    }

    /// <summary>A hidden unit rests, so that its next show doesn't blend in from the last pose of this one.</summary>
    public override void OnHide(bool isShutdown, object? userData)
    {
        armatureBind.armature.Stop();
        base.OnHide(isShutdown, userData);
    }

    /// <summary>Takes the unit off the field.</summary>
    public virtual void OnDead() => HideEntity();

    /// <summary>Plays an animation. One that is still running goes on unless it <paramref name="must"/> start anew.</summary>
    public void PlayAnimation(string name, bool must, float fadeInTime = -1) =>
        armatureBind.PlayAnimation(name, must, fadeInTime: fadeInTime);

    /// <summary>Shows a row of the effect table on this unit, with which it also hides.</summary>
    public void AddEffect(int effectId, int sorting) => BattleEffects.ShowOn(EntityLogic, effectId, sorting);

    protected virtual void OnAnimationStart(string name) { }

    protected virtual void OnFrameEvent(string name) { }

    protected virtual void OnAnimationComplete(string name) { }
}
