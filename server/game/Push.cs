namespace Tavoro.Server;

/// <summary>Where a push stands among the frames of the command that caused it. After the last one, the connection ends.</summary>
enum PushTime { BeforeReply, AfterReply, Last }

/// <summary>A frame for a role, waiting for its command to succeed.</summary>
readonly record struct Push(long RoleId, Frame Frame, PushTime Time);
