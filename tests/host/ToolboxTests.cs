/*
 * Checks the small helpers for number text, parsing, geometry, weighted choice and pictures. Most
 * are covered by Cases, a table of calls and expected texts that one test runs through; the
 * picture tests and the Expectation helper follow it.
 */
namespace Tavoro.Tests;

public sealed class ToolboxTests
{
    /// <summary>
    /// The calls are lambdas, so they run inside the test and not while the class is initialised.
    /// In the intercept case the target leaves zero at speed 2 and the chaser starts 6 away at
    /// speed 1: they can meet after 2 or 6 seconds, at 4 or 12. A circle that just touches a
    /// rectangle does not overlap it.
    /// </summary>
    static readonly (Func<object> Call, string Expected)[] Cases =
    [
        (() => Util.FomatStringNum(123456, 1), "12.3万"),
        (() => Util.FomatStringNum(99_999_999, 0), "10000万"),
        (() => Util.FomatStringNum(250_000_000, 2), "2.5亿"),
        (() => Util.FomatStringNum(1_000_000_000_000, 1), "1万亿"),
        (() => Util.GetNumberString(-123456), "-123,456"),
        (() => Util.ConvertToInt("十二万"), "120000"),
        (() => Util.ConvertToInt("一亿两千万零五"), "120000005"),
        (() => Util.ConvertToInt("二三"), "0"),
        (() => Util.ReplaceBigNums("等一下，一百零五级"), "等一下，105级"),
        (() => Util.CutString("abcdef", 4, false, ".."), "abc.."),
        (() => Util.CutString("英雄ab", 5, true, null), "英雄a"),
        (() => Util.ReadSimpleConfig("a=1\r\n\nb\na=2=3")["a"], "2"),
        (() => Util.CRC32String([.. "abc"u8]), "352441C2"),
        (() => string.Concat(Util.ArrayDelete(['a', 'b', 'c'], 5)), "ab"),
        (() => MathUtils.GetFormattedData("1234567", 2, ','), "1,234K"),
        (() => MathUtils.GetFormattedData(1e30, 1, ','), "1aa"),
        (() => MathUtils.ScientificNotationByString("1.5E+20"), "15" + new string('0', 19)),
        (() => MathUtils.UnitToDouble("2.5K"), "2500"),
        (() => MathUtils.DoubleToUnit(1234567, 2), "1.23M"),
        (() => MathUtils.DoubleToUnit(5000), "5K"),
        (() => MathUtils.DoubleToUnit(12.5f), "12.5"),
        (() => VectorUtils.PointToSegment(new(5, 1, 0), Vector3.Zero, new Vector3(2, 0, 0)), "<-3, -1, 0>"),
        (() => VectorUtils.CircleAndRectOverlap(new(2), new(2, 0), 1), "False"),
        (() => VectorUtils.CircleAndRectOverlap(new(2), new(-1.9f, 0), 1), "True"),
        (() => VectorUtils.CircleAndRectOverlap(new(2), new(1.6f), 0.8f), "False"),
        (() => (VectorUtils.PredictionIntercept(Vector3.Zero, new(6, 0, 0), new(2, 0, 0), 1, out var near, out var far), near.X, far.X),
            "(2, 4, 12)"),
        (() => WeightRandomUtility.WeightRandom([0, 5, 0]), "1"),
        (() => WeightRandomUtility.WeightRandom([0f, 0f]), "-1"),
        (() => Expectation("0.5", "0.5", "2", 10), "1.5"),
        (() => Expectation("0", "0.1", "0.1", 3), "0.523"),
        (() => DataTableExtension.ParseColor32("255,0,16,128"), "#ff001080"),
        (() => DataTableExtension.ParseRect("1,2,3,4").Max, "<4, 6>"),
        (() => ProcedureUpdateResource.SizeText(1536), "1.50 KB"),
    ];

    [Fact]
    public void The_tools_give_the_worked_examples() =>
        Assert.Equal(Cases.Select(one => one.Expected), Cases.Select(one => $"{one.Call()}"));

    [Fact]
    public void A_saved_picture_reads_back_as_it_was()
    {
        var code = UIUtils.QrEncode("tavoro", 58, 58);
        var page = ImageFile.Decode("code", code.ToPng())!.Page;
        var pixels = new byte[page.ByteCount];

        page.Read(pixels);

        // Compares raw bytes, so a swapped channel or a changed alpha also fails.
        Assert.Equal(System.Runtime.InteropServices.MemoryMarshal.AsBytes(code.Pixels).ToArray(), pixels);
        // The code is 21 modules wide with a margin of 4 on either side, 29 in all, so a module
        // takes 2 of the 58 pixels. Pixel 7 is the last of the white margin and 8 the first of the
        // black corner mark.
        Assert.Equal((Color.White, Color.Black), (code[7, 7], code[8, 8]));
    }

    [Fact]
    public async Task A_picture_whose_segment_leads_beyond_its_end_is_none_and_holds_nobody_up()
    {
        byte[] broken = [0xFF, 0xD8, 0xFF, 0xE0, 0xFF, 0xFF];
        // Decoding runs on another thread, so a decoder that loops for ever fails the test after
        // ten seconds and does not hang the run.
        var decoding = Task.Run(() => ImageFile.Decode("broken", broken), TestContext.Current.CancellationToken);
        Assert.Null(await decoding.WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken));
    }

    /// <summary>
    /// Gives the expected number of tries when the chance grows by step after a miss. With 0.5 and
    /// 0.5 the second try is certain: 0.5 * 1 + 0.5 * 2 = 1.5. With a fixed 0.1 and 3 tries it is
    /// 0.1 + 0.18 + 0.243 = 0.523, so running out of tries adds nothing.
    /// </summary>
    static double Expectation(string step, string first, string highest, uint tries)
    {
        var calculator = new GrowChanceExpectationCalculater { SGrowRate = step, SMinRate = first, SMaxRate = highest };
        calculator.MaxCaculateTimes = tries;
        calculator.CalculateExpectation();
        return (double)calculator.Expectation;
    }
}
