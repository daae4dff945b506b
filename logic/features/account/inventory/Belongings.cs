/*
 * Routes each question about holdings to the store that keeps the answer, and holds no state
 * itself.
 */
namespace Tavoro.Hotfix;

/// <summary>Answers the shared widgets from the stores.</summary>
sealed class Belongings : IBelongings
{
    public double CountOf(int articleId) => ArticleDao.Instance.GetArticleCount(articleId);

    /// <summary>
    /// Money and the relic stone are kept as big numbers in their own stores; other ids convert the
    /// plain count.
    /// </summary>
    public BigNum AmountOf(int articleId) => (ArticleType)articleId switch
    {
        ArticleType.Money => UserDao.Instance.Money,
        ArticleType.GodEquipStone => ArticleDao.Instance.GodEquipStone,
        _ => new(CountOf(articleId)),
    };

    public BigNum WorthOf(int goodsId, int count) => MallDao.Instance.GetUnitGoodsNum(goodsId, count).mNum;

    public GMPetInfo? PetOf(int raceId) => PetDao.Instance.GetGMPetInfoByRaceID(raceId);
}
