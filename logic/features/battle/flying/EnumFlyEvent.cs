namespace Tavoro.Hotfix;

/// <summary>The creatures that fly across the battle.</summary>
public enum EnumFlyEvent
{
    /// <summary>Pays at once.</summary>
    FlyPig = 1,

    /// <summary>Offers goods for an advert.</summary>
    FlySheep = 2,

    /// <summary>Offers better goods, and uses up the article that has called it.</summary>
    RedBagFlySheep = 3,
}

/// <summary>Tells the server which creature was tapped.</summary>
public sealed record FlyEventSendData(int mType);
