/*
 * Keys under which SkeletonAnimationBind stores its listeners and reports to them; the dictionary
 * compares them case-sensitively, so registration and report must use the same string.
 */
namespace Tavoro;

/// <summary>The names of the events that a skeleton's animation reports.</summary>
public static class EventObject
{
    public const string START = "start";
    public const string LOOP_COMPLETE = "loopComplete";
    public const string COMPLETE = "complete";
    public const string FADE_IN = "fadeIn";
    public const string FADE_IN_COMPLETE = "fadeInComplete";
    public const string FADE_OUT = "fadeOut";
    public const string FADE_OUT_COMPLETE = "fadeOutComplete";
    /// <summary>
    /// Reported from the animator's FrameEvent, whose name argument reaches the listener unchanged.
    /// </summary>
    public const string FRAME_EVENT = "frameEvent";
    public const string SOUND_EVENT = "soundEvent";
}
