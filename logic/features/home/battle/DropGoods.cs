using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>What a box enemy has left on the field. A tap claims it, and it goes when the server has answered.</summary>
public sealed class DropGoods : ItemRender
{
    const float HoverHeight = 12, HoverSeconds = 0.9f;

    readonly Image Icon;

    public DropGoods(Node node) : base(node)
    {
        Icon = node.Find<Image>("Icon");
        node.OnClick("", OnReward);
    }

    /// <summary>Shows the icon of a row of the table BattleDropInfo.</summary>
    public void OnInit(int id)
    {
        if (HotfixGameEntry.DataTable.Find<GMBattleDropInfo>(id) is { Icon.Length: > 0 } row) Icon.Load(row.Icon);
    }

    protected override void OnEnable()
    {
        Events.On(EventId_Home, HomeGetDropReward, Node.Destroy);
        Tween.Start(Scope, HoverSeconds, part => Icon.Node.Nudge = new(0, HoverHeight * part)).Eased(Ease.InOutSine).Looped(toAndFro: true);
    }

    static void OnReward() => BattleDao.Instance.ReqGetDropReward();
}
