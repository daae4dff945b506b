namespace Tavoro.Hotfix;

/// <summary>The chest on the home screen, there while the player holds a battle box.</summary>
sealed class HomeBattleBoxForm(Node node) : HomeDisplay
{
    public override void OnOpen(Subscriptions events) => node.Active = BattleBoxDao.Instance.BoxNum() > 0;
}
