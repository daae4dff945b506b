/*
 * Lets the object pool hold a number through a wrapper acquired from the reference pool.
 */
namespace Tavoro.Hotfix;

/// <summary>Stands for a floating number in its pool.</summary>
sealed class HotfixBattleNumItemObject : ObjectBase
{
    public static HotfixBattleNumItemObject Create(BattleBaseNumItem target)
    {
        var wrapper = ReferencePool.Acquire<HotfixBattleNumItemObject>();
        wrapper.Initialize(target);
        return wrapper;
    }

    /// <summary>
    /// Runs when the pool drops the number, not at Unspawn, so idle nodes stay reusable.
    /// </summary>
    protected override void Release(bool isShutdown) => ((BattleBaseNumItem)Target).Node.Destroy();
}
