namespace Tavoro.Hotfix;

/// <summary>The field bosses.</summary>
public sealed class FieldBossDao : SectionDao<FieldBossDao, FieldBossData>;

/// <summary>The section of the login snapshot that <see cref="FieldBossDao"/> keeps.</summary>
public sealed class FieldBossData;
