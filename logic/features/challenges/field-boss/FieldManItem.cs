/*
 * Draws one ranking row: background and place both follow mRanking, no row is marked as the
 * player's own, and names are escaped so that markup in them isn't interpreted.
 */
namespace Tavoro.Hotfix;

/// <summary>A fighter in a field boss's ranking.</summary>
sealed class FieldManItem(Node node) : ItemRender<AssistBattleItemData>(node)
{
    readonly RankPlace place = new(node.Find<Image>("RankBg/RankIcon"), node.Find<Text>("RankBg/RankTxt"));

    public override void Update()
    {
        Node.SetImage("", RankPlace.RowSprite(Data.mRanking, isOwn: false));
        place.Show(Data.mRanking);
        Node.SetText("NameTxt", RichText.Escape(Data.mPlayerName));
        Node.SetText("HurtTxt", $"{Data.mTotalDamage}");
    }
}
