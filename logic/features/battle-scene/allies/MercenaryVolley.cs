namespace Tavoro.Hotfix;

/// <summary>What is seen and heard of one mercenary's attacks. However fast they come, they stay behind the hero's own blows.</summary>
sealed class MercenaryVolley
{
    const float MissileGapSeconds = 0.6f;

    /// <summary>The least seconds between two sounds of any of the mercenaries.</summary>
    const float SoundGapSeconds = 0.7f;

    /// <summary>Of the volume of a sound's row.</summary>
    const float Loudness = 0.45f;

    /// <summary>How far from the hero's target a missile may land, in world units.</summary>
    static readonly Vector2 Scatter = new(1.2f, 0.7f);

    readonly Throttle missiles = new(MissileGapSeconds);

    /// <summary>Sends the effect of an attack to the enemy, and plays its sound after the row's delay.</summary>
    public void Show(EntityLogic unit, GMMercenaryInfo row)
    {
        if (!missiles.TryPass()) return;

        if (row.AtkFxId > 0) BattleEffects.Throw(unit, row.AtkFxId, row.SortingOrder, Field.Target + Chance.Within(Scatter));
        if (row.AtkSoundId > 0) Timers.After(Scope.Battle, row.AtkSoundDelay, () => PlayBattleSound(row.AtkSoundId));
    }

    static void PlayBattleSound(int soundId)
    {
        if (Chorus.Instance.Turn.TryPass()) SoundExtension.PlayBattleSound(soundId)?.Volume *= Loudness;
    }

    sealed class Chorus : Singleton<Chorus>
    {
        public Throttle Turn { get; } = new(SoundGapSeconds);
    }
}
