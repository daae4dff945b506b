namespace Tavoro.Hotfix;

// What the server has delivered. Articles have reached the inventory by then; gold and MP are the client's to credit.
public sealed partial class MallDao
{
    /// <summary>What was delivered while the tutorial or a round had the screen.</summary>
    readonly List<MallRspData> heldRewards = [];

    /// <summary>The deliveries that have brought gold in this session.</summary>
    readonly HashSet<long> receipts = [];

    /// <summary>The latest delivery of gold that this session has credited; 0 for none.</summary>
    public long LastReceipt { get; private set; }

    /// <summary>Shows goods in the rewards popup, behind those that it is showing and after a guide or round. It credits nothing.</summary>
    public void ShowRewards(NetArray<MallRspData> goods)
    {
        if (GuideHooks.Instance.Guiding || Foreground.IsRoundRunning)
        {
            goods.Value?.ForEach(Hold);
            Foreground.AfterRound(ShowHeldRewards);
            return;
        }

        // A popup that is still loading hears nothing yet, and would not open a second time.
        if (GameEntry.UI.IsLoadingUIForm(UIFormId.MallArticleForm))
        {
            Timers.After(Scope.Session, 0, () => ShowRewards(goods), realTime: true);
            return;
        }

        PushNow(Constant.Notification.EventId_ShowMall, userData: goods);
        if (!UiManager.Instance.HasForm(UIFormId.MallArticleForm))
            Foreground.ShowAnswer(() => UiManager.Instance.ShowForm(UIFormId.MallArticleForm, goods));
    }

    /// <summary>Shows in one popup all that has waited, unless the tutorial still runs.</summary>
    public void ShowHeldRewards()
    {
        if (heldRewards.Count == 0 || GuideHooks.Instance.Guiding) return;

        NetArray<MallRspData> goods = new([.. heldRewards]) { mType = (int)RewardShow.Popup };
        heldRewards.Clear();
        ShowRewards(goods);
    }

    /// <summary>Has the next gold reports name a receipt; its gold is to be credited at once.</summary>
    public void KeepReceipt(long receipt) => LastReceipt = Math.Max(LastReceipt, receipt);

    /// <summary>Credits an entry of gold, MP or the pig's attack; any other is held already.</summary>
    public void Credit(MallRspData goods)
    {
        if (goods.mType == MallRspData.Gold) CreditGold(goods);
        else if (goods.mType == MallRspData.MP) UserDao.Instance.AddMP(goods.mCount);
        else if (goods.mType == MallRspData.PigAttack) BattleDao.Instance.PigFireFastAutoAttack();
    }

    void Hold(MallRspData goods)
    {
        if (heldRewards.Find(held => held.mId == goods.mId && held.mType != MallRspData.Gold) is { } same) same.Restate(same.Amount + goods.Amount);
        else heldRewards.Add(goods);
    }

    void RecDelivery(MallRspOrderData delivery)
    {
        if (delivery.mOrderList is { } paid)
        {
            mCurOrderTime = 0;
            paid.ForEach(ChargeRewardSuccess);
            if (delivery.Items.Count == 0) UiManager.Instance.ShowTips("已到账，没有扣真钱");
        }

        KeepReceipt(delivery.mReceipt);
        if (delivery.mReceipt > 0 && !receipts.Add(delivery.mReceipt))
        {
            // The server can't know what a broken link has swallowed, and delivers it again.
            delivery.Value?.RemoveAll(goods => goods.mType == MallRspData.Gold);
            if (delivery.Items.Count == 0) return;
        }

        SendRewardMallRec(delivery);
    }

    void SendRewardMallRec(NetArray<MallRspData> delivery)
    {
        GMDebug.Log($"返回获得商品:{delivery.Items.Count}");
        if (delivery.Items.Count == 0)
        {
            GMDebug.Log("返回获得商品错误，无商品内容！");
            return;
        }

        foreach (var goods in delivery.Items) Credit(goods);

        GMDebug.Log($"返回展示类型：{delivery.mType}");
        var show = (RewardShow)delivery.mType;
        if (show is RewardShow.Popup or RewardShow.TenDraw)
        {
            ShowRewards(delivery);
            return;
        }

        var byKind = delivery.Items.ToLookup(goods => goods.mType == MallRspData.Gold);
        if (show == RewardShow.Flight) GoodsFlight.Start(byKind[false]);
        if (byKind.Contains(true)) GoldFlight.Start(byKind[true].Aggregate(BigNum.zero, (sum, gold) => sum + gold.StatedGold()));
    }

    void CreditGold(MallRspData goods)
    {
        GMDebug.LogWarning($"返回 mGoodsId{goods.mGoodsId}");
        GMDebug.LogWarning($"返回 mId{goods.mId}");
        var (worth, source) = GetUnitGoodsNum(goods.mGoodsId, goods.mCount);
        var amount = worth != BigNum.zero ? worth : goods.StatedGold();
        goods.mMoneyCount = amount.SaveString();
        UserDao.Instance.AddMoney(amount, source);
    }
}
