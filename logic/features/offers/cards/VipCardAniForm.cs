namespace Tavoro.Hotfix;

/// <summary>
/// A shining card at the place that "VipCardPos" holds. Told the id of a card that was just bought, it first shows that one in the
/// middle of the screen, where it turns and says its name, and then flies to the place; a tap ends that. Else it stays until the tutorial
/// ends it.
/// </summary>
public sealed class VipCardAniForm(Node node) : UIBaseForm
{
    const int LandingEffect = 211;
    const float TurnSeconds = 0.9f, ShowSeconds = 1.75f, FlightSeconds = 0.4f, LingerSeconds = 0.4f;

    /// <summary>The half turns that it makes, and its size in the middle of the screen.</summary>
    const float HalfTurns = 4, ShownSize = 2.8f;

    /// <summary>Where it is shown, as a canvas point.</summary>
    static readonly Vector2 Centre = new(0, 190);

    readonly Node card = node.Find("Content/VipCardIcon"), shade = node.Find("Content/Shade"), title = node.Find("Content/Title");
    readonly Node skip = node.Find("Content/Shade/Skip");
    readonly Image picture = node.Find<Image>("Content/VipCardIcon/Picture");

    protected override FormEntrance Entrance => FormEntrance.None;

    protected override bool IsWindow => true;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        AddExit(shade.OnClick("Skip", CloseQuietly));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(GuideEventType.CloseVipAniForm, CloseQuietly);
        if (GameEntry.DataNode.TryGetData<Vector2>(Constant.DataKey.VipCardPos, out var place)) card.WorldPosition = place;

        var bought = HotfixGameEntry.DataTable.Find<GMPrivilegeCardInfo>(Link.DataOf<int>(userData));
        card.Nudge = Vector2.Zero;
        card.Swell = 1;
        picture.Node.Scale = Vector2.One;
        shade.Active = bought != null;
        title.Active = bought != null;
        if (bought != null) Present(bought);
    }

    void Present(GMPrivilegeCardInfo row)
    {
        UIUtils.ReplaceImageInAtlas(picture, VIPCardContent.PictureOf(row.Id));
        title.SetText("Text", row.Name);
        SoundExtension.PlayUISound(UiSound.Shine);
        var way = Centre - card.Position;
        card.Nudge = way;
        shade.Alpha = 0;
        title.Alpha = 0;
        skip.Active = true;
        shade.FadeTo(1, 0.2f);
        Tween.Start(Scope, TurnSeconds, Turn).Eased(Ease.OutCubic).Then(() =>
        {
            title.FadeTo(1, 0.1f);
            title.Pulse(0.3f, 0.3f);
            FxDao.Instance.Play(card, LandingEffect);
        });
        Timers.After(Scope, ShowSeconds, () =>
        {
            skip.Active = false;
            shade.FadeTo(0, FlightSeconds);
            title.FadeTo(0, FlightSeconds / 2);
            Tween.Start(Scope, FlightSeconds, part =>
            {
                card.Nudge = way * (1 - part);
                card.Swell = float.Lerp(ShownSize, 1, part);
            }).Eased(Ease.InCubic).Then(() => FxDao.Instance.Play(card, LandingEffect));
        });
        Timers.After(Scope, ShowSeconds + FlightSeconds + LingerSeconds, CloseQuietly);
    }

    void Turn(float part)
    {
        card.Swell = float.Lerp(0.4f, ShownSize, part);
        picture.Node.Scale = new(MathF.Cos((1 - part) * HalfTurns * MathF.PI), 1);
    }
}
