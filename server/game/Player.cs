namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A role as one command sees it: the sender, or anybody else, online or not. Valid only during that command.</summary>
public sealed class Player
{
    internal Player(World world, long roleId) => (World, RoleId) = (world, roleId);

    public World World { get; }

    public long RoleId { get; }

    /// <summary>The index of the request that this role has sent; 0 for any other role.</summary>
    internal int RequestIndex { get; init; }

    /// <summary>The distribution channel that the sender's package names; empty for any other role.</summary>
    internal string Channel { get; init; } = "";

    public Role Role => World.Find<Role>(RoleId)!;

    /// <summary>The account that plays this role; none for one of the server's own players.</summary>
    public Account? Account => World.Find<Account>(Role.PlayerId);

    public bool IsGm => Account is { } account && World.Realm.Options.GmAccounts.Contains(account.LoginId);

    public bool IsResident => World.Realm.Documents.Peek<Role>(RoleId)!.ResidentIndex is not null;

    public bool IsOnline => World.Realm.Online.ContainsKey(RoleId);

    /// <summary>Whether it is online, or about to be by this command.</summary>
    internal bool IsPresent => IsOnline || RoleId == World.Entering;

    /// <inheritdoc cref="World.Tables"/>
    public TableSet Tables => World.Tables;

    /// <inheritdoc cref="World.Params"/>
    public ParamDao Params => World.Params;

    /// <inheritdoc cref="World.Now"/>
    public long Now => World.Now;

    /// <summary>This role's state of a feature. Change it in place: it is saved with the answer.</summary>
    public T State<T>() where T : class, new() => World.Find<T>(RoleId) ?? World.Start<T>(RoleId, this);

    /// <summary>Sends a record as it stands now, ahead of the command's reply. A role that is offline gets nothing.</summary>
    public void Push(string command, object data) => World.Queue(new(RoleId, Frames.Push(command, data), PushTime.BeforeReply));

    /// <summary><see cref="Push"/> for a record that the client must get behind the reply.</summary>
    public void PushAfterReply(string command, object data) => World.Queue(new(RoleId, Frames.Push(command, data), PushTime.AfterReply));

    /// <summary>Shows the player a dialog with a notice.</summary>
    public void Notify(string notice) => World.Queue(new(RoleId, Frames.Notice(notice), PushTime.BeforeReply));

    /// <summary>Sends the player back to the login screen with a notice, and ends the connection.</summary>
    public void Kick(string notice)
    {
        World.Queue(new(RoleId, Frames.Kick(notice), PushTime.Last));
        Log.Info($"Server: role {RoleId} is sent out: {notice.ReplaceLineEndings(" ")}");
    }

    /// <summary>Tells the features that listen what has happened to this role. They run at once, inside the same command.</summary>
    public void Raise(object happened) => World.Realm.Features.Raise(this, happened);
}
