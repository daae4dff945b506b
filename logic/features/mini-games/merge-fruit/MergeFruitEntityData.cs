namespace Tavoro.Hotfix;

/// <summary>What a fruit is shown with. Its position is anchored in the box, in canvas units.</summary>
sealed class MergeFruitEntityData : HotfixEntityData
{
    const int FruitType = 51001;

    /// <summary>The fruit's level.</summary>
    public int ObjectId { get; private set; }

    /// <summary>The box that asked for it.</summary>
    public FruitBox? Box { get; private set; }

    public static MergeFruitEntityData Create(int level, Vector2 position, FruitBox box)
    {
        var data = ReferencePool.Acquire<MergeFruitEntityData>();
        data.Fill(GameEntry.Entity.GenerateSerialId(), FruitType);
        data.ObjectId = level;
        data.Position = position;
        data.Box = box;
        return data;
    }

    public override void Clear()
    {
        base.Clear();
        ObjectId = 0;
        Box = null;
    }
}
