namespace Tavoro.Hotfix;

/// <summary>The player's own record.</summary>
public sealed class UserDao
{
    /// <summary>Whether numbers from 1e15 on show an exponent, not letters; static, so that showing a number makes no store.</summary>
    public static bool ScientificNum { get; set; } = true;
}
