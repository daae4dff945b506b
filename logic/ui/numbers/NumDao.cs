namespace Tavoro.Hotfix;

/// <summary>The kinds of floating text: the rows of the table NumInfo.</summary>
public enum EnumNum { WorldBossBad = 1, WorldBossGood, WorldBossPrefect }

/// <summary>Shows texts that float above every form for a second. Their nodes are kept for a minute to be used again.</summary>
public sealed class NumDao : BaseDao<NumDao>
{
    Node goRoot => field ??= MakeRoot();

    UIItemPool Pool => field ??= new(goRoot, layout => Layouts.Instantiate(layout));

    public GMNumInfo? GetConfig(EnumNum num) => HotfixGameEntry.DataTable.Find<GMNumInfo>((int)num);

    /// <summary>Shows a text at a point of the world.</summary>
    public void Show(EnumNum num, Vector2 position, string content)
    {
        if (GetConfig(num) is not { } row) GMDebug.Error($"NumDao.Play.Condig is null，enumNum：{num}");
        else if (row.AssetsName.IsNullOrEmpty()) GMDebug.Error($"NumDao.Play.assetsName is null or empty，enumNum：{num}");
        else new NumItem(Pool.CreateItem(row.AssetsName, goRoot), Pool, row.AssetsName).Play(position, content);
    }

    static Node MakeRoot()
    {
        var root = Layouts.Instantiate("Common/NumRoot", Stage.Root);
        root.SortingOrder = Layers.FightNumbers;
        return root;
    }
}
