using System.Diagnostics.CodeAnalysis;

namespace Tavoro.Hotfix;

/// <summary>How fast game time runs. Nobody else sets that, so that neither reason for another speed ends the other.</summary>
public sealed class GameSpeed : Singleton<GameSpeed>
{
    const float SlowMotion = 0.1f;

    /// <summary>Whether game time stands still, as it does without a link.</summary>
    public bool IsStopped { get; set => Change(ref field, value); }

    /// <summary>Whether the battle is shown in slow motion.</summary>
    public bool IsSlow { get; set => Change(ref field, value); }

    /// <summary>Gives the game the speed that it should have.</summary>
    [SuppressMessage("ApiDesign", "RS0030", Justification = "The one place that sets it.")]
    public void Restore() => Time.Speed = IsStopped ? 0 : IsSlow ? SlowMotion : 1;

    void Change(ref bool reason, bool value)
    {
        if (reason == value) return;

        reason = value;
        Restore();
    }
}
