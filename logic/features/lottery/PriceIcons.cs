namespace Tavoro.Hotfix;

/// <summary>The pictures beside the prices of draws and packs.</summary>
static class PriceIcons
{
    public const string Diamond = "Common_Icon/common_icon_diamon";
    public const string Gold = "Common_Icon/common_icon_goldcoin";
    public const string Money = "Common_Icon/common_icon_renminbi";
    public const string Ticket = "Common_Icon/activity_icon_ticket";
}
