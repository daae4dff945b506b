namespace Tavoro.Hotfix;

/// <summary>The mines and the teams that dig in them.</summary>
public sealed class MiningDao : SectionDao<MiningDao, MiningData>;

/// <summary>The section of the login snapshot that <see cref="MiningDao"/> keeps.</summary>
public sealed class MiningData;
