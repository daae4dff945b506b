/*
 * Sells one ticket article for diamonds. OnOpen turns the id into its ticket and article rows
 * first, since RefreshBuyNum and Buy read both; an id without a ticket row closes the form before
 * anything is subscribed. The remaining count is drawn at once from what GameCenterDao holds, and
 * again with each RefreshCanBuyTicket notice.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Buys one ticket for diamonds. It is told the ticket's article id.</summary>
public sealed class MiniGameTicketForm(Node root) : UIBaseForm
{
    readonly Button buyButton = root.Find<Button>("Content/Buy");
    GMTicketInfo ticketInfo = null!;
    GMArticleInfo articleInfo = null!;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Content/Close");
        Node.OnClick("Content/Buy", Buy);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (HotfixGameEntry.DataTable.Find<GMTicketInfo>(Link.DataOf<int>(userData)) is not { } ticket)
        {
            CloseQuietly();
            return;
        }

        ticketInfo = ticket;
        articleInfo = HotfixGameEntry.DataTable.Row<GMArticleInfo>(ticket.Id);
        // Subscribed before CheckTicket, so that a notice raised during that call would be heard
        // too.
        Events.On(EventId_GameCenter, RefreshCanBuyTicket, RefreshBuyNum);
        Node.SetText("CommonBg2/Bg/Text", $"购买{articleInfo.Name}");
        Node.SetText("Content/Buy/Num", new BigNum(articleInfo.DiamondCost).Show(isCurrency: true));
        Node.SetImage("Content/Bg/Image", ticket.Icon);
        GameCenterDao.Instance.CheckTicket(ticket.Id, ticket.ActivityId);
        RefreshBuyNum();
    }

    void RefreshBuyNum()
    {
        var left = GameCenterDao.Instance.GetTrickCanBuy(ticketInfo.Id);
        Node.SetText("Content/Tips", $"剩余购买次数：{left}/{ticketInfo.MaxBuy}");
        buyButton.SetDisable(left == 0);
    }

    void Buy()
    {
        // With too few diamonds nothing is sent and the form stays open; otherwise it closes
        // without waiting for the server's answer.
        if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, articleInfo.DiamondCost)) return;
        GameCenterDao.Instance.BuyTicket(ticketInfo.Id, ticketInfo.ActivityId);
        Close();
    }
}
