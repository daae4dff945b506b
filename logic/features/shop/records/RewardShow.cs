namespace Tavoro.Hotfix;

/// <summary>How delivered goods are presented: the <c>mType</c> of their list.</summary>
public enum RewardShow
{
    /// <summary>They pop in one after another.</summary>
    Popup = 1,

    None = 2,

    /// <summary>They are revealed one by one, and the rare ones shine at the end.</summary>
    TenDraw = 3,

    /// <summary>They fly to where they are put to use, and leave the screen free.</summary>
    Flight = 4,
}
