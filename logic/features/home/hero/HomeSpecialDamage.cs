/*
 * Shows one damage figure with its icon and name, chosen by the basic property of the equipment in
 * the InbornGas part. Each subscribed event leads to UpdateInbornGas, which works the whole entry
 * out anew through EntryFor, so the order of events doesn't matter. EntryFor touches no nodes and
 * can be asked about any aura, worn or not.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The kind of damage that the worn inborn aura raises, or else that of a click.</summary>
sealed class HomeSpecialDamage(Node node) : HomeDisplay
{
    /// <summary>
    /// Events that are heard by id alone; those below need a key as well. Whatever else comes to
    /// change a figure in EntryFor has to be listed in one of the two, or the text stays old until
    /// another event.
    /// </summary>
    static readonly int[] Causes =
    [
        EventId_RefreshEquipEditor, EventId_JoinUnion, EventId_LeaveUnion, EventId_RefreshPetDps, EventId_HeroRename,
        TempPropertyUpdateCompleted,
    ];

    static readonly (int EventId, string Key)[] KeyedCauses =
    [
        (EventId_User, HeroSkillUpgrade), (EventId_User, RefreshHeroAtk), (EventId_User, RefreshFinalHeroAtk),
        (EventId_Home, UpdateShadowDps),
        (EventId_BattleCritical, BattleCriticalEnter), (EventId_BattleCritical, BattleCriticalStart),
        (EventId_BattleCritical, BattleCriticaEnd),
    ];

    readonly Image SpecialImage = node.Find<Image>("IconBorder/Icon");
    readonly Text SpecialText = node.Find<Text>("DamageValueText");
    readonly Text SpecialDescText = node.Find<Text>("DesText");

    public override void OnOpen(Subscriptions events)
    {
        foreach (var eventId in Causes) events.On(eventId, UpdateInbornGas);
        foreach (var (eventId, key) in KeyedCauses) events.On(eventId, key, UpdateInbornGas);
        // Fills the entry at opening, without waiting for an event.
        UpdateInbornGas();
    }

    /// <summary>What the entry shows while <paramref name="aura"/> is worn.</summary>
    internal static (string Icon, BigNum Value, string Name) EntryFor(GMEquipInfo? aura)
    {
        var battle = BattleDao.Instance;
        // Only a list of exactly two values names a property, by its first; no aura, no list or
        // another length gives null.
        EnumPropertyType? raised = aura?.BasicsPro is [var property, _] ? (EnumPropertyType)property : null;
        // Null, other properties and failed conditions all end in the last arm: an aura for
        // PetDamage with no pet in battle shows the click damage, not a zero. The critical figure
        // is the click damage times the critical factor, so 100 at a factor of 3 gives 300.
        return raised switch
        {
            EnumPropertyType.PetDamage when PetDao.Instance.Record.mBattlePetId > 0 =>
                ("Home/home_pet", PetDao.Instance.PetDps, "宠物攻击力"),
            EnumPropertyType.CritDamage =>
                ("Home/home_critical", battle.HeroHurt(isBoss: false) * battle.GetHeroCirtDamage(battle.CheckCrit()), "暴击攻击力"),
            EnumPropertyType.AltarAddRoi when UnionDao.Instance.mUnionData.mUnionId > 0 =>
                ("Home/home_altar", UnionDao.Instance.GetAltarDps(), "公会祭坛攻击力"),
            EnumPropertyType.ShadowDamage => ("Home/home_shadow", battle.ShadowDps, "影分身攻击力"),
            _ => ("Home/home_click", battle.HeroHurt(isBoss: false), "点击攻击力"),
        };
    }

    void UpdateInbornGas()
    {
        var (icon, value, name) = EntryFor(EquipDao.Instance.GetPartInfo(EnumPart.InbornGas));
        UIUtils.ReplaceImageInAtlas(SpecialImage, icon);
        SpecialText.Value = value.Show(isCurrency: true);
        SpecialDescText.Value = name;
    }
}
