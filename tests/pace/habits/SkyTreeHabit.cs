namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Harvests the sky tree, and grows each branch that may grow.</summary>
sealed class SkyTreeHabit() : Habit(EnumSystemId.SkyTree, Daily)
{
    protected override void Act()
    {
        var store = SkyTreeDao.Instance;
        Do(() => store.SendData(SkyTreeDao.AskTree));
        if (store.GetButtonState()) Do(() => store.SendData(SkyTreeDao.Claim));
        if (store.SkyTreeData?.SkyTreeItemList.Find(node => node.mUpgrade) is { } next && CanSpare(Price(next)))
        {
            Do(() => store.SendData(SkyTreeDao.Step, next.mId));
        }
    }

    static int Price(SkyTreeItemData node) =>
        SkyTreeDao.Instance.GetSkyTreeProfitInfo(node.mId, node.mGrade).Select(row => row.CostDiamonds).DefaultIfEmpty().Max();
}
