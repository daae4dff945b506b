namespace Tavoro.Hotfix;

/// <summary>Small goods that need no window: they show with their counts where the player has tapped, and fly to the city.</summary>
static class GoodsFlight
{
    const float SeenSeconds = 0.8f, PopSeconds = 0.25f, RowHeight = 96;

    /// <summary>From the finger to the first of them.</summary>
    static readonly Vector2 Place = new(40, -100);

    /// <summary>The corners between which the first may stand: below the gold that has come along.</summary>
    static readonly Vector2 LowerLeft = new(-400, -780), UpperRight = new(400, 630);

    public static void Start(IEnumerable<MallRspData> goods)
    {
        var first = Vector2.Clamp(Input.Position + Place, LowerLeft, UpperRight);
        foreach (var (row, entry) in goods.Index()) Show(entry, first - new Vector2(0, row * RowHeight));
    }

    static void Show(MallRspData entry, Vector2 place)
    {
        var shown = Layouts.Instantiate("Home/GoodsNum", Stage.Root);
        shown.SortingOrder = Layers.FlyingRewards;
        shown.Position = place;
        shown.SetText("Text", $"+{entry.Amount.Show()}");
        Tween.Start(shown.Scope, PopSeconds, part => shown.Swell = part).Eased(Ease.OutBack);

        var picture = shown.Find<Image>("Icon");
        picture.Load(HotfixGameEntry.DataTable.Row<GMGoodsInfo>(entry.mGoodsId).Icon);
        Timers.After(shown.Scope, SeenSeconds, () =>
        {
            RewardFlight.Start([(picture, IsGold: false)]);
            shown.Destroy();
        });
    }
}
