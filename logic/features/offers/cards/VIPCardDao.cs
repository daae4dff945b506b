using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.VIPCardContentData;

namespace Tavoro.Hotfix;

/// <summary>The player's privilege cards, and the bonuses of those that are owned.</summary>
public sealed partial class VIPCardDao : BaseDao<VIPCardDao>
{
    /// <summary>The requests of <see cref="VIPCardSend"/>.</summary>
    public const int PullGroup = 1, BuyCard = 2, ClaimAward = 3;

    const float CheckSeconds = 5;

    /// <summary>By id, in the order in which they first came.</summary>
    readonly OrderedDictionary<int, VIPCardContentData> cards = [];

    Job? expiry;

    IEnumerable<VIPCardContentData> ActiveCards => cards.Values.Where(card => card is { mType: AttributeGroup, mPossess: Owned });

    public override void InitData()
    {
        index = HaveTempPropertySystemType.VipCard;
        On<VIPCardData>(Command_RefreshVIPCardData, RecList);
        On<BuyVIPCard>(Command_BuyVip, RecBuy);
        On<GetAward>(Command_GetVipEveryDayAward, RecAward);
        On<VIPCardContentData>(Command_RefreshVIPCardOneData, RecCard);
    }

    public override void Init()
    {
        RstData();
        VIPCardSend(PullGroup, AttributeGroup);
        VIPCardSend(PullGroup, AdvertGroup);
        expiry = Timers.Every(Scope.Session, CheckSeconds, CheckCardTime);
    }

    public override void RstData()
    {
        cards.Clear();
        expiry?.Cancel();
    }

    /// <summary>Sends a request; <paramref name="y"/> is the group to list, or the card to buy or to claim from.</summary>
    public void VIPCardSend(int x, int y)
    {
        switch (x)
        {
            case PullGroup:
                GMDebug.Log($"获取VIP数据：{y}");
                Query(Command_RefreshVIPCardData, new NetIntValue(y));
                break;
            case BuyCard:
                GMDebug.Log($"购买特权卡：{y}");
                if (GetVIPCardContentData(y) is { mPriceType: PrizesData.RealMoney } card) MallDao.Instance.BuyChargeGoods(card.mBuyId);
                else Send(Command_BuyVip, new NetIntValue(y));
                break;
            case ClaimAward:
                Send(Command_GetVipEveryDayAward, new NetIntValue(y));
                break;
        }
    }

    public VIPCardContentData? GetVIPCardContentData(int id) => cards.GetValueOrDefault(id);

    /// <summary>The ids of a group's cards; the trial is gone once it has expired.</summary>
    public List<int> GetVIPCardContentAllData(int group) =>
        [.. cards.Values.Where(card => card.mType == group && card is not { mId: (int)VIPCardType.FreeCard, mPossess: > Owned })
            .Select(card => card.mId)];

    /// <summary>Whether the player holds a card.</summary>
    public bool CheckCardStatus(VIPCardType type) => GetVIPCardContentData((int)type) is { mPossess: Owned };

    /// <summary>Whether the player holds a card that skips adverts.</summary>
    public bool HaveAdCard() => cards.Values.Any(card => card is { mType: AdvertGroup, mPossess: Owned });

    public bool IsLifeCard(int id) => (VIPCardType)id is VIPCardType.RechargeLife or VIPCardType.AdvertisementLife;

    /// <summary>How many cards give their bonuses now.</summary>
    public int GetSkillList() => ActiveCards.Count();

    public int GetStartLevel(int id) => GetVIPCardContentData(id)?.mStartLevel ?? 0;

    /// <summary>What a card adds to a property; 0 for nothing.</summary>
    public int GetVipData(int id, int pid) => GetVIPCardContentData(id)?.mAttributeGain.Find(bonus => bonus.pid == pid)?.values ?? 0;

    /// <summary>The tabs of the card form.</summary>
    public List<VIPEnterData> GetVIPEnterData() =>
        [new(AttributeGroup, EnumSystemId.VipCardMonthly), new(AdvertGroup, EnumSystemId.VipCardNoAds)];

    /// <summary>Hands the bonuses of the owned cards to the power totals. Amounts of one property add up, also those of a factor.</summary>
    public void RefreshVIPAttribute()
    {
        GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.StartVIPCountDownTime, ActiveCards.Any()));
        PushProperty(ActiveCards.SelectMany(card => card.mAttributeGain).GroupBy(bonus => bonus.pid, bonus => bonus.values)
            .ToDictionary(amounts => amounts.Key, amounts => new PropertyInfo(amounts.Key, new(amounts.Sum(), 0))));
    }

    void RecList(VIPCardData list)
    {
        foreach (var card in list.mVIPCardContentDataList) cards[card.mId] = card;
        if (list.mId == AttributeGroup) RefreshVIPAttribute();
        Push(EventId_RefreshVIPCardData, userData: list.mId);
        Push(EventId_LoadingOpenForm, userData: UIFormId.VIPCardForm);
    }

    void RecBuy(BuyVIPCard reply)
    {
        GMDebug.Log(reply.mValue == NetValue.Refused ? $"购买VIP失败：{reply.mId}" : $"购买VIP成功：{reply.mId}");
        if (reply.mValue == NetValue.Refused) return;

        if (reply.mId > (int)VIPCardType.FreeCard) PushTaskEvent(TaskEvent.CardsBought, 1);
        if (GetVIPCardContentData(reply.mId) is { } card)
        {
            card.mPossess = Owned;
            card.mAllowGetAward = AwardTaken;
            card.mBuyStartTime = reply.mStartTime;
            card.mBuyFinishTime = reply.mFinishTime;
            card.mStartLevel = reply.mStartLevel;
        }
        RefreshVIPAttribute();
        Push(EventId_BuyVIPCardSuccess, userData: reply.mId);
    }

    void RecAward(GetAward reply)
    {
        GMDebug.Log(reply.mValue == NetValue.Refused ? $"领取奖励失败：{reply.mId}" : $"领取奖励成功：{reply.mId}");
        if (reply.mValue == NetValue.Refused) return;

        GetVIPCardContentData(reply.mId)?.mAllowGetAward = AwardTaken;
        Push(EventId_GetVIPAwardSuccess, userData: reply.mId);
    }

    // A card that was paid in real money comes this way: an open form must stop offering it.
    void RecCard(VIPCardContentData card)
    {
        cards[card.mId] = card;
        RefreshVIPAttribute();
        if (card.mPossess == Owned) Push(EventId_BuyVIPCardSuccess, userData: card.mId);
        else Push(EventId_RefreshVIPCardData, userData: card.mType);
    }
}

/// <summary>A tab of the card form: its group, and the feature that names it.</summary>
public sealed record VIPEnterData(int Id, EnumSystemId SystemId);
