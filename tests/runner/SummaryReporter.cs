using Tavoro.Tests;
using Xunit.Runner.Common;
using Xunit.Sdk;

// The client is full of singletons: one process holds one game, and its tests run one after another.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: RegisterRunnerReporter(typeof(SummaryReporter))]

namespace Tavoro.Tests;

/// <summary>Closes a run with the line "N passed, N failed".</summary>
public sealed class SummaryReporter : IRunnerReporter
{
    public bool CanBeEnvironmentallyEnabled => false;
    public bool IsEnvironmentallyEnabled => false;
    public bool ForceNoLogo => true;
    public string Description => "close with one summary line";
    public string? RunnerSwitch => "summary";

    public ValueTask<IRunnerReporterMessageHandler> CreateMessageHandler(IRunnerLogger logger, IMessageSink? diagnosticMessageSink) =>
        new(new Handler(logger));

    sealed class Handler(IRunnerLogger logger) : DefaultRunnerReporterMessageHandler(logger)
    {
        protected override void HandleTestExecutionSummaries(MessageHandlerArgs<TestExecutionSummaries> args)
        {
            base.HandleTestExecutionSummaries(args);
            var runs = args.Message.SummariesByAssemblyUniqueID.Select(run => run.Summary).ToArray();
            var passed = runs.Sum(run => run.Total - run.NotRun - run.Failed - run.Skipped);
            Logger.LogRaw($"{passed} passed, {runs.Sum(run => run.Failed + run.Errors)} failed");
        }
    }
}
