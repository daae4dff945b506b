namespace Tavoro.Hotfix;

/// <summary>The hero's talents.</summary>
public sealed class TalentDao : SectionDao<TalentDao, TalentData>;

/// <summary>The section of the login snapshot that <see cref="TalentDao"/> keeps.</summary>
public sealed class TalentData;
