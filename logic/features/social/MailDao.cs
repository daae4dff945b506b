namespace Tavoro.Hotfix;

/// <summary>The player's mailbox.</summary>
public sealed class MailDao : SectionDao<MailDao, MailData>;

/// <summary>The section of the login snapshot that <see cref="MailDao"/> keeps.</summary>
public sealed class MailData;
