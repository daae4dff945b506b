namespace Tavoro.Hotfix;

/// <summary>A request about a race or the eggs; its command says what <paramref name="mType"/> means.</summary>
public sealed record PetSendData(int mId, int mType)
{
    /// <summary>The kinds of hatch.</summary>
    public const int HatchOne = 1, HatchAll = 2, HatchOneForDiamonds = 3, HatchAllForDiamonds = 4, ForAdvert = 5;

    /// <summary>What the player does with a pet of the list.</summary>
    public const int Look = 1, SendToBattle = 2;
}
