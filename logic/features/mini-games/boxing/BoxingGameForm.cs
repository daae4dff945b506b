namespace Tavoro.Hotfix;

/// <summary>The boxing game with its menu.</summary>
public sealed class BoxingGameForm(Node root) : GameCenterEntryBaseForm(root)
{
    public override int GameId => GameCenterDao.Boxing;

    public override ArticleType TicketType => ArticleType.BoxingTicket;

    public override int HelpId => 7;

    /// <summary>Whether this player, on this device, has yet to be shown when to hit.</summary>
    public bool NeedGuide
    {
        get => GameEntryBase.Setting.GetBool(GuideSetting, defaultValue: true);
        set => GameEntryBase.Setting.SetBool(GuideSetting, value);
    }

    protected override int BgmId => 11;

    static string GuideSetting => $"MiniGameGuide_70201_{LoginDao.Instance.LoginData?.mPlayerId}";

    protected override ActivityBase CreateBattleForm(Node node) => new BoxingGameBattleForm(node, this);
}
