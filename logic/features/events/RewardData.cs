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

    /// <summary>The amount: for goods that grow with the player's progress what they are worth now, else the count.</summary>
    public BigNum GetBigNum() => MallDao.Instance.GetUnitGoodsNum(gid, nums).mNum is var worth && worth != BigNum.zero ? worth : new(nums);

    /// <summary>The amount as icons show it.</summary>
    public string GetStringNum() => GetBigNum().Show(isCurrency: true);
}
