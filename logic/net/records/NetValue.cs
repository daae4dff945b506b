namespace Tavoro.Hotfix;

/// <summary>The base of the protocol's records. Public fields are the JSON keys.</summary>
public class NetValue
{
    /// <summary>Stands in the place of an answer's value, level or count when the server has said no.</summary>
    public const int Refused = -1;

    public int mError;

    /// <summary>The outcome: 0 is success, above 0 a row of the error table, below 0 a failure on the client's side.</summary>
    public int Error => mError;
}
