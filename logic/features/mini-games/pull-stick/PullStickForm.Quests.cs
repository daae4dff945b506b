namespace Tavoro.Hotfix;

public sealed partial class PullStickForm
{
    /// <summary>The quests of the level that have not fired yet.</summary>
    readonly List<PullStickQuest> curQuest = [];

    /// <summary>One bit for each condition that has been set.</summary>
    public int CurCondition { get; private set; }

    /// <summary>Sets a condition, counted round 32, and fires the quests that wait for it; false when it was set already.</summary>
    public bool SetCondition(int condition)
    {
        var mask = 1 << condition;
        if ((CurCondition & mask) != 0) return false;
        CurCondition |= mask;
        CheckQuest();
        if (condition == GuidedSwitch) guideFinger.Active = false;
        return true;
    }

    /// <summary>Carries out a command on one piece, or on none.</summary>
    public void CommandExecute(PullStickCommond command, int parameter, PullStickEntity? target)
    {
        if (command == PullStickCommond.SetCondition) SetCondition(parameter);
        if (target is not { IsShown: true }) return;
        if (command == PullStickCommond.Move) (target as PullStickCharacter)?.SetMove(parameter);
        if (command == PullStickCommond.Think) target.Think(parameter);
        if (command == PullStickCommond.Despawn) target.Vanish();
    }

    // A quest may set a condition and so come back here: each is taken off the list before it runs.
    void CheckQuest()
    {
        foreach (var quest in curQuest.ToArray())
        {
            if (quest.Matches(CurCondition) && curQuest.Remove(quest)) GlobalCommandExecute(quest);
        }
    }

    void GlobalCommandExecute(PullStickQuest quest)
    {
        PullStickEntity?[] targets = quest switch
        {
            { CommandId: PullStickCommond.Despawn } => [],
            { CommandId: PullStickCommond.SetCondition } => [null],
            { TargetFilter: >= 0 } => [GetEntityByObjectId(quest.TargetFilter)],
            _ => [.. Pieces.AttachEntity.Where(quest.Selects)],
        };
        foreach (var target in targets) CommandExecute(quest.CommandId, quest.Parameter, target);
    }
}
