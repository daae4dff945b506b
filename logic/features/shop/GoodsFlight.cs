namespace Tavoro.Hotfix;

/// <summary>Small goods that need no window: they show with their counts where the player has tapped, and fly to the city.</summary>
static class GoodsFlight
{
    const float SeenSeconds = 0.8f, PopSeconds = 0.25f, RowHeight = 96;

    /// <summary>From the finger to the first of them.</summary>
    static readonly Vector2 Place = new(40, -100);

    /// <summary>How far from the middle of the screen they may stand.</summary>
    static readonly Vector2 Reach = new(400, 780);

    public static void Start(IEnumerable<MallRspData> goods)
    {
        foreach (var (row, entry) in goods.Index()) Show(entry, Place - new Vector2(0, row * RowHeight));
    }

    static void Show(MallRspData entry, Vector2 place)
    {
        var shown = Layouts.Instantiate("Home/GoodsNum", Stage.Root);
        shown.SortingOrder = Layers.FlyingRewards;
        shown.Position = Vector2.Clamp(Input.Position + place, -Reach, Reach);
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
