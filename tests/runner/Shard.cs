using Tavoro.Tests;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCaseOrderer(typeof(Shard))]

namespace Tavoro.Tests;

/// <summary>Lets several processes share a run: with TEST_SHARD set to "2/6", this one takes every sixth test of each class.</summary>
public sealed class Shard : ITestCaseOrderer
{
    public IReadOnlyCollection<TTestCase> OrderTestCases<TTestCase>(IReadOnlyCollection<TTestCase> testCases)
        where TTestCase : notnull, ITestCase
    {
        var ordered = DefaultTestCaseOrderer.Instance.OrderTestCases(testCases);
        if (Environment.GetEnvironmentVariable("TEST_SHARD")?.Split('/') is not [var own, var count]) return ordered;

        var classes = ordered.GroupBy(test => test.TestClassName ?? "");
        return [.. classes.SelectMany(tests => tests.Where((_, index) => IsOwn(tests.Key, index)))];

        // Each class begins at a place of its own, or the first process would get the most.
        bool IsOwn(string className, int index) => (className.Sum(letter => letter) + index) % int.Parse(count) + 1 == int.Parse(own);
    }
}
