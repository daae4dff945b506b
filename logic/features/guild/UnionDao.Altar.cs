using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// What the altar gives, and what it is given.
public sealed partial class UnionDao
{
    const int AttackSpeedParam = 26;

    /// <summary>The altar strikes as this mercenary would.</summary>
    const int AltarMercenary = 20;

    bool hasAltarUnit;

    /// <summary>The altar's attacks a second.</summary>
    public float AltarAtkSpeed { get; private set; }

    /// <summary>What the world boss has granted to the guild, while it lasts.</summary>
    public static KeyValuePair<int, double>? WorldBossBuff =>
        UserDao.Instance.GetGameData(EnumGameData.WorldBossUnionBuff) == 1 ? ParamDao.Instance.WorldBossUinonBuff : null;

    /// <summary>The row of the altar's level; null outside a guild.</summary>
    public GMAltarQuiltyInfo? AltarRow => Record.mUnionId > 0 ? HotfixGameEntry.DataTable.Find<GMAltarQuiltyInfo>(GetUnionLevel()) : null;

    /// <summary>The blow of an altar of a level, before all bonuses.</summary>
    public static BigNum BaseDamage(GMAltarQuiltyInfo level) =>
        MercenaryDao.Instance.GetDpsByReincarnationAndLevel(AltarMercenary, level.RebornNum, level.MercenaryLevel, isMultiple: false);

    /// <summary>The damage of one blow of the altar.</summary>
    public BigNum GetAltarDps() =>
        AltarRow is { } level ? BaseDamage(level) * Total(EnumPropertyType.AltarAddRoi) * Total(EnumPropertyType.UnionAddRoi) : BigNum.zero;

    /// <summary>The entry for the guild's altar in a list that runs parallel to the altars' entity types; else the first.</summary>
    public int OfAltar(IReadOnlyList<int> ids) => ids[Math.Max(ParamDao.Instance.AltarEntiyIds.ToList().IndexOf(Record.mTotemEntiyId), 0)];

    /// <summary>The price of the player's next donation of a kind.</summary>
    public double DonationCost(DonationKind kind) => HotfixGameEntry.DataTable.DonationCost(kind, Record.DonationsOf(kind));

    /// <summary>Works out the attack speed anew, and tells the altar's unit.</summary>
    public void CalAltarAtkSpeed()
    {
        AltarAtkSpeed = ((float)Total(EnumPropertyType.AltarAttackSpeed) + 1) * ParamDao.Instance.GetFloatValue(AttackSpeedParam);
        GMNotification.Fire(this, AltarEventArgs.Create(AltarEventType.UpdateAltar));
    }

    /// <summary>Hands the guild's bonuses to the power totals; outside a guild there are none.</summary>
    public void UpdatePro()
    {
        var dicPro = new Dictionary<int, PropertyInfo>();
        if (AltarRow is { } level)
        {
            dicPro.AddExt(new PropertyInfo((int)EnumPropertyType.ReliveKeptShare, level.KitRebornLayer));
            if (WorldBossBuff is { } buff) dicPro.AddExt(new PropertyInfo(buff.Key, buff.Value));
        }

        PushProperty(dicPro);
    }

    /// <summary>Makes a donation, whose price the caller has checked. Only the answer brings the price of the next of its kind.</summary>
    public void UnionDonate(DonationKind kind)
    {
        if (Unanswered<SendUnionAltar>(Command_UnionDonate).Any(donation => donation.mType == kind)) return;

        BigNum price = DonationCost(kind);
        if (kind != DonationKind.Gold) Send(Command_UnionDonate, new SendUnionAltar(kind));
        else UserDao.Instance.BuyWithGold(Command_UnionDonate, new SendUnionAltar(kind, price.Key, price.JingDu), price);
    }

    /// <summary>Donates relic dust and diamonds at once.</summary>
    public void AllDonate() => Send(Command_AllDonate);

    static BigNum Total(EnumPropertyType property) => TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    void ListenForAltar()
    {
        On<BackIntValue>(Command_UnionDonate, reply =>
        {
            UpdatePro();
            Push(EventId_UnionDonate, "", reply);
        });
        Events.On(TempPropertyItemUpdate, $"{(int)EnumPropertyType.AltarAttackSpeed}", CalAltarAtkSpeed);
        Events.On<int>(EventId_GameData, GameDataUpdate, counter =>
        {
            if (counter == (int)EnumGameData.WorldBossUnionBuff) UpdatePro();
        });
    }

    void ShowAltarUnit(bool isShown)
    {
        if (isShown == hasAltarUnit) return;

        hasAltarUnit = isShown;
        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.CreateAltar, isShown));
    }
}
