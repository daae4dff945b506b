namespace Tavoro.Hotfix;

/// <summary>Gold that has been picked up, for the home screen to show as a number.</summary>
/// <param name="StartPos">Where it lay, in world units.</param>
/// <param name="Num">The amount.</param>
/// <param name="LayId">The sorting order of its coins.</param>
/// <param name="UIFormId">The form that received it.</param>
public readonly record struct ShowGoldData(Vector2 StartPos, BigNum Num, int LayId, int UIFormId);
