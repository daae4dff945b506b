using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Buys a jump in the level of one piece; the server draws how far it goes, and pushes the piece.</summary>
public sealed class EquipUpgradeDao : BaseDao<EquipUpgradeDao>
{
    /// <summary>The server id of the chosen piece; 0 for none.</summary>
    public int SelectSId { get; set; }

    /// <summary>The outcomes.</summary>
    public IReadOnlyList<GMEquipUpGradeInfo> EquipConfigs => HotfixGameEntry.DataTable.All<GMEquipUpGradeInfo>();

    /// <summary>What the smallest jump does to a base property.</summary>
    public double BasicsPower => GearGrowth.OfBasics(EquipConfigs[0].StartLevel);

    /// <summary>What it does to an affix.</summary>
    public double SkillPower => GearGrowth.OfSkill(EquipConfigs[0].StartLevel);

    /// <summary>The stones for an upgrade from a level.</summary>
    public static int CostAt(int level) => level / 100 * 5 + 10;

    public override void InitData() => On(Command_EquipUpgrade, RecUpgrade);

    public override void RstData() => SelectSId = 0;

    /// <summary>The stones for upgrading a piece; 0 for one that is not owned or at the highest level.</summary>
    public int GetCostBySId(int sId) =>
        EquipDao.Instance.GetEquip(sId) is { } piece && piece.mLevel < ParamDao.Instance.EquipUpgradeMaxLevel ? CostAt(piece.mLevel) : 0;

    public int GetSelectCost() => GetCostBySId(SelectSId);

    /// <summary>The pieces of a part but for the worn one, the best quality first.</summary>
    public List<GMEquipData.EquipData> GetEquipByPart(EnumPart part) =>
        EquipDao.Instance.GetSortEquipsByPart(EnumEquipSortType.Quality, part).FindAll(piece => !EquipDao.Instance.IsWorn(piece));

    /// <summary>Upgrades the chosen piece, or tells the player why not; says whether it did.</summary>
    public bool ReqUpgrade()
    {
        var obstacle = EquipDao.Instance.GetEquip(SelectSId) is null ? "请先选择装备" : GetSelectCost() <= 0 ? "已达最高等级" : null;
        if (obstacle != null) UiManager.Instance.ShowTips(obstacle);
        if (obstacle != null || !ArticleDao.Instance.ItemIsEnough(ArticleType.UpgradeStone, GetSelectCost())) return false;

        Send(Command_EquipUpgrade, new NetIntValue(SelectSId));
        return true;
    }

    // Another piece may have been chosen by now.
    void RecUpgrade(ServerReply reply)
    {
        if (reply.Request is not NetIntValue upgraded || upgraded.Value == SelectSId)
            Push(EventId_EquipUpgrade, EquipUpgrade, reply.Read<EquipUpgradeData>());
    }

    /// <summary>How an upgrade came out.</summary>
    public sealed class EquipUpgradeData : NetValue
    {
        /// <summary>The row of the outcome.</summary>
        public int mValue;

        /// <summary>The levels gained.</summary>
        public int mLevel;
    }
}
