/*
 * Numbers the action events of entities, in a table apart from the bus ids of Notification. Both
 * tables contain 7001 and 10101, so a bare number does not tell which event is meant.
 */
namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Ids of the action events of entities.</summary>
    public static class EventId
    {
        public const int A_Event_Init = 10000;
        public const int A_Event_Att = 10100;
        public const int A_Event_Att2 = 10101;
        public const int A_Event_Collision = 10201;
        public const int A_Event_Hero_Collision = 20201;
        public const int A_Event_Enemy_Die = 30301;
        public const int A_Event_AddProp = 6000;
        public const int A_Event_AddBuff = 7000;
        public const int A_Event_AddEffect = 7001;
        public const int A_Event_RemoveBuff = 7100;
    }
}
