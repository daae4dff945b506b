namespace Tavoro.Hotfix;

/// <summary>The body of the hero's black double. It strikes by itself at a steady rate, and takes no notice of taps.</summary>
public sealed class HeroShadowBodyEntiy : HeroPiece
{
    float AttackInterval, attackTime;
    int attackIndex;

    /// <summary>The game time from which the next blow is seen as a stroke and a number.</summary>
    double showDamageTime;

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        attackTime += elapseSeconds;
        if (attackTime <= AttackInterval) return;

        attackTime = 0;
        OnAttack();
    }

    protected override void OnWorn()
    {
        var bonus = (float)TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.ShadowAttackSpeed);
        AttackInterval = 1 / (ParamDao.Instance.ShadowAttacksPerSecond + bonus);
        attackTime = 0;
        attackIndex = 0;
    }

    protected override void OnAnimationStart(string name) => Lead(name);

    void OnAttack()
    {
        var damage = BattleDao.Instance.ShadowDps;
        if (Time.Now >= showDamageTime) ShowBlow(damage);
        BattleDao.Instance.AttackEnemy(new(EnumAttackType.Shadow, damage));
    }

    // It begins with the second stroke, so that it doesn't mirror the hero.
    void ShowBlow(BigNum damage)
    {
        var strokes = ParamDao.Instance.HeroAttackQue;
        showDamageTime = Time.Now + 1.0 / ParamDao.Instance.DamageNumLimit;
        attackIndex = (attackIndex + 1) % strokes.Count;
        if (!SocialDao.Instance.HurtSwitchValue()) HotfixGameEntry.BattleNum.ShowShadowItem(damage.Show());
        PlayAnimation($"{Constant.OrganismAction.Attack}{strokes[attackIndex]}", must: false);
    }
}
