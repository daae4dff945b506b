namespace Tavoro.Hotfix;

/// <summary>What is seen of the hero's blows. However fast they come, only a few a second get a stroke, a burst and a number.</summary>
sealed class BlowDisplay
{
    const int BurstOrder = 60;
    const float CriticalShake = 12, ShakeSeconds = 0.2f;

    static readonly Vector2 BurstScatter = new(1.1f, 0.4f);

    string[] attackQue = [];
    int attackIndex;
    double showDamageTime;
    bool canShowDamage = true;

    /// <summary>Floats the damage of a blow, unless the player has switched the numbers off.</summary>
    public static void ShowNumber(BattleDamageData blow)
    {
        if (SocialDao.Instance.HurtSwitchValue()) return;

        var text = blow.Damage.Show(isCurrency: true);
        if (blow.AttackType == EnumAttackType.Crit) HotfixGameEntry.BattleNum.ShowCritItem(text);
        else HotfixGameEntry.BattleNum.ShowDamageItem(text, blow.IsCrit, HotfixBattleNumComponent.HomeOrder);
    }

    public void Reset()
    {
        attackQue = [.. ParamDao.Instance.HeroAttackQue.Select(number => $"{Constant.OrganismAction.Attack}{number}")];
        attackIndex = 0;
        showDamageTime = 0;
    }

    /// <summary>Opens the window for one more blow when its time has come.</summary>
    public void Update()
    {
        if (Time.Now > showDamageTime)
        {
            canShowDamage = true;
            showDamageTime = Time.Now + 1.0 / ParamDao.Instance.DamageNumLimit;
        }
    }

    /// <summary>Shows a blow if the window is open, and gives the animation that the body is to play for it.</summary>
    public string? TryShow(BattleDamageData blow)
    {
        if (!canShowDamage) return null;

        canShowDamage = false;
        ShowNumber(blow);
        var burst = blow.IsCrit ? BattleEffects.CriticalBlow : BattleEffects.Blow;
        BattleEffects.Show(burst, Field.Target + Chance.Within(BurstScatter), BurstOrder);
        if (blow.IsCrit) GameEntry.Entity.GetEntityGroup(EnemyBaseEntiy.Group).Node.Shake(CriticalShake, ShakeSeconds);

        var animation = attackQue[attackIndex];
        attackIndex = (attackIndex + 1) % attackQue.Length;
        return animation;
    }
}
