namespace Tavoro;

/// <summary>For designers: how many tries a success takes on average when its chance grows with each failure.</summary>
public sealed class GrowChanceExpectationCalculater
{
    /// <summary>The step after each failure, the first chance and the highest, as texts such as "0.05".</summary>
    public string SGrowRate = "", SMinRate = "", SMaxRate = "";

    /// <summary>Tries beyond so many are not counted.</summary>
    public uint MaxCaculateTimes;

    public decimal Expectation { get; private set; }

    public string SExpectation => $"{Expectation}";

    /// <summary>Works the expectation out and logs it; with an input that is no number, nothing happens.</summary>
    public void CalculateExpectation()
    {
        if (!decimal.TryParse(SGrowRate, out var step) || !decimal.TryParse(SMinRate, out var first)) return;
        if (!decimal.TryParse(SMaxRate, out var highest)) return;

        Expectation = 0;
        var allFailed = 1m;
        for (var failures = 0u; failures < MaxCaculateTimes && allFailed > 0; failures++)
        {
            var rate = Math.Min(first + step * failures, Math.Min(highest, 1));
            Expectation += (failures + 1) * rate * allFailed;
            allFailed *= 1 - rate;
        }

        Log.Info($"期望次数:{Expectation}");
        if (Expectation != 0) Log.Info($"期望概率:{1 / Expectation}");
    }
}
