namespace Tavoro.Hotfix;

// What the forms ask of the grades and the packs.
public sealed partial class VipDao
{
    /// <summary>The values of the column Frame; any other is the middle one.</summary>
    public const int LowestFrame = 1, HighestFrame = 2;

    /// <summary>The grades of the last record.</summary>
    public IReadOnlyList<VipGradeData> Grades => VipData?.mVipGradeDataList ?? [];

    /// <summary>The top grade, at least 1.</summary>
    public int GetMaxGrade() => Grades.Select(grade => grade.mId).Append(1).Max();

    public VipGradeData? GetVIPSystem(int id) => Grades.FirstOrDefault(grade => grade.mId == id);

    public GMVipSystemInfo? GetVIPSystemInfo(int id) => HotfixGameEntry.DataTable.Find<GMVipSystemInfo>(id);

    public GetVIPSystemData GetVIPSystemData(int id) => new(GetVIPSystem(id), GetVIPSystemInfo(id));

    /// <summary>What is said when a grade is reached.</summary>
    public string GetVipSystemInfo(int id) => GetVIPSystemInfo(id)?.Desc ?? "";

    /// <summary>The frame of a grade's cards.</summary>
    public int GetBgType(int id) => GetVIPSystemInfo(id)?.Frame ?? LowestFrame;

    /// <summary>How many bonuses the grade below lists.</summary>
    public int GetLastInfoLength(int id) =>
        Grades.Zip(Grades.Skip(1)).FirstOrDefault(pair => pair.Second.mId == id).First?.mProperty.Count ?? 0;

    /// <summary>The points that lead from nothing to a grade.</summary>
    public int GetAllPoint(int grade) =>
        HotfixGameEntry.DataTable.All<GMVipSystemInfo>().Where(row => row.Id <= grade).Sum(row => row.Point);

    public IReadOnlyList<GMVipStoreInfo> GetVIPGiftBagAllInfo() => HotfixGameEntry.DataTable.All<GMVipStoreInfo>();

    public GMVipStoreInfo? GetVIPGiftBagInfo(int id) => HotfixGameEntry.DataTable.Find<GMVipStoreInfo>(id);

    public GetVIPGiftBagData GetVIPGiftBagData(int id) =>
        new(VipData?.mVipGiftBagDataList.Find(pack => pack.mId == id), GetVIPGiftBagInfo(id));

    /// <summary>The tabs of the form.</summary>
    public List<VIPItemData> GetVipItemList() => [new(1, "尊贵特权", EnumSystemId.VIPSystem1), new(2, "尊贵商城", EnumSystemId.VIPSystem2)];

    /// <summary>Whether a box waits below a grade, with <paramref name="pos"/> 1, or else above it.</summary>
    public bool GetBtnRedPointStatus(int pos, int grade) =>
        Grades.Any(other => other.mIsBoxReward == VipGradeData.Claimable && (pos == 1 ? other.mId < grade : other.mId > grade));
}

/// <summary>A grade's record and row; either may be missing.</summary>
public sealed record GetVIPSystemData(VipGradeData? mData, GMVipSystemInfo? mInfo);

/// <summary>A pack's record and row; either may be missing.</summary>
public sealed record GetVIPGiftBagData(VipGiftBagData? mData, GMVipStoreInfo? mInfo);

/// <summary>A tab of the membership's form.</summary>
public sealed record VIPItemData(int mId, string mName, EnumSystemId mSystemId);
