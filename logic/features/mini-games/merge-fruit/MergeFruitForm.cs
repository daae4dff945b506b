/*
 * Supplies the shared entry form with this game's id, ticket, help page and music, and builds its
 * battle form, handing itself over.
 */
namespace Tavoro.Hotfix;

/// <summary>The game of merging fruits with its menu.</summary>
public sealed class MergeFruitForm(Node root) : GameCenterEntryBaseForm(root)
{
    public override int GameId => GameCenterDao.MergeFruit;

    public override ArticleType TicketType => ArticleType.MergeFruitTicket;

    public override int HelpId => 10;

    protected override int BgmId => 12;

    protected override ActivityBase CreateBattleForm(Node node) => new MergeFruitBattleForm(node, this);
}
