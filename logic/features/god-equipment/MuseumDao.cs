namespace Tavoro.Hotfix;

/// <summary>The museum's collections.</summary>
public sealed class MuseumDao : SectionDao<MuseumDao, MuseumData>;

/// <summary>The section of the login snapshot that <see cref="MuseumDao"/> keeps.</summary>
public sealed class MuseumData;
