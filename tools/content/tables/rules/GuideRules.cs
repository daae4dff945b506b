/*
 * Checks that the steps of each guide are numbered, triggered and worded so that the tutorial can
 * run through them. Ids carry the guide's type in the thousands and the step below, which both the
 * steps and the windows rely on. Talks form linked lists: Chain follows one from a step to its
 * end, and the cells it collects show which talks are used.
 */
using System.Text.RegularExpressions;

namespace Tavoro.Content;

/// <summary>The tutorial and the windows that present a new system.</summary>
sealed partial class GuideRules : RuleSet
{
    const int IdsAGuide = 1000, LastGuidedStage = 501;

    static readonly int[] HomeTabs = [10002, 10101, 10201, 10301, 10401];

    SourceTable Talks => Tables["GuideTalkInfo"];

    [Rule("GuideInfo")]
    void AStepCanBeFoundAndTriggered(SourceRow step)
    {
        // Step 2 of guide 3 has the id 3002.
        step["Id"].ExpectInt(step["GuideType"].Int * IdsAGuide + step["GuideIndex"].Int, "type x 1000 + step");
        var trigger = step["TriggerMapLevel"];
        if (trigger.IsEmpty) return;
        // The number is parsed only after a match. So >=|12_0 passes, while =|502_1 lies beyond
        // the last guided stage.
        var readable = Trigger.Match(trigger.Text) is { Success: true } match && int.Parse(match.Groups[1].Value) <= LastGuidedStage;
        trigger.Expect(readable, $"operator|stage_0 or operator|stage_1, with a stage up to {LastGuidedStage}");
    }

    [Rule]
    void StepsFollowEachOther()
    {
        foreach (var guide in Tables["GuideInfo"].By("GuideType")) guide.Select(step => step["GuideIndex"]).ExpectCounting(1);
    }

    [Rule]
    void EveryTalkIsSaidAndEnds()
    {
        // A step with TalkId 0 yields an empty chain and names nothing.
        ExpectAllNamed("GuideTalkInfo", Tables["GuideInfo"].Cells("TalkId").SelectMany(Chain), "a step or the line before it");
        ExpectAllNamed("GuideIconInfo", Talks.Cells("IconId"), "a line of talk");
    }

    [Rule("GuideWindowInfo")]
    void AWindowComesWithItsSystem(SourceRow window)
    {
        window["UiFormId"].Expect(HomeTabs.Contains(window["UiFormId"].Int), "one of the five home tabs, to which the icon flies");
        // A remainder of 1 marks a first step: 3001 passes, 3002 does not.
        window["GuideId"].Expect(window["GuideId"].Int % IdsAGuide == 1, "the first step of a guide");
        var system = window["SystemId"].Int;
        if (system != 0) window["Unlock"].ExpectInt(OpeningStage(system), $"the stage that opens system {system}");
    }

    List<Cell> Chain(Cell first)
    {
        var chain = new List<Cell>();
        for (var link = first; link.Int != 0; link = link.RowIn(Talks)["NextId"])
        {
            // A loop leads back to a cell already collected and would never reach 0. The stop is
            // put on the step's cell, where the chain began.
            if (chain.Contains(link)) throw first.Stop("a chain of talks that ends at 0");
            chain.Add(link);
        }
        return chain;
    }

    /// <summary>
    /// At most nine digits are taken, so int.Parse cannot overflow.
    /// </summary>
    [GeneratedRegex(@"^(?:>|=|>=)\|(\d{1,9})_[01]$")]
    private static partial Regex Trigger { get; }
}
