using static Tavoro.Hotfix.EnumPropertyType;
using Piece = Tavoro.Hotfix.GMEquipData.EquipData;

namespace Tavoro.Hotfix;

// The power of worn gear, which is always worked out as a whole.
public sealed partial class EquipDao
{
    const int LevelsPerQuality = 30;
    const float StrengthenRatio = 1.014f;
    const int LevelsPerRatioStep = 50000;
    const double AdvanceFactor = 3;

    static readonly Dictionary<EnumPart, EnumPropertyType> PartMultiples = new()
    {
        [EnumPart.Weapon] = WeaponMultiple,
        [EnumPart.Body] = BodyMultiple,
        [EnumPart.Head] = HeadMultiple,
        [EnumPart.WeaponGas] = WeaponGasMultiple,
        [EnumPart.InbornGas] = InbornGasMultiple,
    };

    double allEquipMultiple;
    bool isUpdatePro;

    /// <summary>The value of a piece's base property; a quality is worth thirty levels.</summary>
    public static double GetBasicsProValue(Piece data) =>
        data.EquipInfo.BasicsPro[1] * GearGrowth.OfBasics(data.mLevel + LevelsPerQuality * (data.mQuality - 1));

    /// <summary>A value on a strengthened part: each level multiplies it, and each full hundred triples it.</summary>
    public static BigNum GetStrengthenProValue(int strengthen, double basicsPro)
    {
        BigNum ratio = strengthen / LevelsPerRatioStep + StrengthenRatio;
        BigNum advances = Math.Pow(AdvanceFactor, strengthen / StrengthenPrices.LevelsPerAdvance);
        return BigNum.Pow(ratio, strengthen) * (BigNum)basicsPro * advances;
    }

    /// <summary>The factor that the player's other powers give to the base property of a part.</summary>
    public double GetMultiple(EnumPart part) => allEquipMultiple * (PartMultiples.TryGetValue(part, out var own) ? TotalOf(own) : 1);

    /// <summary>The base property of a piece as its part makes it.</summary>
    public BigNum GetWornProValue(Piece piece) =>
        GetStrengthenProValue(GetPart(piece.Part).mStrengthen, piece.BasicsProValue) * (BigNum)GetMultiple(piece.Part);

    /// <summary>
    /// What putting a piece on would do to its base property: 1 raises it, -1 lowers it. 0 is neither, as for a piece that would take away
    /// another property for its own.
    /// </summary>
    public int CompareWithWorn(Piece piece)
    {
        if (GetEquipByPart(piece.Part) is not { } worn) return 1;
        return worn.BasicsProId == piece.BasicsProId ? piece.BasicsProValue.CompareTo(worn.BasicsProValue) : 0;
    }

    /// <summary>Hands the power of all that is worn to the totals.</summary>
    public void UpdatePro()
    {
        allEquipMultiple = TotalOf(AllEquipPartMultiple);
        Dictionary<int, PropertyInfo> dicPro = [];
        foreach (var property in Record.mPosData.SelectMany(PowerOf)) dicPro.AddExt(property);
        PushProperty(dicPro, HaveTempPropertySystemType.Equip);
    }

    static double TotalOf(EnumPropertyType property) => BigNum.ToDouble(TempPropertyDao.Instance.GetTempPropertyValueByID(property));

    IEnumerable<PropertyInfo> PowerOf(GMEquipData.PartData slot)
    {
        if (slot.EquipData is not { } piece) yield break;

        yield return new(piece.BasicsProId, GetWornProValue(piece));
        foreach (var skill in piece.mSkills) yield return new(skill.mProId, GetStrengthenProValue(slot.mStrengthen, skill.Value));
        foreach (var (id, value) in GemDao.Instance.GetGemProByPart(slot.Part)) yield return new(id, value);
    }

    void TempPropertyItemUpdate(object? sender, HotfixGameEventArgs e)
    {
        var changed = (EnumPropertyType)int.Parse(((GMEventArgs)e).EventType!);
        isUpdatePro |= changed == AllEquipPartMultiple || PartMultiples.ContainsValue(changed);
    }

    void TempPropertyUpdateCompleted()
    {
        if (!isUpdatePro) return;

        isUpdatePro = false;
        UpdatePro();
    }
}
