using static Tavoro.Hotfix.Constant.OrganismAction;

namespace Tavoro.Hotfix;

/// <summary>The pet that fights beside the hero, at its own pace and with its own skill.</summary>
public sealed class PetBaseEntiy : TargetableObject<PetEntiyData>
{
    /// <summary>The data node that names the latest pet asked for; any other that is still loading stays away.</summary>
    public const string SerialIdKey = "PSerId";

    const string AttackFrame = "attack", Halo = "Effect/pet-halo", Plinth = "Piece/plinth_violet";
    const int Order = -100, BurstOrder = 60, AllPercent = 100;
    const float FigureShare = 0.5f, CutFade = 14, HaloHeight = 70, PlinthScale = 0.7f;

    /// <summary>A flyer that hovered higher would vanish behind the mercenaries.</summary>
    const float HighestHover = 12;

    /// <summary>How high a pet stands on a plinth, and where from its feet the plinth's middle lies.</summary>
    const float PlinthHeight = 32, PlinthMiddle = -6;

    /// <summary>However fast the blows come, one is seen and heard in so many seconds, at this part of its row's volume.</summary>
    const float DisplayGapSeconds = 0.5f, Loudness = 0.4f;

    static readonly Vector2 Largest = new(170, 150), BurstScatter = new(1.1f, 0.5f);

    readonly Throttle display = new(DisplayGapSeconds);

    PetSkillData? petSkillData;

    /// <summary>The game times of the next attack, of the end of a burst of speed, and of the end of the rest after it.</summary>
    double timeElapse, burstEnd, nextTime;

    /// <summary>The blows since the last roll.</summary>
    int count;

    /// <summary>An attack has begun, and its damage has yet to be dealt.</summary>
    bool DoAttack;

    /// <summary>The skill is the one of a fed pet, and changes when the meal wears off.</summary>
    bool IsFeedCounting;

    float plainSpeed, burstFactor, excessHeight;

    /// <summary>The seconds between two attacks.</summary>
    public float AtkInterval => 1 / (plainSpeed * extSpeedMult);

    static PetDao Store => PetDao.Instance;

    float extSpeedMult => Time.Now < burstEnd ? burstFactor : 1;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        armatureBind.sortingOrder = Order;
        var figure = Node.Find<Figure>("");
        figure.Stand(FigureShare, CutFade, Largest);
        figure.Face(Facing.Left);
        var hover = figure.Sprite is { Stance: { } stance } sprite ? (stance.Foot.Y - sprite.Source.Height) * sprite.Scale : 0;
        excessHeight = Math.Max(0, hover * Node.Height / Figure.NaturalHeight - HighestHover);

        var halo = Art.Instantiate(Halo, Node);
        halo.LocalPosition = new(0, excessHeight + HaloHeight);
        halo.SortingOrder = Order - 1;
        if (figure.Sprite?.Stance is { IsWhole: false }) AddPlinth();
    }

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        Node.LocalPosition -= new Vector2(0, excessHeight);
        timeElapse = 0;
        burstEnd = 0;
        nextTime = 0;
        count = 0;
        DoAttack = false;
        Events.On(PetEventType.HidePet, OnDead);
        Events.On(PetEventType.UpdateSpeed, RefreshAtkInterval);
        Events.On<PetSkillData?>(PetEventType.InitPetSkill, TakeSkill);

        // A meal may have worn off while no pet stood on the field.
        TakeSkill(Store.GetPetSkillData());
        Store.InitPetSkill();
        RefreshAtkInterval();
        PlayAnimation(Wait1, must: true);
        if (GameEntry.DataNode.GetData<int>(SerialIdKey) != Data.Id) HideEntity();
        else AddEffect(BattleEffects.MercenaryArrival, BurstOrder);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (IsFeedCounting && Store.BattlePet is not { IsFed: true })
        {
            IsFeedCounting = false;
            Store.InitPetSkill();
        }
        if (Time.Now <= timeElapse) return;

        timeElapse = Time.Now + AtkInterval;
        OnAttack();
    }

    protected override void OnFrameEvent(string name)
    {
        if (name == AttackFrame && DoAttack) PetDoAttack();
    }

    protected override void OnAnimationComplete(string name)
    {
        if (name == Attack1) PlayAnimation(Wait1, must: true);
    }

    /// <summary>A painting without legs would grow out of the ground.</summary>
    void AddPlinth()
    {
        var plinth = Art.Instantiate(Plinth, Node);
        plinth.LocalPosition = new(0, PlinthMiddle);
        plinth.Scale = new(PlinthScale);
        plinth.SortingOrder = Order - 2;
        excessHeight = -PlinthHeight;
    }

    void RefreshAtkInterval() => plainSpeed = Store.GetPetAtkSpeed();

    void TakeSkill(PetSkillData? skill)
    {
        petSkillData = skill;
        IsFeedCounting = Store.BattlePet is { IsFed: true };
    }

    // At a high pace the next attack begins before the last has reached its frame.
    void OnAttack()
    {
        if (DoAttack) PetDoAttack();
        DoAttack = true;
        PlayAnimation(Attack1, must: true);
    }

    void PetDoAttack()
    {
        DoAttack = false;
        var battle = BattleDao.Instance;
        var skill = PetAtkStartTrigger();
        var bonus = battle.BossStage ? EnumPropertyType.BossHurtAddRoi : EnumPropertyType.EnenmyHurtAddRoi;
        var blow = Store.PetDps * TempPropertyDao.Instance.GetTempPropertyValueByID(bonus);
        ShowBlow(isSkill: skill != null);
        battle.AttackEnemy(new(EnumAttackType.Pet, skill?.mSkillType switch
        {
            EnumPetSkillType.PowerAtk => blow * skill.mValue,

            // The share of the enemy's life is the one that the pet's card promises, whatever bonuses the player holds.
            EnumPetSkillType.ExecuteKill => blow + battle.BattleEnemyHp * ((float)skill.mValue / AllPercent),
            _ => blow,
        }));
    }

    /// <summary>Counts a blow, and gives the skill if this one sets it off.</summary>
    PetSkillData? PetAtkStartTrigger()
    {
        if (petSkillData is not { } skill || Time.Now < nextTime || ++count < skill.mAtkCount) return null;

        count = 0;
        if (Stage.Dice.Next(AllPercent) >= skill.mPercent) return null;

        if (skill.mSkillType == EnumPetSkillType.SpeedAtk)
        {
            burstFactor = skill.mValue;
            burstEnd = Time.Now + skill.mDuration;
            nextTime = Time.Now + skill.mDuration + skill.mCD;
        }

        return skill;
    }

    void ShowBlow(bool isSkill)
    {
        if (!display.TryPass() && !isSkill) return;

        if (Data.AtkSound > 0) SoundExtension.PlayBattleSound(Data.AtkSound)?.Volume *= Loudness;
        var burst = isSkill ? BattleEffects.CriticalBlow : BattleEffects.MissileHit;
        BattleEffects.Show(burst, Field.Target + Chance.Within(BurstScatter), BurstOrder);
    }
}
