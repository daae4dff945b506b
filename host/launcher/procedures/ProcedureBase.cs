namespace Tavoro;

/// <summary>A stage of the host's start-up: launch, splash, version check, preload.</summary>
public abstract class ProcedureBase : Procedure;
