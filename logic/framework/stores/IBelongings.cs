namespace Tavoro.Hotfix;

/// <summary>What the widgets below the features need to know of what the player holds.</summary>
public interface IBelongings
{
    /// <summary>How many of an article are held.</summary>
    double CountOf(int articleId);

    /// <summary>The same as a big number, and so also for gold and the relic stone, which outgrow a count.</summary>
    BigNum AmountOf(int articleId);

    /// <summary>What goods are worth that grow with the player's progress; zero for all others.</summary>
    BigNum WorthOf(int goodsId, int count);

    /// <summary>The pet of a race, at the rank that the player's own has reached.</summary>
    GMPetInfo? PetOf(int raceId);
}
