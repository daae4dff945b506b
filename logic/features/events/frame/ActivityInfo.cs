namespace Tavoro.Hotfix;

/// <summary>An open activity as a hub lists it.</summary>
public sealed record ActivityInfo(int Id, string Name, int Sorting)
{
    public ActivityInfo(GMActivityDataInfo row) : this(row.Id, row.Name, row.SortingIndex)
    {
    }

    /// <summary>The feature that names its tab.</summary>
    public EnumSystemId SystemId => ActivityDao.Instance.ToSystenId(Id);
}
