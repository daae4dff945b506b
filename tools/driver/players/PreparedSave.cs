namespace Tavoro.Driver;

/// <summary>The files of a server on which a prepared player has played.</summary>
sealed class PreparedSave(Dictionary<string, byte[]> files)
{
    /// <summary>The account that plays it, and its token.</summary>
    public const string LoginId = "tester", Token = "token-of-tester";

    const string Accounts = $$"""{ "default": { "uid": "{{LoginId}}", "token": "{{Token}}" } }""";

    /// <summary>Whether a profile has been given a prepared player already.</summary>
    public static bool IsIn(string profile) => File.Exists(AccountsOf(profile)) && File.ReadAllText(AccountsOf(profile)).Contains(Token);

    /// <summary>Reads the folder of a server that is not running.</summary>
    public static PreparedSave From(string serverFolder) =>
        new(new DirectoryInfo(serverFolder).GetFiles().ToDictionary(file => file.Name, file => File.ReadAllBytes(file.FullName)));

    /// <summary>Puts the account into a profile, and the save into the folder of a server that has yet to start.</summary>
    public void Install(string profile, string serverFolder)
    {
        Directory.CreateDirectory(serverFolder);
        foreach (var (file, bytes) in files) File.WriteAllBytes(Path.Combine(serverFolder, file), bytes);
        File.WriteAllText(AccountsOf(profile), Accounts);
    }

    static string AccountsOf(string profile) => Path.Combine(profile, "accounts.json");
}
