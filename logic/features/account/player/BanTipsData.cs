namespace Tavoro.Hotfix;

/// <summary>The notice that a player gets who is banned while playing.</summary>
public sealed class BanTipsData : NetValue
{
    public string mTitle = "";
    public string mContent = "";
}
