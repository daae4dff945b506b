namespace Tavoro.Hotfix;

/// <summary>The places of the battle field, in world units, as the home screen has published them.</summary>
public static class Field
{
    /// <summary>From the enemy's feet to where blows land: low enough to leave its face in sight.</summary>
    static readonly Vector2 EnemyChest = new(0, 2.2f);

    /// <summary>Where the hero's blows land.</summary>
    public static Vector2 Target => Place(Constant.DataKey.EnemyPos) + EnemyChest;

    /// <summary>The place under a key of <see cref="Constant.DataKey"/>.</summary>
    public static Vector2 Place(string key) => GameEntry.DataNode.GetData<Vector2>(key);
}
