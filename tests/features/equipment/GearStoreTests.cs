/*
 * Feeds records to the client's stores for gear and strengthening and checks the values, costs,
 * order and sales that they work out. Records go in either through InitData or as a server's reply
 * through Tell, and Settle then runs the updates after which the totals can be read. What the
 * stores would send is collected in a list by an event of the command handler. The expected
 * numbers rest on a weapon of quality 1 and level 0 being worth 1.28.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;
using Piece = Hotfix.GMEquipData.EquipData;

/// <summary>The gear's stores without a server: values, prices, order, and the limit of the bag.</summary>
public sealed class GearStoreTests : IDisposable
{
    /// <summary>A weapon whose base property is the click's damage, at 1.2.</summary>
    const int Sword = 20111;

    const int Click = 3, Warriors = 5;

    readonly StagedLogic staged = new();
    readonly List<HotfixNetData> sent = [];

    public GearStoreTests() => HotfixCommandHandler.Instance.Added += sent.Add;

    static EquipDao Gear => EquipDao.Instance;

    public void Dispose() => staged.Dispose();

    /// <summary>
    /// 1.04 to the power of 5 is 1.21665, and to the power of 30 it is 3.24339, the same as one
    /// step of quality.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(2, 0, 3.24339)]
    [InlineData(1, 5, 1.21665)]
    public void A_level_gives_four_percent_and_a_quality_thirty_levels(int quality, int level, double factor) =>
        Assert.Equal(factor, Make(1, quality, level).BasicsProValue / 1.28f, 5);

    /// <summary>
    /// Each level multiplies by 1.014, and each full hundred by 3 on top: 1.014 to the power of 100
    /// is 4.01602, which makes 12.0481. The result is rounded to as many digits as the expected
    /// text has.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "1")]
    [InlineData(10, 1, "1.14916")]
    [InlineData(99, 1, "3.96059")]
    [InlineData(100, 1, "12.0481")]
    [InlineData(200, 1, "145.157")]
    [InlineData(100, 50, "602.4")]
    public void Strengthening_multiplies_by_the_level_and_triples_by_the_hundred(int level, double value, string raised) =>
        Assert.Equal(raised, BigNum.ToDouble(EquipDao.GetStrengthenProValue(level, value)).ToString($"G{raised.Count(char.IsDigit)}"));

    /// <summary>
    /// At 95 the button takes 5 steps to reach 100, and at 4997 it takes 3 to reach 5000. At 100
    /// and 200 it takes none, and the cost has a second entry, the advance.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 10, 90, 0)]
    [InlineData(2, 5, 10, 130, 0)]
    [InlineData(95, 189, 5, 969, 0)]
    [InlineData(100, 201, 0, 0, 3)]
    [InlineData(200, 401, 0, 0, 4)]
    [InlineData(4997, 9993, 3, 29987, 0)]
    public void The_larger_button_stops_at_an_advance_and_at_the_top(int level, int one, int steps, int all, int advanced)
    {
        var forge = StrengthenDao.Instance;
        // GetStrengthen10 is given no level, so the part and its strengthening have to be set
        // first.
        forge.currPart = EnumPart.Weapon;
        Gear.GetPart(EnumPart.Weapon).mStrengthen = level;

        var cost = forge.GetStrengthenCost(level, discount: true);
        Assert.Equal((one, advanced), (cost[0].Value, cost.ElementAtOrDefault(1).Value));
        Assert.Equal((steps, all), (forge.GetStrengthen10(out var stones, discount: true), stones));
    }

    [Fact]
    public void The_part_multiples_raise_only_the_base_property_and_gems_only_multiply()
    {
        var piece = Make(1);
        piece.mSkills = [new() { mProId = Warriors, mValueStr = "2" }];
        // The empty places and the 7 add nothing to the product expected below.
        GMEquipData.PartData weapon = new() { mPos = 1, mSId = 1, mStrengthen = 100, mGems = [13101, 0, 13105, 7, 0] };
        Gear.InitData(new() { mEquipData = [piece], mPosData = [weapon] });
        Settle();
        Assert.Equal(1.28 * 12.0481 * 1.034 * 1.25, Total(Click), 0.001);

        Gear.PushProperty(new() { [63] = new(63, 2), [93] = new(93, 3), [64] = new(64, 5) }, HaveTempPropertySystemType.Talent);
        Settle();
        // The new multiples of 2 and 3 make the 6. The 5 raises neither this total nor that of the
        // warriors.
        Assert.Equal(1.28 * 12.0481 * 1.034 * 1.25 * 6, Total(Click), 0.005);
        Assert.Equal(2 * 12.0481, Total(Warriors), 0.001);
    }

    /// <summary>20154 and 20254 are worn on one part, but raise different properties.</summary>
    [Theory]
    [InlineData(20112, 1, 31, 20111, 1)]
    [InlineData(20112, 1, 29, 20111, -1)]
    [InlineData(20112, 1, 30, 20111, 0)]
    [InlineData(20254, 5, 900, 20154, 0)]
    [InlineData(20154, 1, 1, 0, 1)]
    public void A_piece_gains_on_the_worn_one_by_its_base_property(int row, int quality, int level, int worn, int gain)
    {
        Piece other = new() { mSId = 2, mConfigId = row, mQuality = quality, mLevel = level };
        // The worn piece has quality 2 and level 0, which equals quality 1 at level 30. So level
        // 31 gains, 29 loses and 30 is even.
        Piece? own = worn == 0 ? null : new() { mSId = 1, mConfigId = worn, mQuality = 2 };
        Gear.InitData(new() { mEquipData = own is null ? [other] : [own, other], mPosData = [new() { Part = other.Part, mSId = own?.mSId ?? 0 }] });

        Assert.Equal(gain, Gear.CompareWithWorn(other));
    }

    [Fact]
    public void Strengthening_reaches_the_power_when_its_page_closes_or_at_once_without_it()
    {
        Gear.InitData(new() { mEquipData = [Make(1)], mPosData = [new() { mPos = 1, mSId = 1 }] });
        StrengthenDao.Instance.IsPageOpen = true;
        Tell(Command_Strengthen, new IntKeyIntValue(1, 10));
        // The level has been stored, but the total waits while the page is open.
        Assert.Equal(1.28, Total(Click), 4);

        StrengthenDao.Instance.IsPageOpen = false;
        Settle();
        Assert.Equal(1.28 * 1.14916, Total(Click), 4);

        Tell(Command_Strengthen, new IntKeyIntValue(1, 99));
        Assert.Equal(1.28 * 3.96059, Total(Click), 4);
    }

    /// <summary>
    /// Pieces 2 and 4 are alike in quality and level, so the lower id comes first.
    /// </summary>
    [Theory]
    [InlineData(EnumEquipSortType.Quality, new[] { 3, 2, 4, 1 })]
    [InlineData(EnumEquipSortType.Level, new[] { 1, 3, 2, 4 })]
    public void Equals_are_ordered_by_strength_and_then_by_age(EnumEquipSortType type, int[] order) =>
        Assert.Equal(order, EquipDao.Sort(type, [Make(4, 2, 5), Make(1, 1, 9), Make(2, 2, 5), Make(3, 3, 5)]).Select(piece => piece.mSId));

    [Fact]
    public void A_bag_over_its_limit_sells_its_poorest_spare_pieces_each_once()
    {
        var bag = Enumerable.Range(1, 200).Select(id => Make(id, quality: id <= 6 ? 1 : 2, level: id)).ToList();
        // Piece 1 is locked and piece 2 worn, so they must stay although they are the poorest.
        bag[0].mIsLock = true;
        Gear.InitData(new() { mEquipData = bag, mPosData = [new() { mPos = 1, mSId = 2 }] });

        Tell(Command_EquipAdd, new NetArray<Piece>([Make(201, 3), Make(202, 3), Make(203, 3)]));
        // Piece 100 is in the bag already and is only changed, so the bag grows by one. No answer
        // to the first sale is given here, yet 3, 4 and 5 are not offered again.
        Tell(Command_EquipAdd, new NetArray<Piece>([Make(204, 3), Make(100, 2, level: 1)]));

        var sales = sent.Where(sale => sale.Command == Command_EquipSell).Select(sale => ((NetArray<int>)sale.RequestData!).Items);
        Assert.Equal([[3, 4, 5], [6]], sales);
    }

    static Piece Make(int sId, int quality = 1, int level = 0) =>
        new() { mSId = sId, mConfigId = Sword, mQuality = quality, mLevel = level };

    static double Total(int property) => BigNum.ToDouble(TempPropertyDao.Instance.GetTempPropertyValueByID(property));

    /// <summary>
    /// The record passes through JSON as a server's answer would, so the stores get a copy and not
    /// the test's own object.
    /// </summary>
    void Tell(string command, object record)
    {
        staged.Logic.Reply(command, System.Text.Json.JsonSerializer.Serialize(record, RecordJson.Options));
        Settle();
    }

    /// <summary>
    /// Needed after a change made without Tell, before a total is read.
    /// </summary>
    void Settle()
    {
        for (var step = 0; step < 4; step++) staged.Logic.Update();
    }
}
