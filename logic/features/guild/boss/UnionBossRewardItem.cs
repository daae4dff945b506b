namespace Tavoro.Hotfix;

/// <summary>A reward of the guild's boss with its amount; for contribution, what a fight would pay just now.</summary>
public sealed class UnionBossRewardItem(Node node) : ItemRender<RewardData>(node)
{
    public override void Update()
    {
        Node.SetImage("Image", HotfixGameEntry.DataTable.Row<GMGoodsInfo>(Data.gid).Icon);
        Node.SetText("Image/Text", Data.nums >= 1 ? $"X{Data.GetBigNum()}" : $"{UnionDao.Instance.BossContribution}");
    }
}
