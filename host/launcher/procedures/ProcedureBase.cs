namespace Tavoro;

/// <summary>A stage of the host's start-up: launch, splash, version check, resource update, preload.</summary>
public abstract class ProcedureBase : Procedure
{
    /// <summary>The setting from which the game logic learns the number of its resources.</summary>
    protected const string ResourceVersionKey = "ResourceVersion";

    /// <summary>Tells the loading screen how far the start-up is.</summary>
    protected void Announce(UpdateResourceEventType stage) => GameEntryBase.Event.Fire(this, UpdateResourceEventArgs.Create(stage));

    /// <summary>Ends the update: the preload follows, on the release that was last committed.</summary>
    protected void PlayInstalled(IFsm fsm) => GameEntry.Updater!.InitResources(version =>
    {
        GameEntryBase.Setting.SetInt(ResourceVersionKey, version);
        if (ResourceFiles.Current != ResourceFiles.Packaged) GameEntry.Trial = new ReleaseTrial();
        ChangeState<ProcedurePreload>(fsm);
    });
}
