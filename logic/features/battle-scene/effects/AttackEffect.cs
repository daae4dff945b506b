namespace Tavoro.Hotfix;

/// <summary>An effect that stands free or hangs on another entity, for its keep time or, without one, until it is hidden.</summary>
public sealed class AttackEffect : FieldEntity<EffectData>
{
    /// <summary>Steps add up to a little less than their seconds.</summary>
    const float Slack = 1e-4f;

    float elapsed;
    Missile? missile;

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        if (Data.OwnerId != 0 && !TryAttachTo(Data.OwnerId, Data.Pos)) return;

        Node.SortingOrder = Data.Depth;
        elapsed = 0;
        Node.Get<Effect>()?.Loops = Data.KeepTime == 0 || Data.Target != null ? true : null;
        Fly();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        elapsed += elapseSeconds;
        if (Data.KeepTime > 0 && elapsed + Slack >= Data.KeepTime) End();
        else Fly();
    }

    public override void OnHide(bool isShutdown, object? userData)
    {
        missile?.Reset();
        base.OnHide(isShutdown, userData);
    }

    void Fly()
    {
        if (Data.Target is { } target) (missile ??= new(Node)).Place(Data.Position, target, elapsed / Data.KeepTime);
    }

    void End()
    {
        if (Data.Target is { } target) BattleEffects.Show(BattleEffects.MissileHit, target, Data.Depth);
        HideEntity();
    }
}
