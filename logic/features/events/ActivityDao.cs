namespace Tavoro.Hotfix;

/// <summary>The activities and when they run.</summary>
public sealed class ActivityDao : SectionDao<ActivityDao, ActivityData>;

/// <summary>The section of the login snapshot that <see cref="ActivityDao"/> keeps.</summary>
public sealed class ActivityData;
