/*
 * Takes a won level from its reward to the way out of the game. OnOpen subscribes and then asks
 * MiniGameDao for the reward, which ShowReward lists. Both buttons end in GetMiniGameReward, and
 * its answer comes back through OnClaimed, which closes this form and the game.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>A level is won: its reward, to be taken once, or three times after an advert.</summary>
public sealed class MiniGameResultForm(Node root) : UIBaseForm
{
    const int AdPlace = 1007, Fanfare = 14003;
    const float AdLockSeconds = 2, RetrySeconds = 0.3f, BaseRewardDelay = 2, BaseRewardGrowth = 0.5f;

    readonly ItemList<UIGoodsData> rewardList = new(root.Find("Content/RewardList"), cell => new UIGoodsItem(cell));
    readonly Node baseReward = root.Find("Content/BaseReward"), waitingRing = WaitingRing.PlaceIn(root.Find("Content/RewardList"));
    int levelId;
    Job? adLock;

    static MiniGameDao Dao => MiniGameDao.Instance;

    /// <summary>
    /// Bars both buttons while a claim is unanswered, and for up to two seconds after an advert is
    /// asked for, so that quick taps start neither a second claim nor a second advert.
    /// </summary>
    bool Lock => Dao.IsClaiming || adLock is { IsRunning: true };

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        rewardList.ScrollList.HorizontalCenter = true;
        Node.OnClick("Content/BaseReward", OnBaseReward);
        Node.OnClick("Content/AdReward", OnAdReward);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<NetArray<RewardData>>(EventId_MiniGame, MiniGameShowReward, ShowReward);
        Events.On<NetIntValue>(EventId_MiniGame, MiniGameGetReward, OnClaimed);
        levelId = Link.DataOf<int>(userData);
        rewardList.Show([]);
        waitingRing.Active = true;
        Dao.PullMiniGameReward();
        SoundExtension.PlaySound(Fanfare);
        baseReward.Scale = Vector2.Zero;
        // The plain claim starts to grow 2 seconds after opening and has its full size at 2.5.
        baseReward.ScaleTo(1, BaseRewardGrowth).Eased(Ease.OutBack).Delayed(BaseRewardDelay);
    }

    void ShowReward(NetArray<RewardData> reply)
    {
        rewardList.Show(reply.Items.Select(reward => new UIGoodsData(reward) { ShowName = true }));
        waitingRing.Active = reply.mError != 0;
        if (reply.Count > 0) return;
        GMDebug.Log("小游戏奖励列表为空");
        // Only an error is asked again, with the ring left showing meanwhile; an empty answer
        // without error is final.
        if (reply.mError != 0) Timers.After(Scope, RetrySeconds, Dao.PullMiniGameReward);
    }

    void OnBaseReward()
    {
        if (!Lock) Dao.GetMiniGameReward(isMulti: false, levelId);
    }

    void OnAdReward()
    {
        if (Lock) return;
        adLock = Timers.After(Scope, AdLockSeconds, null);
        // The advert may end after this opening of the form is over. A changed epoch then drops
        // the callback, which would otherwise claim with the levelId of another opening.
        var opening = Scope.Epoch;
        AdDao.Instance.ShowAd(AdPlace, (CallBackStatus status) =>
        {
            if (Scope.Epoch == opening) OnAdEnded(status);
        });
    }

    void OnAdEnded(CallBackStatus status)
    {
        adLock?.Cancel();
        if (status != CallBackStatus.CALL_SUCCESS)
        {
            UiManager.Instance.ShowTips("广告加载中");
            return;
        }
        GMDebug.Log("小游戏多倍奖励");
        // The advert may outlast its lock, so a plain claim may already be on its way; the Dao
        // then ignores this one.
        Dao.GetMiniGameReward(isMulti: true, levelId);
    }

    void OnClaimed(NetIntValue reply)
    {
        // After an error the form stays open, and as the Dao has not raised its level, the same
        // claim can be made again.
        if (reply.mError != 0) return;
        CloseBehind(UIFormId.MallArticleForm, inAnyCase: true);
        MiniGameMainForm.MiniGameInstance?.Exit();
    }
}
