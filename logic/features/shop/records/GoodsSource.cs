namespace Tavoro.Hotfix;

/// <summary>Where the player has found the goods that are asked for.</summary>
public static class GoodsSource
{
    /// <summary>An order for real money doesn't say where.</summary>
    public const int Order = 0;

    public const int GiftPage = 1, Drop = 2, PushedPack = 3, BoxPage = 4;
}
