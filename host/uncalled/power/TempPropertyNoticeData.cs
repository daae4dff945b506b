namespace Tavoro;

/// <summary>The sources of power that the host tells apart.</summary>
public enum HaveTempPropertySystemType
{
    Null, Mercenary, Equip, Pet, GodEquip, ALLGodEquip, Talent, Museum, PetCollect,
    HeroSkill1, HeroSkill2, HeroSkill3, HeroSkill4, HeroSkill5, HeroSkill6, HeroSSkill, CrossServerLeague, VipCard, UnionAlatr,
    MercenaryEquip = 10201, MercenaryGodEquip = 10202,
}

/// <summary>All that one source gives, by property id.</summary>
public readonly record struct TempPropertyNoticeData(HaveTempPropertySystemType Index, Dictionary<int, PropertyInfo> PropertyInfos);
