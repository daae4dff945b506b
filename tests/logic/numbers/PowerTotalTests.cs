/*
 * Checks TempPropertyDao, which gathers property values from several sources, such as equipment
 * and pets, and combines them into one total for each property. A push replaces all that its
 * source gave before; the update that follows announces the changed properties and then the
 * completion. How values combine is read from a small property table built here. Push and Totals
 * condense events and totals into short strings, with the totals in the order of the four ids
 * below.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using Source = Tavoro.Hotfix.HaveTempPropertySystemType;

public sealed class PowerTotalTests : IDisposable
{
    /// <summary>
    /// These ids must match the rows in Tables and stay consecutive from 1, because Totals walks
    /// through them as a range.
    /// </summary>
    const int Flat = 1;
    const int Factor = 2;
    const int PercentFactor = 3;
    const int Discount = 4;

    /// <summary>
    /// Field initializers run in the order of the text, so the tables are in place before the dao
    /// is fetched.
    /// </summary>
    readonly StagedLogic game = new(Tables());
    readonly TempPropertyDao power = TempPropertyDao.Instance;
    readonly List<string> events = [];

    public PowerTotalTests()
    {
        GMNotification.AddNotification(TempPropertyItemUpdate, (_, e) => events.Add(((GMEventArgs)e).EventType!));
        GMNotification.AddNotification(TempPropertyUpdateCompleted, (_, _) => events.Add("done"));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Totals_add_up_or_multiply_and_percentages_read_as_capped_factors()
    {
        // Without any source, sums stand at 0 and products at 1.
        Assert.Equal("0 1 1 0", Totals());

        Push(Source.Equip, (Flat, 5), (Factor, 2), (PercentFactor, 150), (Discount, 30));
        Assert.Equal("5 2 1.5 3e-1", Totals());
        Assert.Equal(("x150%", "-30%"), (power.GetPropertyValueStringByID(PercentFactor), power.GetPropertyValueStringByID(Discount)));

        // Flat adds 5 + 2 and Factor multiplies 2 * 3. The percentages give 1.5 * 1.2 = 1.8 and 30
        // + 70 = 100, which the cap of 0.9 in the table's fourth row cuts to 9e-1.
        Push(Source.Pet, (Flat, 2), (Factor, 3), (PercentFactor, 120), (Discount, 70));
        Assert.Equal("7 6 1.8 9e-1", Totals());
        Assert.Equal([Source.Equip, Source.Pet], power.GetAllSystemProperty(Flat).Keys);
    }

    [Fact]
    public void Only_changed_properties_are_announced()
    {
        Assert.Equal("2 1 done", Push(Source.Equip, (Factor, 2), (Flat, 5)));
        Assert.Equal("done", Push(Source.Equip, (Flat, 5), (Factor, 2)));
        // Factor is missing from this push, so it falls back to 1 and is announced as well as the
        // new Discount. Flat is still 5 and stays silent.
        Assert.Equal("2 4 done", Push(Source.Equip, (Discount, 10), (Flat, 5)));
        Assert.Equal("5 1 1 1e-1", Totals());
    }

    [Fact]
    public void A_small_source_comes_back_when_a_large_one_empties()
    {
        Push(Source.Equip, (Flat, 1e10));
        Push(Source.Pet, (Flat, 1e3));
        Assert.Equal("1e10 1 1 0", Totals());

        // 1e3 lies seven decades below 1e10 and vanishes in the sum. Subtracting 1e10 again would
        // leave 0, so the total has to be formed anew from the sources that remain.
        Push(Source.Equip);
        Assert.Equal("1e3 1 1 0", Totals());
    }

    [Fact]
    public void A_factor_set_to_zero_is_neutral_and_the_store_keeps_its_own_copies()
    {
        // The factor 0 must not wipe out the product: with the pet's 3 the total is 3. Changing
        // flat after the push must have no effect either, so the total is 5 + 1 = 6.
        var (factor, flat) = (new PropertyInfo(Factor, 2) { Value = 0 }, new PropertyInfo(Flat, 5));
        power.PushProperty(new() { [Factor] = factor, [Flat] = flat }, Source.Equip, isPushNow: true);
        flat.Value = 100;

        Push(Source.Pet, (Factor, 3), (Flat, 1));

        Assert.Equal("6 3 1 0", Totals());
    }

    [Fact]
    public void Values_of_one_property_combine_in_place_and_others_do_not()
    {
        var value = new PropertyInfo(PercentFactor, 180);

        // Subtraction changes the left operand and returns it. For a multiplying property it
        // divides: 180% by 120% is 150%.
        Assert.Same(value, value - new PropertyInfo(PercentFactor, 120));
        // Different ids can't be combined: the result has id 0, the error is logged and the left
        // value stays as it was.
        Assert.Equal(0, (value + new PropertyInfo(Factor, 2)).Id);
        Assert.Equal("1.5e2", value.Value.SaveString());
        Assert.Equal(["类型错误"], game.Logic.Log.Lines);
    }

    [Fact]
    public void The_report_goes_out_every_half_minute_until_log_out()
    {
        List<HotfixNetData> sent = [];
        HotfixCommandHandler.Instance.Added += sent.Add;
        Push(Source.Pet, (Discount, 95));
        Push(Source.Equip, (Flat, 1500));
        power.InitDataProperty();
        // A second start must not add a second timer: 61 seconds still bring two reports and not
        // four.
        power.InitDataProperty();

        game.Wait(61);
        // The reset stops the timer, so the second wait adds no report.
        power.RstData();
        game.Wait(61);
        HotfixCommandHandler.Instance.Added -= sent.Add;

        Assert.Equal(["10010", "10010"], sent.Select(request => request.Command));
        // The report holds raw percentages, so Discount appears as 95 in spite of its cap. Sources
        // are listed in the order of their first push, the pet before the equipment.
        Assert.Equal(
            """
            {"mPropertyData":[{"mId":1,"mValue":"1.5e3"},{"mId":2,"mValue":"1"},{"mId":3,"mValue":"1e2"},{"mId":4,"mValue":"9.5e1"}],
            "mPropertyItemData":[{"mType":3,"mValues":[{"mId":4,"mValue":"9.5e1"}]},{"mType":2,"mValues":[{"mId":1,"mValue":"1.5e3"}]}]}
            """.ReplaceLineEndings(""),
            Tool.Serialize(sent[0].RequestData));
    }

    [Fact]
    public void Nothing_of_the_former_player_survives_a_log_out()
    {
        Push(Source.Equip, (Flat, 5));
        // No update follows this push, so the reset must also drop what is still waiting.
        power.PushProperty(new() { [Factor] = new(Factor, 2) }, Source.Pet);

        power.RstData();
        Push(Source.Talent, (Flat, 1));

        Assert.Equal("1 1 1 0", Totals());
    }

    [Fact]
    public void A_tip_colours_its_text_and_its_value()
    {
        // Without colours of its own, the tip takes the value's colour from parameter 888, whose
        // second entry serves for isUp.
        Assert.Equal("<color=#484F5C>花费<color=#0f0>-12.5%</color></color>", power.GetProTips(Discount, 12.5f, isUp: true));
        Assert.Equal("<color=#111>攻击<color=#222>+20K</color></color>", power.GetProTips(KeyValuePair.Create(Flat, 2e4), "111", "222"));
        Assert.Equal("", power.GetProTips(9999, "1", isUp: false));
        Assert.Equal(["[Tavoro] TempPropertyDao.GetProTips.info is null, PropertyId:9999"], game.Logic.Log.Lines);
    }

    static DataTableComponent Tables()
    {
        var tables = new DataTableComponent();
        tables.Fill<GMPropertyInfo>("1 0 1 a 攻击{0} 0", "2 1 1 b {0} 0", "3 1 2 c {0} 0", "4 2 2 d 花费{0} 0.9");
        tables.Fill<GMParamInfo>("888 f00|0f0");
        return tables;
    }

    string Push(Source source, params (int Id, BigNum Value)[] set)
    {
        // Clearing first makes the returned text speak of this push only, and the update must run
        // before the events are read.
        events.Clear();
        power.PushProperty(set.ToDictionary(one => one.Id, one => new PropertyInfo(one.Id, one.Value)), source);
        game.Logic.Update();
        return string.Join(' ', events);
    }

    string Totals() => string.Join(' ', Enumerable.Range(Flat, Discount).Select(power.GetTempPropertyValueByID));
}
