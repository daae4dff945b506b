using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The player's gold. The number is always the true one; only its coin and its glow react to what arrives.</summary>
sealed class HomeMoneyCounter(Node node) : HomeDisplay
{
    const float ShakeSeconds = 0.3f;

    readonly Text moneyText = node.Find<Text>("MoneyText");
    readonly Node coin = node.Find("MoneyText/GoldImage");
    readonly Node glow = node.Find("Glow");
    Job? goldShake;

    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_RefreshMoney, Refresh);
        events.On(EventId_Home, HomeFlyGodEnd, OnCoinArrived);
        coin.Swell = 1;
        glow.Alpha = 0;
        Refresh();
    }

    void Refresh() => moneyText.Value = UserDao.Instance.Money.Show(isCurrency: true);

    // Dropped gold is announced only once a second, and a coin that lands without a change of the number would look lost.
    void OnCoinArrived()
    {
        Refresh();
        if (goldShake is { IsRunning: true }) return;

        goldShake = coin.Pulse(0.35f, ShakeSeconds);
        glow.Alpha = 1;
        glow.FadeTo(0, ShakeSeconds);
    }
}
