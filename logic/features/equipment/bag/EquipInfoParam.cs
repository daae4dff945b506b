namespace Tavoro.Hotfix;

/// <summary>The button under the details of a piece; the first and the last mean none.</summary>
public enum EnumEquipInfoButtonStatus { NoBar, EquipSell, MuseumForge, None }

/// <summary>What <see cref="EquipInfoForm"/> is to show. The piece need not be owned.</summary>
public sealed record EquipInfoParam(GMEquipData.EquipData equipData, EnumEquipInfoButtonStatus status);
