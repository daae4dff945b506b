namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Digs for a divine piece whenever the dust allows, and raises the cheapest ones while the next dig is far off.</summary>
sealed class DivineHabit() : Habit(EnumSystemId.GodEquip, seconds: 60)
{
    /// <summary>Dust is saved for a dig that costs no more than this many relives bring.</summary>
    const int RelivesWorthSaving = 2;

    /// <summary>Whether the main task asks for levels that only the dust of another relive can pay.</summary>
    public static bool AwaitsDust => IsAskedFor(TaskEvent.GodEquipUpgrades) && Cheapest is { } piece && Price(piece) > Dust;

    static GodEquipDao Store => GodEquipDao.Instance;

    static double Dust => BigNum.ToDouble(ArticleDao.Instance.GodEquipStone);

    static double DigPrice => Store.GetBreakOwnNum() < Store.GetTotalNum() ? Store.GodEquipStoneNum() ?? double.MaxValue : double.MaxValue;

    static GodStatusList? Cheapest => Store.PiecesThatAre(GodEquipState.Owned).Where(piece => piece.CurLevel < piece.MaxLevel).MinBy(Price);

    protected override void Act()
    {
        if (!IsAskedFor(TaskEvent.GodEquipUpgrades) || Store.mOwnNum == 0) DoWhile(() => DigPrice <= Dust, Store.GainGodEquip);
        var record =
            new ReliveRules(new() { mMapLevel = HighestStage }, ParamDao.Instance, TempPropertyDao.Instance.GetTempPropertyValueByID);
        var isSaving = IsAskedFor(TaskEvent.GodEquipGained)
            || DigPrice <= RelivesWorthSaving * BigNum.ToDouble(record.Stones(isShop: false));
        if (isSaving && !IsAskedFor(TaskEvent.GodEquipUpgrades)) return;

        DoWhile(() => Cheapest is { } piece && Price(piece) <= Dust, () => Raise(Cheapest!));
    }

    static double Price(GodStatusList piece) => BindGodEquipDao.UpgradeOneNum(piece.UpgradeType, piece.CurLevel) + 1;

    static void Raise(GodStatusList piece)
    {
        var share = IsAskedFor(TaskEvent.GodEquipUpgrades) ? 0 : Dust / Store.mOwnNum / 2;
        var levels = Math.Max(1, Math.Floor(GodEquipPrices.CanUpgradeLevel(piece.UpgradeType, piece.CurLevel, share, piece.MaxLevel)));
        Store.UpgradeGodEquip(piece.Info.Id, levels, BindGodEquipDao.UpgradeNum(levels, piece.UpgradeType, piece.CurLevel));
    }
}
