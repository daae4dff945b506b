using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// What pets add to the player's power, and how the one in battle fights.
public sealed partial class PetDao
{
    const int RelicProperty = (int)EnumPropertyType.RelicStoneAdd, CollectionFactor = 2;
    const int LevelsPerRestingPercent = 5, AllPercent = 100;

    /// <summary>The least that a factor of a resting pet comes to.</summary>
    const float LeastFactor = 1.01f, LeastPercentFactor = 101;

    /// <summary>The damage of one blow of the battle pet; zero while there is none.</summary>
    public BigNum PetDps { get; private set; }

    /// <summary>Whether the bonus of the collection has been granted in this session.</summary>
    public bool PetBuffActive { get; private set; }

    /// <summary>The active skill of the battle pet, or null.</summary>
    public PetSkillData? petSkillData { get; private set; }

    /// <summary>The percent of its properties that a pet gives while it rests.</summary>
    public static int SleepActivePercent(int level) => Math.Min(AllPercent, (level - 1) / LevelsPerRestingPercent + 1);

    /// <summary>The power of the level by which a pet's property of this index grows.</summary>
    public static float PropertyLevelRoi(int propertyIndex) =>
        propertyIndex switch { 1 => 1.22f, 2 => 1.25f, 3 => 1.3f, 4 => 1.35f, _ => 1.2f };

    /// <summary>The full properties of a row of the pet table at a level.</summary>
    public static PropertyInfo[] PropertiesOf(GMPetInfo row, int level) =>
        [.. row.Para.Select((first, i) => new PropertyInfo(row.Affix[i], first * MathF.Pow(level, PropertyLevelRoi(i))))];

    /// <summary>A pet's damage, which follows the hero's.</summary>
    public BigNum CalPetDps(int quality, int level, BigNum baseAttack)
    {
        var plain = BattleDao.Instance.HeroDps * Total(EnumPropertyType.PetDamage) * baseAttack;
        var (growth, multiplier) = quality switch
        {
            1 => (1.5 + level / 6000.0, 2f),
            2 => (1.5 + level / 1000.0, 10f),
            3 => (2 + level / 1000.0, 100f),
            4 => (3 + level / 45.0, 1000f),
            5 => (300 + 6.0 * level, 10000f),
            _ => (1.0, 1f),
        };
        return plain * (BigNum.Pow(growth, level) * multiplier);
    }

    /// <summary>The damage of a race at the player's level and rank. For the battle pet it also renews <see cref="PetDps"/>.</summary>
    public BigNum GetPetDps(int petRaceId)
    {
        var dps = GetGMPetInfoByRaceID(petRaceId) is { } row ? CalPetDps(row.Quality, LevelOf(petRaceId), new(row.Attack)) : BigNum.zero;
        if (petRaceId != Record.mBattlePetId || dps == PetDps) return dps;

        PetDps = dps;
        PushNow(EventId_RefreshPetDps);
        return dps;
    }

    /// <summary>Lets the battle pet follow the hero's damage.</summary>
    public void UpdatePetDps() => GetPetDps(Record.mBattlePetId);

    /// <summary>The blows a second of the battle pet; 0 while there is none.</summary>
    public float GetPetAtkSpeed() =>
        (GetGMPetInfoByRaceID(Record.mBattlePetId)?.Speed ?? 0) * ((float)Total(EnumPropertyType.PetAttackSpeed) + 1);

    /// <summary>The properties of a race: in full for the battle, else the share that it gives while it rests.</summary>
    public PropertyInfo[] GetPetParas(int id, bool isBattle)
    {
        if (GetGMPetInfoByRaceID(id) is not { } row) return [];

        var properties = PropertiesOf(row, LevelOf(id));
        if (isBattle) return properties;

        foreach (var property in properties)
        {
            property.Value *= (float)SleepActivePercent(LevelOf(id)) / AllPercent;
            if (property.SymbolType != PropertyInfo.Multiplicative) continue;

            var isPercent = PropertyInfo.GetInfo(property.Id).ProType == PropertyInfo.Percent;
            property.Value = BigNum.Max(property.Value, isPercent ? LeastPercentFactor : LeastFactor);
        }
        return properties;
    }

    public PetSkillData? GetPetSkillData() => petSkillData;

    /// <summary>Hands the properties of all pets to the power totals.</summary>
    public void LoadPetProperty()
    {
        var all = new Dictionary<int, PropertyInfo>();
        foreach (var property in Record.mPetItemDataList.SelectMany(pet => GetPetParas(pet.mID, pet.mID == Record.mBattlePetId)))
            all.AddExt(property);
        PushProperty(all, HaveTempPropertySystemType.Pet);
    }

    /// <summary>Grants the bonus of the collection, once it is large enough.</summary>
    public void LoadPetCollectProperty()
    {
        if (PetBuffActive || Record.mUnlockNum < ParamDao.Instance.GetIntValue(PetRules.CollectionParam)) return;

        PetBuffActive = true;
        PushProperty(new() { [RelicProperty] = new(RelicProperty, CollectionFactor) }, HaveTempPropertySystemType.PetCollect);
    }

    /// <summary>Works out the battle pet's skill, fed or not: a passive one goes to the power totals, an active one to the unit.</summary>
    public void InitPetSkill()
    {
        if (BattlePet is not { } pet || GetGMPetInfoByRaceID(pet.mID) is not { } row) return;

        var (skill, numbers) = (GetPetSkillInfoByRaceId(pet.mID), pet.IsFed ? row.FeedSkillParam : row.SkillParam);
        var passive = new Dictionary<int, PropertyInfo>();
        if (skill is { ProPertyId: > 0 }) passive.AddExt(new(skill.ProPertyId, numbers[0]));
        petSkillData = skill is { ProPertyId: < 1 } ? PetSkillData.Of((EnumPetSkillType)skill.SkillType, numbers) : null;

        PushProperty(passive, HaveTempPropertySystemType.PetSkill);
        GMNotification.Fire(this, PetEventArgs.Create(PetEventType.InitPetSkill, petSkillData));
    }

    /// <summary>Another pet fights now, or the same at another rank: the field, the forms and the power all follow.</summary>
    public void OnChangePet()
    {
        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.ChangeBattlePet));
        Push(EventId_ChangePet, ChangeBattlePet);
        RefreshPower();
    }

    static BigNum Total(EnumPropertyType property) => TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    void RefreshPower()
    {
        LoadPetProperty();
        InitPetSkill();
        UpdatePetDps();
    }
}
