namespace Tavoro.Hotfix;

/// <summary>The page of a rebate that the store asks for by itself: rules, time left, the button that buys it, and its tiers.</summary>
public abstract class RebatePage<TTier>(Node node, Func<Node, ItemRender<TTier>> makeRow) : ActivityBase(node)
{
    readonly ItemList<TTier> tiers = new(node.Find("Scroll View"), makeRow);
    readonly Text timer = node.Find<Text>("Timer");
    readonly Node timerPlate = node.Find("Plate");

    protected static WelfareDao Store => WelfareDao.Instance;

    /// <summary>Null until the server has answered.</summary>
    protected abstract Rebate? Current { get; }

    /// <summary>The line of the count-down; read once a second until the end, if there is one.</summary>
    protected abstract string TimeLeft { get; }

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        Node.SetText("TimerBg/Content", WelfareNodeInfo.RulesOf(Link.DataOf<int>(userData)));
        Pull();
        UpdateData();
        tiers.ScrollTo(IsUnclaimed);
    }

    /// <summary>Asks for the rebate, at every opening. Drawing never asks, or each answer would bring the next.</summary>
    protected abstract void Pull();

    protected abstract bool IsUnclaimed(TTier tier);

    protected override void Init() => Node.OnClick("Button", OnBuy);

    protected override void AddEvent()
    {
        Events.On(Constant.Notification.EventId_WelfareBuyRebate, UpdateData);
        Timers.Every(Scope, 1, RefreshTimer);
    }

    protected void UpdateData()
    {
        Node.SetActive("Button", Current is { IsBought: false });
        Node.SetText("Button/Text", $"￥{Current?.Yuan}");
        tiers.Show(Current?.Tiers ?? []);
        RefreshTimer();
    }

    void RefreshTimer()
    {
        timerPlate.Active = GMTimeUtils.CurrentTimeMillis() <= Current?.FinishTime;
        timer.Value = timerPlate.Active ? TimeLeft : "";
    }

    void OnBuy()
    {
        if (Current is { IsBought: false } rebate) MallDao.Instance.BuyChargeGoods(rebate.BuyId);
    }

    /// <summary>What the records of the rebates have in common.</summary>
    protected sealed record Rebate(int BuyId, float Yuan, bool IsBought, long FinishTime, List<TTier> Tiers);
}
