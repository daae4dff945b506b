namespace Tavoro;

/// <summary>The base of the host's table rows and requests.</summary>
public abstract class GMModelBase : DataRowBase
{
    /// <summary>For a request the code of its reply, or <see cref="NetValue.RequestFailed"/>.</summary>
    public int ErrorCode { get; set; }

    protected override void ReadColumns(RowReader row) => throw new FormatException($"a {GetType().Name} is no row of a table");
}
