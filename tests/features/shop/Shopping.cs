namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The steps that tests of things for sale share.</summary>
static class Shopping
{
    public const int Stone = 10013;

    /// <summary>Diamond packs by their price in yuan.</summary>
    public const int SixYuan = 40206001, ThirtyYuan = 40206003;

    public static double Stones => ArticleDao.Instance.GetArticleCount(Stone);

    extension(Game game)
    {
        /// <summary>Orders goods for real money and pays; gives the error with which the order was refused.</summary>
        public int PayFor(int goodsId)
        {
            var order = game.Ask(Command_BuyCharge, new MallSendData(goodsId));

            // A game that has skipped the login's screens names no area, and so hands no order to the desktop.
            if (order.Error == 0 && LoginDao.Instance.Area is null)
                MallDao.ToPayStatus(order.Read<MallRspOrderId>().mOrderId!, MallDao.PaySucceeded);
            game.Settle();
            return order.Error;
        }

        /// <summary>Says yes in the dialog that shows a pack.</summary>
        public void ConfirmPack() => game.Form(UIFormId.BuyGiftForm).Tap("Main/Buttons/Buy");
    }
}
