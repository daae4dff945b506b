using System.Security.Cryptography;
using System.Text;

namespace Tavoro.Server;

/// <summary>One answer to "playerLogin". Its socket address carries a ticket, which is how a connection proves whose it is.</summary>
sealed class Login
{
    public string TicketHash = "";

    /// <summary>Whether it has been given a snapshot.</summary>
    public bool HasEntered;
}

/// <summary>What proves who plays an account, saved under the account's key. Secrets are kept only as hashes.</summary>
[Saved("credentials")]
sealed class Credentials
{
    const int Remembered = 16;
    const int TicketLength = 32;

    /// <summary>Of the first session token seen for the account.</summary>
    public string TokenHash = "";

    /// <summary>Of the devices that have shown the token, oldest first.</summary>
    public List<string> DeviceHashes = [];

    /// <summary>The latest logins, oldest first.</summary>
    public List<Login> Logins = [];

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    public bool Trusts(string deviceId) => DeviceHashes.Contains(Hash(deviceId));

    public void Trust(string deviceId)
    {
        if (!Trusts(deviceId)) Append(DeviceHashes, Hash(deviceId));
    }

    /// <summary>Begins a login and gives its ticket.</summary>
    public string IssueTicket()
    {
        var ticket = RandomNumberGenerator.GetHexString(TicketLength);
        Append(Logins, new Login { TicketHash = Hash(ticket) });
        return ticket;
    }

    static void Append<T>(List<T> latest, T item)
    {
        latest.Add(item);
        if (latest.Count > Remembered) latest.RemoveAt(0);
    }
}
