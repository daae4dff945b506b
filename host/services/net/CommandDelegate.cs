using NetKey = Tavoro.HostConstant.NetKey;

namespace Tavoro;

/// <summary>Decodes the replies to the host's commands.</summary>
public class CommandDelegate
{
    /// <summary>The decoder that the command queue uses.</summary>
    public static CommandDelegate? Delegate { get; set; }

    public virtual void AddCommand(NetData nd) => CommandService.Instance.AddExecuteCommand(nd);

    /// <summary>Gives a request the record that its command is answered with.</summary>
    public virtual void ExecuteCommand(NetData nd, string data)
    {
        Action<string>? decode = nd.Command switch
        {
            NetKey.FindCondition => nd.DeSerialize<NetArray<HostCondition>>,
            NetKey.FindDictionaryApi => nd.DeSerialize<NetArray<GMDictionary>>,
            NetKey.Time => nd.DeSerialize<NetStringValue>,
            NetKey.FindNotice => nd.DeSerialize<NetArray<NoticeData>>,
            NetKey.FindMail => nd.DeSerialize<NetArray<HostMail>>,
            NetKey.CheckMail => nd.DeSerialize<NetIntValue>,
            NetKey.Hotfix => nd.DeSerialize<BuildInfo>,
            _ => null,
        };
        decode?.Invoke(data);
    }

    /// <summary>Hears of each request that has failed, after its own callback.</summary>
    public virtual void ErrorCommand(NetData netData) { }
}
