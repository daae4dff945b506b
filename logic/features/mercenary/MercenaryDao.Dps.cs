using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.EnumPropertyType;

namespace Tavoro.Hotfix;

// What the mercenaries deal, alone and together.
public sealed partial class MercenaryDao
{
    /// <summary>A batch of properties has changed a factor, or the discount.</summary>
    bool needUpdateSumBasicDps, needUpdateCost;

    /// <summary>The damage of all, without the sets' factor: what the hero's clicks and offline earnings share in.</summary>
    public BigNum SumDps { get; private set; }

    /// <summary>The damage of all, as it is dealt and shown.</summary>
    public BigNum HasEquipMultipleSumDps { get; private set; }

    /// <summary>The factor of both sets of equipment.</summary>
    internal static BigNum SetMultiple => Total(MercenaryEquipMultiple);

    /// <summary>The factor that all mercenaries share.</summary>
    public BigNum GetMultiple(bool needMercenaryEquipMultiple)
    {
        var multiple = Total(AllAttack) * Total(AllMercenaryAttack) * (BigNum.one + Total(GodEquipAttack));
        if (CrossServerLeagueDao.Instance.Status == EnumCrossServerLeagueStatus.Join)
            multiple *= Total(CrossServerLeagueAllAttack) * Total(CrossServerLeagueAllMercenaryAttack);
        return needMercenaryEquipMultiple ? multiple * SetMultiple : multiple;
    }

    /// <summary>The factor of an <see cref="EnumMercenaryType"/>.</summary>
    public BigNum GetProfessionMultiple(int type) => (EnumMercenaryType)type switch
    {
        EnumMercenaryType.Warrior => Total(WarriorAttack),
        EnumMercenaryType.Archmage => Total(ArchmageAttack),
        EnumMercenaryType.Archer => Total(ArcherAttack),
        _ => BigNum.one,
    };

    /// <summary>The damage of one hit of a mercenary.</summary>
    public BigNum GetMercenaryDps(int configId) => GetMercenary(configId)?.HasEquipMultipleSumDps ?? BigNum.zero;

    /// <summary>How often a mercenary attacks in a second.</summary>
    public float GetMercenaryAtkInterval(int id) =>
        HotfixGameEntry.DataTable.Row<GMMercenaryInfo>(id).AtkSpeed * (1 + (float)Total(MercenaryAttackSpeed));

    /// <summary>The damage of a mercenary at any tier and level, bare or with all factors but the sets'; 0 where there is none.</summary>
    public BigNum GetDpsByReincarnationAndLevel(int configId, int reincarnation, int level, bool isMultiple)
    {
        if (GetMercenary(configId)?.Info is not { } info || reincarnation < 0 || reincarnation >= info.BasicAttacks.Length)
            return BigNum.zero;

        var dps = HeroPower.Grow(info.BasicAttacks[reincarnation], level);
        if (!isMultiple) return dps;

        return dps * GetProfessionMultiple(info.Parent.ProfessionType) * OwnEquipMultiple(configId)
            * GetMultiple(needMercenaryEquipMultiple: false);
    }

    /// <summary>What one hit of a mercenary would deal at another tier and level.</summary>
    public BigNum GetEquipMultipleDpsByReincarnationAndLevel(int configId, int reincarnation, int level) =>
        GetDpsByReincarnationAndLevel(configId, reincarnation, level, isMultiple: true) * SetMultiple;

    /// <summary>The factor of a mercenary's own two pieces.</summary>
    internal static BigNum OwnEquipMultiple(int configId) =>
        MercenaryEquipDao.Instance.GetEquipMultipleByConfigId(configId)
        * MercenaryGodEquipDao.Instance.GetEquipMultipleByConfigId(configId);

    static BigNum Total(EnumPropertyType property) => TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    void ListenForPower()
    {
        Events.Add(TempPropertyItemUpdate, (_, e) => MarkStale((EnumPropertyType)int.Parse(((GMEventArgs)e).EventType!)));
        Events.On(TempPropertyUpdateCompleted, FinishPropertyChanges);
        Events.On<int>(EventId_MercenaryEquip, UpdateMercenaryDps);
        // The league's factors count only for one who has joined, and that is heard after the login.
        Events.On(EventId_CrossServerLeague, CrossServerLeagueInfo, UpdateSumDps);
    }

    void MarkStale(EnumPropertyType property)
    {
        needUpdateCost |= property is MercenaryUpgradeDiscount;
        needUpdateSumBasicDps |= property is AllAttack or AllMercenaryAttack or ArcherAttack or WarriorAttack or ArchmageAttack
            or GodEquipAttack or GodEquipNumAdd or CrossServerLeagueAllAttack or CrossServerLeagueAllMercenaryAttack
            or MercenaryEquipMultiple;
    }

    void FinishPropertyChanges()
    {
        if (Mercenaries.Count == 0) return;

        if (needUpdateCost)
        {
            foreach (var mercenary in Mercenaries) mercenary.UpdateCost();
        }
        if (needUpdateSumBasicDps || needUpdateCost) UpdateSumDps();
        needUpdateSumBasicDps = needUpdateCost = false;
    }

    void ForceUpdateAllMercenaryDps()
    {
        UpdatePro();
        UpdateSumDps();
    }

    void UpdateMercenaryDps(int configId)
    {
        GetMercenary(configId)?.UpdateBasicDps();
        UpdateSumDps();
    }

    // Always from the records: taking the strongest one out of a running sum would not bring back the shares that it had swallowed.
    void UpdateSumDps()
    {
        var sumBasicDps = BigNum.zero;
        foreach (var mercenary in Mercenaries)
        {
            mercenary.isNeedUpdateSumDps = true;
            if (mercenary.mLevel > 0) sumBasicDps += mercenary.MultipleDps * GetProfessionMultiple(mercenary.Info.Parent.ProfessionType);
        }
        SumDps = sumBasicDps * GetMultiple(needMercenaryEquipMultiple: false);
        HasEquipMultipleSumDps = SumDps * SetMultiple;
        Push(EventId_RefreshMercenaryDPS);
    }
}
