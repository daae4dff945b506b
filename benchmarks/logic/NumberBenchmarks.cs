/*
 * Times four operations of BigNum and BindBigNum beside Pair, a bare mantissa and exponent, on the
 * same values in all three forms. Each operation is a struct with one Of per number type, and
 * Compare runs it over neighbouring elements. The result arrays are made before the timing starts,
 * so the printed bytes are those of the operations alone.
 */
namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

/// <summary>The big numbers beside the least that a pair of double and int must do for the same sums, products and comparisons.</summary>
static class NumberBenchmarks
{
    const int Count = 4096;
    const int Rounds = 50;

    /// <summary>
    /// The first argument runs from 1 to 9.98 and the second from 20 to 27: i = 1 gives 1.37 and
    /// 25. Initialisers run from top to bottom, so this array must stand above the two made from
    /// it.
    /// </summary>
    static readonly BigNum[] Numbers = [.. Enumerable.Range(0, Count).Select(i => new BigNum(1 + i * 37 % 899 / 100f, 20 + i * 5 % 8))];
    static readonly BindBigNum[] Twins = Array.ConvertAll(Numbers, number => new BindBigNum(number.Key, number.JingDu));
    static readonly Pair[] Pairs = Array.ConvertAll(Numbers, number => new Pair(number.Key, number.JingDu));

    [Benchmark]
    public static void Operations()
    {
        Compare<Sum>("add");
        Compare<Product>("multiply");
        Compare<Quotient>("divide");
        Compare<Greater>("compare");
    }

    static void Compare<TOperation>(string what) where TOperation : struct, IOperation
    {
        var (results, twinResults, pairResults) = (new BigNum[Count], new BindBigNum[Count], new Pair[Count]);
        Measure.Compare($"BigNum {what}", OnNumbers, "pairs", OnPairs);
        Measure.Compare($"BindBigNum {what}", OnTwins, "pairs", OnPairs);

        void OnNumbers()
        {
            // One run makes 204,800 operations. The second index wraps, so the last element is
            // paired with the first.
            for (var i = 0; i < Count * Rounds; i++) results[i % Count] = TOperation.Of(Numbers[i % Count], Numbers[(i + 1) % Count]);
        }

        void OnTwins()
        {
            for (var i = 0; i < Count * Rounds; i++) twinResults[i % Count] = TOperation.Of(Twins[i % Count], Twins[(i + 1) % Count]);
        }

        void OnPairs()
        {
            for (var i = 0; i < Count * Rounds; i++) pairResults[i % Count] = TOperation.Of(Pairs[i % Count], Pairs[(i + 1) % Count]);
        }
    }

    readonly record struct Pair(double Mantissa, int Exponent)
    {
        /// <summary>
        /// One step is enough for operands with mantissas from 1 to below 10: a sum stays below 20,
        /// a product below 100, and a quotient above 0.1. So 13 with exponent 20 becomes 1.3 with
        /// 21.
        /// </summary>
        public Pair Carried => Mantissa >= 10 ? new(Mantissa / 10, Exponent + 1) : Mantissa < 1 ? new(Mantissa * 10, Exponent - 1) : this;
    }

    // Structs, so that each loop is compiled with its operation inlined.
    interface IOperation
    {
        static abstract BigNum Of(BigNum a, BigNum b);
        static abstract BindBigNum Of(BindBigNum a, BindBigNum b);
        static abstract Pair Of(Pair a, Pair b);
    }

    struct Sum : IOperation
    {
        /// <summary>
        /// Indexed by the difference of two exponents. Those in Numbers differ by at most 7, so
        /// eight entries suffice; a wider range there needs more entries here.
        /// </summary>
        static readonly double[] Shifts = [1, 1e-1, 1e-2, 1e-3, 1e-4, 1e-5, 1e-6, 1e-7];

        public static BigNum Of(BigNum a, BigNum b) => a + b;
        public static BindBigNum Of(BindBigNum a, BindBigNum b) => a + b;

        public static Pair Of(Pair a, Pair b)
        {
            // The larger exponent goes first, which keeps the index from being negative. For 2
            // with exponent 20 and 3 with 23, the sum is 3 + 2 * 0.001 = 3.002 with 23.
            if (a.Exponent < b.Exponent) (a, b) = (b, a);
            return new Pair(a.Mantissa + b.Mantissa * Shifts[a.Exponent - b.Exponent], a.Exponent).Carried;
        }
    }

    struct Product : IOperation
    {
        public static BigNum Of(BigNum a, BigNum b) => a * b;
        public static BindBigNum Of(BindBigNum a, BindBigNum b) => a * b;
        public static Pair Of(Pair a, Pair b) => new Pair(a.Mantissa * b.Mantissa, a.Exponent + b.Exponent).Carried;
    }

    struct Quotient : IOperation
    {
        public static BigNum Of(BigNum a, BigNum b) => a / b;
        public static BindBigNum Of(BindBigNum a, BindBigNum b) => a / b;
        public static Pair Of(Pair a, Pair b) => new Pair(a.Mantissa / b.Mantissa, a.Exponent - b.Exponent).Carried;
    }

    struct Greater : IOperation
    {
        public static BigNum Of(BigNum a, BigNum b) => BigNum.Max(a, b);
        public static BindBigNum Of(BindBigNum a, BindBigNum b) => BindBigNum.Max(a, b);
        /// <summary>
        /// Mantissas decide only between equal exponents, which is right as long as they lie from 1
        /// to below 10: 1.37 with 25 beats 9 with 22. Equal pairs give b.
        /// </summary>
        public static Pair Of(Pair a, Pair b) => (a.Exponent == b.Exponent ? a.Mantissa > b.Mantissa : a.Exponent > b.Exponent) ? a : b;
    }
}
