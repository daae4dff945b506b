/*
 * Draws one guild, in the list or as the player's own row. WorldBossRankLine shows rank, damage
 * and rewards, and a null is drawn as an empty guild with a text of its own.
 */
namespace Tavoro.Hotfix;

/// <summary>A guild in the world boss's ranking; null stands for a player without one.</summary>
sealed class UnionRankItem(Node node, bool isMy) : ItemRender<GMWorldBossData.UnionData?>(node)
{
    readonly WorldBossRankLine line = new(node, isMy);

    public override void Update()
    {
        var guild = Data ?? new();
        // Membership is asked first, so without a guild no row is marked as the player's own.
        var isOwn = UnionDao.Instance.IsInUnion && guild.mUnionId == UnionDao.Instance.mUnionData.mUnionId;
        line.Show(guild.mRank, WorldBossDao.Instance.Unions.Length, guild.mDamage, guild.mRewards, isOwn);
        Node.SetText("Null/Text", Data is null ? "未加入公会" : "还没有上榜");
        Node.SetText("TextName", RichText.Escape(guild.mUnionName));
        // Holds for null and for an empty list alike.
        Node.SetActive("TextNoneReward", guild.mRewards is not [_, ..]);
        Node.SetTotem("Head/Head", guild.mTotem);
    }
}
