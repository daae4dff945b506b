namespace Tavoro.Hotfix;

/// <summary>A shining card at the place that the tutorial has noted, until the tutorial ends it.</summary>
public sealed class VipCardAniForm : UIBaseForm
{
    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(GuideEventType.CloseVipAniForm, CloseQuietly);
        if (GameEntry.DataNode.TryGetData<Vector2>(Constant.DataKey.VipCardPos, out var place))
            Node.Find("Content/VipCardIcon").WorldPosition = place;
    }
}
