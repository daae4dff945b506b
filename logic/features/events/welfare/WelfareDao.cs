namespace Tavoro.Hotfix;

/// <summary>The welfare pages and their rewards.</summary>
public sealed class WelfareDao : SectionDao<WelfareDao, WelfareData>;

/// <summary>The section of the login snapshot that <see cref="WelfareDao"/> keeps.</summary>
public sealed class WelfareData;
