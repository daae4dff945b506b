using static Tavoro.Hotfix.Constant.DataKey;

namespace Tavoro.Hotfix;

/// <summary>Tells the battle where the home screen's layout wants its units, coins and numbers.</summary>
static class BattleAnchors
{
    const string Field = "ContentNode/BattleNode/";

    static readonly (string Key, string Path)[] Anchors =
    [
        (RolePos, Field + "HeroNode"),
        (EnemyPos, Field + "EnemyNode"),
        (PetPos, Field + "PetNode"),
        (BloodNumPos, Field + "BloodNumNode"),
        (HeroShadowPos, Field + "HeroShadowNode"),
        (DoubleHitPos, Field + "DoubleHitNode"),
        (GodPos, Field + "GodNode"),
        (DropPos, Field + "DrpoNode"),
        (AltarPos, Field + "AltarNode"),
        (ClickGodPos, "ClickGodNode"),
        (MoneyEndPos, "TopNode/TopBattleNode/MoneyBg/MoneyText/GoldImage"),
    ];

    /// <summary>Stores every anchor as a world position. A mercenary whose place the layout lacks gets none.</summary>
    public static void Publish(Node home)
    {
        foreach (var (key, path) in Anchors) GameEntry.DataNode.SetData(key, home.Find(path).WorldPosition);

        var places = home.Find(Field + "MercenaryNode");
        foreach (var row in HotfixGameEntry.DataTable.All<GMMercenaryInfo>())
        {
            if (places.TryFind(UserDao.Instance.IsNumABTest() ? row.PosNameTest : row.PosName) is { } place)
                GameEntry.DataNode.SetData($"{MercenaryPos}{row.AssetsId}", place.WorldPosition);
        }
    }
}
