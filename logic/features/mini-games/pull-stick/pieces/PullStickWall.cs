namespace Tavoro.Hotfix;

/// <summary>A wall or a floor, as large as its level says.</summary>
public class PullStickWall : PullStickEntity
{
    /// <summary>For a pin, the condition that it sets.</summary>
    public int Switch { get; private set; }

    protected override void OnPlaced()
    {
        Switch = data.Param;
        RefreshSize();
    }
}
