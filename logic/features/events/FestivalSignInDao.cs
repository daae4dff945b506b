namespace Tavoro.Hotfix;

/// <summary>The festival's sign-in.</summary>
public sealed class FestivalSignInDao : BaseDao<FestivalSignInDao>;
