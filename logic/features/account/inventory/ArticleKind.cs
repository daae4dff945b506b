namespace Tavoro.Hotfix;

/// <summary>The values of an article's <c>MainType</c> that rules depend on.</summary>
public static class ArticleKind
{
    public const int Currency = 1;
    public const int ExchangeCurrency = 30;
    public const int Ticket = 31;
}
