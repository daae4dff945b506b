namespace Tavoro.Hotfix;

/// <summary>The player's mailbox.</summary>
public sealed class MailDao : SectionDao<MailDao, MailData>;
