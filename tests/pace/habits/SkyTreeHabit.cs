namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Harvests the sky tree each evening, doubled by an advert, and takes its cheapest step. Of the branches it grows one.</summary>
sealed class SkyTreeHabit() : Habit(EnumSystemId.SkyTree, Daily)
{
    static SkyTreeDao Store => SkyTreeDao.Instance;

    static SkyTreeNode? Cheapest => Store.SkyTreeData?.SkyTreeItemList.Select(record => SkyTreeNode.Of(record.mId)!)
        .Where(node => node.Record.mUpgrade && (node.IsLevelled || node.Row.Id == SkyTreeDao.Branches[^1]))
        .MinBy(node => node.Next!.CostDiamonds);

    protected override void Act()
    {
        Do(() => Store.SendData(SkyTreeDao.AskTree));
        if (Store.GetButtonState()) WatchAdverts(SkyTreeDao.AdPlace, most: 1);
        if (Store.GetButtonState()) Do(() => Store.SendData(SkyTreeDao.Claim));
        DoWhile(() => Cheapest is { } node && CanSpare(node.Next!.CostDiamonds), () => Store.SendData(SkyTreeDao.Step, Cheapest!.Row.Id));
    }
}
