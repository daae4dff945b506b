namespace Tavoro.Hotfix;

/// <summary>The prizes of an accepted draw, which the player holds already and has yet to see.</summary>
/// <param name="show">How the popup presents them; left out, one prize pops in and several are revealed in turn.</param>
public sealed class DrawPrizes(IEnumerable<MallRspData> prizes, RewardShow? show = null)
{
    readonly NetArray<MallRspData> goods = new(prizes);
    readonly int session = Scope.Session.Epoch;

    /// <summary>Called when the popup is opened.</summary>
    public Action? Shown { get; init; }

    /// <summary>Opens the rewards popup in the next step, when all that is closing now is gone; not after a log-out.</summary>
    public void Show()
    {
        if (goods.Count == 0 || Scope.Session.Epoch != session) return;

        goods.mType = (int)(show ?? (goods.Count < 2 ? RewardShow.Popup : RewardShow.TenDraw));
        Timers.After(Scope.Session, 0, () =>
        {
            MallDao.Instance.ShowRewards(goods);
            Shown?.Invoke();
        }, realTime: true);
    }
}
