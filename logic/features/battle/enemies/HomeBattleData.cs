namespace Tavoro.Hotfix;

/// <summary>An enemy that has just stepped up, as the home screen is told of it.</summary>
/// <param name="EnemyName">Its name.</param>
/// <param name="EnemyHP">Its full hit points.</param>
/// <param name="StageNum">Its small stage.</param>
/// <param name="Boss">Whether it is the level's boss.</param>
public readonly record struct HomeBattleData(string EnemyName, BigNum EnemyHP, int StageNum, bool Boss);

/// <summary>The hit points that the enemy has left, and their share of the whole from 0 to 1.</summary>
public sealed record EnemyHpData(BigNum Hp, float Roi);
