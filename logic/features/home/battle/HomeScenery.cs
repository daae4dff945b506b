/*
 * Draws the map as a back and a front picture, both chosen by the map's ResourceId, as are the
 * pedestals. Opening hides the pedestals, draws the map, then shows those of mercenaries above
 * level 0. Later a level notification can add one, and a change of map redraws the ones that
 * stand. A pedestal once shown stays until the next opening.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The two pictures of the current map, between which the enemy stands, and the pedestals of hired mercenaries.</summary>
sealed class HomeScenery(Node node) : HomeDisplay
{
    /// <summary>The key of the setting event by which the GM tools shrink the scenery and restore it.</summary>
    public const string GMChangeBgScale = nameof(GMChangeBgScale);

    const int PedestalCount = 6;
    const float GMBgScale = 0.6f, FadeSeconds = 0.6f;

    readonly Image back = node.Find<Image>("ImgUp");
    readonly Image front = node.Find<Image>("PanelPedestal/ImgDown");
    readonly Image[] pedestals = [.. Enumerable.Range(1, PedestalCount).Select(number => node.Find<Image>($"PanelPedestal/Image{number}"))];

    /// <summary>
    /// Looked up anew at each use, so it follows MapIndex.
    /// </summary>
    static GMMapInfo Map => MapDao.Instance.GetConfig(MapDao.Instance.MapIndex);

    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_Home, ChangeBgImage, RefreshMapImage);
        events.On<int>(EventId_MercenaryUpgradeLevel, OnMercenaryLevel);
        events.On(EventId_GameSetting, GMChangeBgScale, ToggleBgScale);

        foreach (var pedestal in pedestals) pedestal.Node.Active = false;
        RefreshMapImage();
        foreach (var row in HotfixGameEntry.DataTable.All<GMMercenaryInfo>())
        {
            if (MercenaryDao.Instance.GetMercenary(row.Id) is { mLevel: > 0 }) ShowPedestalOf(row);
        }
    }

    void RefreshMapImage()
    {
        var map = Map;
        front.Node.AnchoredPosition = new(0, map.BGDownMarginTop);
        Change(back, $"HomeBgUp/home_bg{map.ResourceId}b");
        Change(front, $"HomePedestal/home_bg{map.ResourceId}a");
        for (var number = 1; number <= PedestalCount; number++)
        {
            if (pedestals[number - 1].Node.Active) ShowPedestal(number);
        }
    }

    /// <summary>Shows another picture, over which the former one fades away.</summary>
    static void Change(Image picture, string path)
    {
        // Must be read before the replacement overwrites it.
        var former = picture.Sprite;
        UIUtils.ReplaceImageInAtlas(picture, path, setNativeSize: true);
        // There is nothing to fade when no picture was shown before or the sprite stays the same.
        if (former is null || former == picture.Sprite) return;

        // The clone already carries the new picture, so it is given the former one and placed just
        // above; its fading uncovers the new.
        var fading = picture.Node.Clone(picture.Node.Parent);
        fading.SiblingIndex = picture.Node.SiblingIndex + 1;
        fading.Find<Image>("").Sprite = former;
        fading.FadeTo(0, FadeSeconds).Then(fading.Destroy);
    }

    void OnMercenaryLevel(int configId)
    {
        if (HotfixGameEntry.DataTable.Find<GMMercenaryInfo>(configId) is { } row) ShowPedestalOf(row);
    }

    void ShowPedestalOf(GMMercenaryInfo mercenary)
    {
        var number = UserDao.Instance.IsNumABTest() ? mercenary.PedestalTest : mercenary.Pedestal;
        // The table counts from 1, the array from 0. A number outside 1 to 6 has no pedestal, and
        // one already standing is not loaded again.
        if (number is >= 1 and <= PedestalCount && !pedestals[number - 1].Node.Active) ShowPedestal(number);
    }

    void ShowPedestal(int number)
    {
        var pedestal = pedestals[number - 1];
        pedestal.Node.Active = true;
        UIUtils.ReplaceImageInAtlas(pedestal, $"HomePedestal/platform{number}_{Map.ResourceId}", setNativeSize: true);
    }

    /// <summary>
    /// The back picture's scale decides for both: 1 becomes 0.6, anything else returns to 1.
    /// </summary>
    void ToggleBgScale() => back.Node.Scale = front.Node.Scale = new(back.Node.Scale == Vector2.One ? GMBgScale : 1);
}
