/*
 * Keeps the run's damage, critical, gold and skill figures in step with the player's power. Listen
 * wires the events to their handlers. A changed property passes through OnPropertyChangeHandle,
 * where it may set a flag, cause an immediate refresh, or both. The completed event runs
 * FinishPropertyChanges, which turns the flags into one recalculation and clears them.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

using Property = EnumPropertyType;

/// <summary>
/// Follows the player's power through a run. What several properties feed is only marked for each, and worked out once for their batch.
/// </summary>
sealed class PowerWatch(BattleRun run)
{
    bool needCalHeroDps;
    bool needCalHeroShadowDps;
    bool needCalPetDps;

    public void Listen(Subscriptions events)
    {
        events.Add(TempPropertyItemUpdate, (_, e) => OnPropertyChangeHandle((Property)int.Parse(((GMEventArgs)e).EventType!)));
        events.On(TempPropertyUpdateCompleted, FinishPropertyChanges);
        events.On(EventId_RefreshMercenaryDPS, run.Hero.Refresh);
        events.On(EventId_BattleCritical, BattleCriticalStart, run.Crits.RefreshFactors);
        events.On<int>(EventId_Article, ArticleEditor, run.SSkills.Recount);
    }

    void OnPropertyChangeHandle(Property property)
    {
        // Must precede RefreshAtOnce: RefreshChances and Hurt read this copy, not the live
        // property.
        run.Totals.Refresh(property);
        run.Gold.Forget();
        MarkStale(property);
        RefreshAtOnce(property);
        TellOthers(property);
    }

    void MarkStale(Property property)
    {
        needCalHeroDps |= property is Property.AllAttack or Property.ClickAttack or Property.GodEquipAttack or Property.GodEquipNumAdd
            or Property.MercenaryToClick or Property.CrossServerLeagueAllAttack or Property.ActiveSkillAddRoi;
        needCalHeroShadowDps |= property is Property.ShadowDamage or Property.FirstShadowHurt
            or Property.SkillAddRoi or Property.SkillAddRoi2;
        needCalPetDps |= property is Property.PetDamage;
    }

    /// <summary>
    /// A property can need an entry both here and in MarkStale: SkillAddRoi empowers HeroSkill4 at
    /// once and marks the shadow for the end of the batch.
    /// </summary>
    void RefreshAtOnce(Property property)
    {
        switch (property)
        {
            case Property.Crit: run.Crits.RefreshChances(); break;
            case Property.CritDamage or Property.CirticalMultiple: run.Crits.RefreshFactors(); break;
            // The returned damage is dropped; the call matters because Hurt announces the hit when
            // it differs from the last one announced.
            case Property.EnenmyHurtAddRoi: run.Hero.Hurt(isBoss: false); break;
            case Property.Enci: run.Gold.RefreshEnci(); break;
            case Property.AutoClick: run.Hero.AnnounceAutoAttack(); break;
            case Property.Zhuorezhiren or Property.SkillAddRoi: run.Skills.Empower((int)HeroSkillType.HeroSkill4); break;
            case Property.ConcordAttack or Property.SkillAddRoi2: run.Skills.Empower((int)HeroSkillType.HeroSkill5); break;
            case Property.SSkill1Multiple: run.SSkills.RefreshBonus(); break;
        }
    }

    void TellOthers(Property property)
    {
        switch (property)
        {
            case (>= Property.Skill6Time and <= Property.Skill2Time) or Property.SkillCD or Property.SkillTime:
                GMNotification.Push(this, EventId_User, HeroSkillUpgrade);
                break;
            case Property.MercenaryAttackSpeed: GMNotification.Push(this, ChangeMercenaryAttackInterval); break;
            case Property.PetAttackSpeed: GMNotification.Fire(this, PetEventArgs.Create(PetEventType.UpdateSpeed)); break;
            // Read fresh because BattleTotals does not keep this property, and its indexer throws
            // for a key it lacks.
            case Property.ArtifactExtraLevelPercent: ArtifactDao.Instance.SetExtraLevel((float)BattleTotals.Fresh(property)); break;
        }
    }

    void FinishPropertyChanges()
    {
        // A batch also follows when a skill starts or a pet is won, which change the gold without changing its totals.
        run.Gold.Forget();
        if (needCalHeroDps || run.Hero.IsStale) run.Hero.Refresh();
        else
        {
            // Hero.Refresh already renews the shadow and the pets from the new damage, so these
            // run only when the stored Dps still holds.
            if (needCalHeroShadowDps) run.Hero.RefreshShadow();
            if (needCalPetDps) PetDao.Instance.UpdatePetDps();
        }

        // Cleared after both branches, since a hero refresh also settles the other two marks. A
        // PetDamage mark left over from a batch with AllAttack would repeat the pet update next
        // time.
        needCalHeroDps = needCalHeroShadowDps = needCalPetDps = false;
    }
}
