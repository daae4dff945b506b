namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The steps that tests of things for sale share.</summary>
static class Shopping
{
    public const int Stone = 10013;

    /// <summary>Diamond packs by their price in yuan.</summary>
    public const int SixYuan = 40206001, ThirtyYuan = 40206003;

    public static double Diamonds => ArticleDao.Instance.Diamond;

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

        public void OnServer(Action<Player> deed)
        {
            game.Server.For(game.Role, deed);
            game.Settle();
        }

        public void GiveDiamonds(int count) => game.OnServer(player => Inventory.Give(player, ArticleType.Diamond, count));

        /// <summary>Tells the server alone that a level is reached.</summary>
        public void SaveLevel(int level) => game.Ask(Command_SaveMapLevel, new UserSendData { mLevel = level, mDps = "0" });

        /// <summary>Lets time pass unplayed, and then lets the server hear from the player.</summary>
        public void Skip(TimeSpan time)
        {
            game.Device.Sleep(time);
            game.Ask(Command_HeartBeat);
            game.Settle();
        }

        /// <summary>Waits for the popup of a delivery, and closes it.</summary>
        public void DismissRewards()
        {
            game.Form(UIFormId.MallArticleForm);
            game.Close(UIFormId.MallArticleForm);
        }

        /// <summary>Says yes in the dialog that shows a pack.</summary>
        public void ConfirmPack() => game.Form(UIFormId.BuyGiftForm).Tap("Main/Buttons/Buy");

        /// <summary>Says yes to a question.</summary>
        public void Agree() => game.Form(UIFormId.TipsForm).Tap("Main/DefaultButton/Enter");

        public int CountSent(string command) => game.Sent.Count(message => message.Command == command);
    }
}
