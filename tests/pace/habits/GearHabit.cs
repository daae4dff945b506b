/*
 * Works through the gear in an order that matters: wear the best, upgrade, sell spares,
 * strengthen, then gems. Grade turns a piece into one number, with which Act compares pieces of
 * the same part. Weakest steers the strengthening, and the part it names is passed on through the
 * forge's currPart field.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Wears the best of each part, sells the rest, strengthens evenly, and merges and sets gems.</summary>
sealed class GearHabit() : Habit(EnumSystemId.Equip, seconds: 120)
{
    const int StoneAdvert = 1014;

    static EquipDao Store => EquipDao.Instance;

    /// <summary>
    /// Slots with nothing worn are skipped, so this is null when no gear is worn at all.
    /// </summary>
    static GMEquipData.PartData? Weakest => Store.Record.mPosData.Where(slot => slot.mSId > 0).MinBy(slot => slot.mStrengthen);

    protected override int[] Deeds =>
        [TaskEvent.GearSold, TaskEvent.Strengthenings, TaskEvent.StrengthenLevels, TaskEvent.GemLevels];

    /// <summary>The decades that a piece gives when it is worn: the strengthening of its part multiplies every affix too.</summary>
    public static double Grade(GMEquipData.EquipData? piece)
    {
        if (piece is null) return 0;

        // The strengthening belongs to the part and not to the piece, so a worn piece and its
        // rival are graded under the same level.
        var strengthening = Store.GetPart(piece.Part).mStrengthen;
        return Decades(piece.BasicsProId, EquipDao.GetBasicsProValue(piece))
            + piece.mSkills.Sum(affix => Decades(affix.mProId, affix.Value));

        double Decades(int property, double value) => Worth.Of(property, EquipDao.GetStrengthenProValue(strengthening, value));
    }

    protected override void Act()
    {
        var best = Store.Record.mEquipData.GroupBy(piece => piece.Part).Select(part => part.MaxBy(Grade)!);
        // A tie keeps the worn piece, which avoids swapping equals back and forth.
        DoEach(best.Where(piece => Grade(piece) > Grade(Store.GetEquipByPart(piece.Part))), piece => Store.ReqEquip(piece.mSId));
        // This has to come before the sale, since Upgrade needs an unworn piece to put on
        // meanwhile.
        if (IsOpen(EnumSystemId.EquipUpgrade)) Upgrade();
        Do(() => Store.ReqSellEquip([.. Store.Record.mEquipData.Where(Store.Record.IsSpare).Select(piece => piece.mSId)]));
        if (IsOpen(EnumSystemId.EquipStrengthen)) Strengthen();
        if (IsOpen(EnumSystemId.EquipGemForm)) SetGems();
    }

    // Only a piece in the bag can be upgraded, so a spare one is worn meanwhile.
    void Upgrade()
    {
        var forge = EquipUpgradeDao.Instance;
        if (Store.Record.mEquipData.Find(piece => !Store.IsWorn(piece)) is not { } spare) return;
        if (Store.GetEquipByPart(spare.Part) is not { } worn || forge.GetCostBySId(worn.mSId) > Held(ArticleType.UpgradeStone)) return;

        Do(() => Store.ReqEquip(spare.mSId));
        // ReqUpgrade takes no argument, so the piece is named here first. The worn piece goes back
        // on afterwards, or the weaker spare would stay in its place.
        forge.SelectSId = worn.mSId;
        Do(() => forge.ReqUpgrade());
        Do(() => Store.ReqEquip(worn.mSId));
    }

    void Strengthen()
    {
        var forge = StrengthenDao.Instance;
        WatchAdverts(StoneAdvert);
        // Weakest is looked up again after every level. With parts at 3, 5 and 5, the first gets
        // two levels before another has its turn.
        DoWhile(() => Weakest is { } slot && Holds(forge.GetStrengthenCost(slot.mStrengthen, discount: true)), () =>
        {
            forge.currPart = Weakest!.Part;
            forge.ReqStrengthen(1);
        });
    }

    void SetGems()
    {
        var gems = GemDao.Instance;
        // Merging comes before setting, so that the inlay below can use the merged gems. Both
        // checks are asked silently, without tips.
        foreach (var gem in HotfixGameEntry.DataTable.All<GMGemInfo>())
        {
            var part = (EnumPart)gem.Part;
            DoWhile(
                () => gems.GemCanMergeByCount(part, gem.Level, showTips: false) && gems.GemCanMergeLevel(part, gem.Level, showTips: false),
                () => gems.ReqGemMerge(part, gem.Level));
        }

        DoEach(Store.Parts.Where(part => Store.GetEquipByPart(part) != null && gems.CanOneKeyInlay(part)), gems.ReqGemOneKeyInlay);
    }
}
