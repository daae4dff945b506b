namespace Tavoro;

/// <summary>The ids of the entities that the client makes itself.</summary>
public static class EntityExtensionBase
{
    /// <summary>The ids down to this one are fixed to the hero, the enemy and their like.</summary>
    const int LastFixedId = -10;

    static int serialId = LastFixedId;

    /// <summary>A new id, counting down for the whole process.</summary>
    public static int GenerateSerialId(this EntityComponent _) => --serialId;
}
