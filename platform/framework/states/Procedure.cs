namespace Tavoro.Framework;

/// <summary>One stretch of the application's life, such as its launch or its preload.</summary>
public abstract class Procedure : FsmState;
