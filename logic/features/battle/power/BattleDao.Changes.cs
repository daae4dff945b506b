/*
 * Carries changes of the player's power into the battle's figures, which are held in run.
 * ListenForPower subscribes the handlers. A changed property goes through OnPropertyChangeHandle,
 * which renews its copied total, marks or refreshes what depends on it and notifies other
 * features. The completed event then leads to FinishPropertyChanges, which acts on the marks.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

using Property = EnumPropertyType;

// Follows the player's power. What several properties feed is only marked for each, and worked out once for their batch.
public sealed partial class BattleDao
{
    bool needCalHeroDps;
    bool needCalHeroShadowDps;
    bool needCalPetDps;

    void ListenForPower()
    {
        // The property's number travels as text. int.Parse throws on null and on an enum name, so
        // the sender must supply digits.
        Events.Add(TempPropertyItemUpdate, (_, e) => OnPropertyChangeHandle((Property)int.Parse(((GMEventArgs)e).EventType!)));
        Events.On(TempPropertyUpdateCompleted, FinishPropertyChanges);
        Events.On(EventId_RefreshMercenaryDPS, UpdateMercenaryDps);
        Events.On(EventId_BattleCritical, BattleCriticalStart, CalHeroCritDamage);
        Events.On<int>(EventId_Article, ArticleEditor, run.SSkills.Recount);
    }

    /// <summary>
    /// Mercenary damage is part of a click, as SumDps times MercenaryToClick. With tryCal false the
    /// result replaces HeroDps; a trial would leave it alone.
    /// </summary>
    void UpdateMercenaryDps() => CalHeroDps(HeroLevel, tryCal: false);

    void OnPropertyChangeHandle(Property property)
    {
        // The copy comes first because later steps, such as CalHeroCrit, read run.Totals and would
        // otherwise use the old value.
        run.Totals.Refresh(property);
        run.Gold.Forget();
        MarkStale(property);
        RefreshAtOnce(property);
        TellOthers(property);
    }

    void MarkStale(Property property)
    {
        // Or-ing preserves earlier marks: after AllAttack has set the flag, Crit leaves it set.
        needCalHeroDps |= property is Property.AllAttack or Property.ClickAttack or Property.GodEquipAttack or Property.GodEquipNumAdd
            or Property.MercenaryToClick or Property.CrossServerLeagueAllAttack or Property.ActiveSkillAddRoi;
        needCalHeroShadowDps |= property is Property.ShadowDamage or Property.FirstShadowHurt
            or Property.SkillAddRoi or Property.SkillAddRoi2;
        needCalPetDps |= property is Property.PetDamage;
    }

    void RefreshAtOnce(Property property)
    {
        switch (property)
        {
            case Property.Crit: CalHeroCrit(); break;
            case Property.CritDamage or Property.CirticalMultiple: CalHeroCritDamage(); break;
            case Property.EnenmyHurtAddRoi: HeroHurt(isBoss: false); break;
            case Property.Enci: CalEnci(); break;
            case Property.AutoClick: CalHeroAutoAttack(); break;
            case Property.Zhuorezhiren or Property.SkillAddRoi: run.Skills.Empower((int)HeroSkillType.HeroSkill4); break;
            case Property.ConcordAttack or Property.SkillAddRoi2: run.Skills.Empower((int)HeroSkillType.HeroSkill5); break;
            case Property.SSkill1Multiple: run.SSkills.RefreshBonus(); break;
        }
    }

    void TellOthers(Property property)
    {
        switch (property)
        {
            // The range compares numeric enum values, so reordering the members between Skill6Time
            // and Skill2Time changes what matches.
            case (>= Property.Skill6Time and <= Property.Skill2Time) or Property.SkillCD or Property.SkillTime:
                Push(EventId_User, HeroSkillUpgrade);
                break;
            case Property.MercenaryAttackSpeed: Push(ChangeMercenaryAttackInterval); break;
            case Property.PetAttackSpeed: GMNotification.Fire(this, PetEventArgs.Create(PetEventType.UpdateSpeed)); break;
            case Property.ArtifactExtraLevelPercent: ArtifactDao.Instance.SetExtraLevel((float)BattleTotals.Fresh(property)); break;
        }
    }

    void FinishPropertyChanges()
    {
        // A batch also follows when a skill starts or a pet is won, which change the gold without changing its run.Totals.
        run.Gold.Forget();
        // IsStale catches a changed skill count without a marked property: worked out with 2
        // running skills, the damage is stale at 3.
        if (needCalHeroDps || run.Hero.IsStale) CalHeroDps(HeroLevel, tryCal: false);
        if (needCalHeroShadowDps) CalHeroShadowHurt();
        if (needCalPetDps) PetDao.Instance.UpdatePetDps();
        needCalPetDps = false;
    }
}
