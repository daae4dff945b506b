namespace Tavoro.Hotfix;

/// <summary>A count of some goods: one entry of any list of rewards or costs.</summary>
public class RewardData : NetValue
{
    /// <summary>The article id; above 0 it wins over <see cref="gid"/>.</summary>
    public int mId;

    public int mValue;

    /// <summary>The goods id.</summary>
    public int gid;

    public int nums;

    public RewardData()
    {
    }

    public RewardData(int id, int gId, int num) => (mId, gid, nums) = (id, gId, num);

    /// <summary>The plain count, whatever the goods are worth.</summary>
    public int GetIntNum() => nums;
}
