namespace Tavoro.Hotfix;

// What the client works out for a record of its roster. None of it travels.
public sealed partial class MercenaryItemData
{
    BigNum sumDps, hasEquipMultipleSumDps;
    Job? timer;

    public GMMercenaryInfoExt Info { get; init; } = null!;

    /// <summary>The discounted price of the next step.</summary>
    public BigNum Cost { get; private set; }

    /// <summary>The attack at level 1 of the present tier.</summary>
    public BigNum BasicAttack => Info.BasicAttacks[mReincarnation];

    /// <summary>The damage from tier and level alone.</summary>
    public BigNum BasicDps { get; private set; }

    /// <summary><see cref="BasicDps"/> with the factors of its own two pieces of equipment.</summary>
    public BigNum MultipleDps { get; private set; }

    /// <summary><see cref="MultipleDps"/> with the factors of all mercenaries and of its profession.</summary>
    public BigNum SumDps => UpdateDps().sumDps;

    /// <summary><see cref="SumDps"/> with the factor of the equipment's sets: what one hit deals.</summary>
    public BigNum HasEquipMultipleSumDps => UpdateDps().hasEquipMultipleSumDps;

    /// <summary>Whether <see cref="SumDps"/> must be worked out anew when it is next read.</summary>
    internal bool isNeedUpdateSumDps { get; set; }

    /// <summary>Follows a change of tier, level or equipment.</summary>
    public void UpdateBasicDps()
    {
        BasicDps = HeroPower.Grow(BasicAttack, mLevel);
        UpdateMultipleDps();
    }

    /// <summary>Follows a change of equipment.</summary>
    public void UpdateMultipleDps()
    {
        MultipleDps = BasicDps * MercenaryDao.OwnEquipMultiple(mConfigId);
        isNeedUpdateSumDps = true;
    }

    /// <summary>Follows a change of tier, level or discount.</summary>
    public void UpdateCost() => Cost = MercenaryDao.Instance.GetMercenaryCost(mConfigId, isDiscount: true);

    /// <summary>Starts the wait for the answer to a level-up, in place of any earlier one.</summary>
    public void SetTimer(float duration, Action onComplete)
    {
        CancelTimer();
        timer = Timers.After(Scope.Session, duration, onComplete);
    }

    public void CancelTimer() => timer?.Cancel();

    /// <summary>Whether a level-up waits for its answer.</summary>
    public bool IsTimer() => timer is { IsRunning: true };

    /// <summary>Makes it one that was never hired; only its highest tier stays.</summary>
    public void Reset()
    {
        Take(new() { mMaxReincarnation = mMaxReincarnation });
        CancelTimer();
        BasicDps = BigNum.zero;
        MultipleDps = BigNum.zero;
        Cost = BigNum.zero;
        isNeedUpdateSumDps = true;
    }

    /// <summary>Copies all that the server keeps, but for the id.</summary>
    internal void Take(MercenaryItemData sent)
    {
        mLevel = sent.mLevel;
        mReincarnation = sent.mReincarnation;
        mMaxReincarnation = sent.mMaxReincarnation;
        mSkillLevel = sent.mSkillLevel;
        mReceive = sent.mReceive;
        mIsUnlock = sent.mIsUnlock;
        mThreeSkillTimestamp = sent.mThreeSkillTimestamp;
        mThreeSkillRefreshCount = sent.mThreeSkillRefreshCount;
        mThreeSkillId = sent.mThreeSkillId;
        mThreeSkillLevel = sent.mThreeSkillLevel;
        mNewThreeSkillId = sent.mNewThreeSkillId;
        mNewThreeSkillLevel = sent.mNewThreeSkillLevel;
    }

    MercenaryItemData UpdateDps()
    {
        if (!isNeedUpdateSumDps) return this;

        var store = MercenaryDao.Instance;
        isNeedUpdateSumDps = false;
        sumDps = MultipleDps * store.GetMultiple(needMercenaryEquipMultiple: false)
            * store.GetProfessionMultiple(Info.Parent.ProfessionType);
        hasEquipMultipleSumDps = sumDps * MercenaryDao.SetMultiple;
        return this;
    }
}
