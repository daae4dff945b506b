namespace Tavoro.Hotfix;

/// <summary>What a dart is shown with. Its position counts from its shooter's pivot, in canvas units.</summary>
public sealed class PullStickBulletData : HotfixEntityData
{
    /// <summary>The serial id of the shooter.</summary>
    public int ParentEntity { get; private set; }

    public static PullStickBulletData Create(int typeId, Vector2 position, PullStickEntity shooter)
    {
        var data = ReferencePool.Acquire<PullStickBulletData>();
        data.Fill(GameEntry.Entity.GenerateSerialId(), typeId);
        data.Position = position;
        data.ParentEntity = shooter.Id;
        return data;
    }

    public override void Clear()
    {
        base.Clear();
        ParentEntity = 0;
    }
}
