namespace Tavoro.Hotfix;

/// <summary>What a sheep has brought, to be had for an advert. Its data is the offer as a reward text.</summary>
public sealed class FlySheepRewardForm : UIBaseForm
{
    const int AdPlace = 1002;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Main/Buttons/Get", () => AdDao.Instance.ShowAd(AdPlace, OnAdWatched));
        CloseOnClick("Main/Buttons/Cancel");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (UIForm.IsUnasked) AwaitPause(Node);
        if (Tool.GetRewards(Link.DataOf<string>(userData)) is not [var reward, ..]) return;
        if (ArticleDao.Instance.GetGoodsInfo(reward.gid) is not { } goods) return;

        Node.SetImage("Main/Icon", goods.Icon);
        Node.SetText("Main/Text", $"{goods.Name}x{(goods.GoodsType == MallRspData.Gold ? reward.GetStringNum() : reward.nums)}");
    }

    void OnAdWatched()
    {
        BattleDao.Instance.FlyEventReward();
        CloseQuietly();
    }
}
