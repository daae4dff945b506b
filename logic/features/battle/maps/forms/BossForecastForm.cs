/*
 * Shows one map's name, picture and rewards for about two and a half seconds, then closes. OnOpen
 * fills the nodes before it starts Perform, which slides the content in, waits, fades the form out
 * and closes it. Escape ends it early through the same CloseQuietly.
 */
namespace Tavoro.Hotfix;

/// <summary>Announces the map behind the coming boss, whose id is its user data, and leaves by itself. It takes no taps.</summary>
public sealed class BossForecastForm(Node node) : UIBaseForm
{
    const float ArriveSeconds = 0.45f, AnimationSeconds = 2, LeaveSeconds = 0.5f;
    const float NamePulse = 0.25f;

    readonly Node Content = node.Find("Content"), light = node.Find("Light");
    readonly Image MapImage = node.Find<Image>("Content/Picture");
    readonly Text MapName = node.Find<Text>("Content/BossForecastTxt/Text");
    readonly ItemGroup<UIGoodsData> rewardList = UIGoodsItem.Group(node.Find("Content/Rewards/UIGoodsItem"));

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var (maps, mapId) = (MapDao.Instance, Link.DataOf<int>(userData));
        MapName.Value = maps.IdToName(mapId);
        MapImage.Load($"Map/home_bg{maps.ResourceOf(mapId)}");
        var rewards = Tool.GetRewards(maps.GetIntervalInfoFromId(mapId).Reward);
        rewardList.Show(rewards.Select(reward => new UIGoodsData(reward) { ShowTips = false }));

        StartRoutine(Perform());
    }

    public override bool OnEscape()
    {
        CloseQuietly();
        return true;
    }

    IEnumerator<Wait> Perform()
    {
        SoundExtension.PlaySound(UiSound.Notice);
        // The routine ends by fading this node to 0, so a form opened again would stay invisible
        // without the reset.
        Node.Alpha = 1;
        Arrive(0);
        Tween.Start(Scope, ArriveSeconds, Arrive).Eased(Ease.OutBack).Then(() => MapName.Node.Pulse(NamePulse, ArriveSeconds));
        // The slide is not awaited, so these 2 seconds include its 0.45.
        yield return Wait.Seconds(AnimationSeconds);
        yield return Wait.For(Node.FadeTo(0, LeaveSeconds).Eased(Ease.InQuad));
        CloseQuietly();
    }

    void Arrive(float part)
    {
        Content.Nudge = new((1 - part) * Canvas.Size.X, 0);
        // OutBack runs past 1 before it settles: the content may overshoot its place, but the
        // alpha is capped.
        light.Alpha = Math.Min(part, 1);
    }
}
