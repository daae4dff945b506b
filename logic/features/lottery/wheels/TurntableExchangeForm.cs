/*
 * Adds to the common exchange a title chosen by the type of festival, and closes the form when the
 * activity ends.
 */
namespace Tavoro.Hotfix;

/// <summary>The exchange of a festival's wheel, which is named after the festival.</summary>
public sealed class TurntableExchangeForm(Node root)
    : WheelExchangeForm(root.Find("Content/Scroll View/Viewport/Content/TurntableExchangeItem"), TurntableDao.Instance)
{
    readonly Text title = root.Find<Text>("CommonBg1/Bg/Title/Text");

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.OnActivityEnded(TurntableDao.Activity, Close);
    }

    protected override void UpdateData()
    {
        base.UpdateData();
        // With any other type, or before the page has come, the title keeps the text it has.
        title.Value = TurntableDao.Instance.TurntableData?.mFestivalType switch
        {
            FestivalType.Spring => "春节积分兑换",
            FestivalType.Lantern => "元宵积分兑换",
            _ => title.Value,
        };
    }
}
