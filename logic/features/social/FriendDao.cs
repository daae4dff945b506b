namespace Tavoro.Hotfix;

/// <summary>The player's friends.</summary>
public sealed class FriendDao : SectionDao<FriendDao, GMFriendData>;

/// <summary>The section of the login snapshot that <see cref="FriendDao"/> keeps.</summary>
public sealed class GMFriendData;
