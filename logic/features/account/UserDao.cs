namespace Tavoro.Hotfix;

/// <summary>The player's own record.</summary>
public sealed class UserDao
{
    /// <summary>Whether numbers from 1e15 on show an exponent in place of letters; static, so that showing a number creates no store.</summary>
    public static bool ScientificNum { get; set; } = true;
}
