namespace Tavoro.Content;

/// <summary>Ends one check that has met, and reported, something it cannot read. The other checks go on.</summary>
sealed class CheckStoppedException : Exception
{
    /// <summary>Runs one check to its end or to its stop.</summary>
    public static void Contain<T>(Action<T> check, T subject)
    {
        try
        {
            check(subject);
        }
        catch (CheckStoppedException)
        {
            // The fault is on record already.
        }
    }
}
