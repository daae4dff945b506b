/*
 * Fills a row with a map's picture, name, levels and boss gold, and switches on one of three looks
 * by comparing its id with the current map's.
 */
namespace Tavoro.Hotfix;

/// <summary>A row of the world map; its data is the map's id.</summary>
sealed class MapItem(Node node) : ItemRender<int>(node)
{
    readonly HeadInfo head = new(node.Find("CurNode/Head"));

    public override void Update()
    {
        var (maps, player) = (MapDao.Instance, UserDao.Instance.UserData);
        var range = maps.GetMapRange(Data);

        Node.SetImage("Land/Bg", $"Map/sjdi_ditu{maps.ResourceOf(Data)}");
        Node.SetText("MapNameNode/MapName", maps.IdToName(Data));
        Node.SetText("BottomNode/MapRange", $"{range.x} - {range.y}");
        Node.SetText("BottomNode/GoldNode/GoldText", BossGold(range.y).Show(isCurrency: true));
        // A map of levels 51 - 60 names level 50 as the one to pass.
        Node.SetText("LockNode/UnlockHintText", $"通过第{range.x - 1}层解锁");

        Node.SetActive("PassNode", Data < maps.MapId);
        Node.SetActive("CurNode", Data == maps.MapId);
        Node.SetActive("LockNode", Data > maps.MapId);
        head.SetData(new() { mIconID = player.mIconID, mFrame = player.mFrame });
    }

    static BigNum BossGold(int level)
    {
        var battle = BattleDao.Instance;
        // Leaving out the boss bonuses also skips the random tenfold payout, so the figure holds
        // steady between updates.
        return battle.CalEnemyGod(isBoss: true, level, battle.ToCalEnemyHp(level).Boss, ignoreBossProperty: true, useTemp: false);
    }
}
