namespace Tavoro.Hotfix;

/// <summary>The numbers that float up from the battle.</summary>
/// <param name="instancePoolCapacity">How many idle numbers of each kind are kept.</param>
public sealed class HotfixBattleNumComponent(int instancePoolCapacity)
{
    public int InstancePoolCapacity => instancePoolCapacity;
}
