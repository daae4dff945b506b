namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Adds up what a player has gained and spent of each article, from the counts that the server pushes.</summary>
sealed class Ledger
{
    readonly Dictionary<int, double> held = [];
    readonly Dictionary<(int Article, string Cause), double> gains = [], costs = [];

    /// <summary>Every article that has come or gone.</summary>
    public IEnumerable<int> Articles => gains.Keys.Concat(costs.Keys).Select(entry => entry.Article).Distinct().Order();

    public double Gained(int article) => SourcesOf(article).Sum(source => source.Amount);

    public double Spent(int article) => UsesOf(article).Sum(use => use.Amount);

    /// <summary>Where an article came from, the richest source first.</summary>
    public IEnumerable<(string Cause, double Amount)> SourcesOf(int article) => Entries(gains, article);

    public IEnumerable<(string Cause, double Amount)> UsesOf(int article) => Entries(costs, article);

    /// <summary>Books what has come without a push, as with a login or a relive.</summary>
    public void TakeStock(string cause)
    {
        foreach (var row in ArticleDao.Instance.ArticleConfigs) Book(row.Id, ArticleDao.Instance.GetArticleCount(row.Id), cause);
    }

    public void Read(ServerReply reply, string cause)
    {
        if (reply.Command != Constant.SocketKey.Command_ArticleEditor) return;

        foreach (var article in reply.Read<NetArray<ArticleItemData>>().Items) Book(article.mID, article.mNum, cause);
    }

    static IEnumerable<(string, double)> Entries(Dictionary<(int Article, string Cause), double> side, int article) =>
        side.Where(entry => entry.Key.Article == article).OrderByDescending(entry => entry.Value)
            .Select(entry => (entry.Key.Cause, entry.Value));

    void Book(int article, double count, string cause)
    {
        var change = count - held.GetValueOrDefault(article);
        if (change == 0) return;

        var side = change > 0 ? gains : costs;
        side[(article, cause)] = side.GetValueOrDefault((article, cause)) + Math.Abs(change);
        held[article] = count;
    }
}
