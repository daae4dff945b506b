/*
 * Sends level requests and applies their answers to the mercenary records. A request reserves gold
 * in tempMoney and starts a timer on the record; the answer, a refusal or the timeout ends that
 * wait. Accepted answers, and refusals that bring news, go through TakeStanding, which updates
 * tier, level, skills' properties, damage and price before it tells listeners. The one-key upgrade
 * shares this path and is continued or stopped from here.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// Hiring, levels and reincarnations are all one request. Nothing changes here before its answer.
public sealed partial class MercenaryDao
{
    /// <summary>After so many seconds without an answer, a mercenary takes requests again.</summary>
    internal const float AnswerSeconds = 3;

    const int LevelErrorReport = 10202;
    const int GuidedGroup = 1;

    /// <summary>Asks for levels, or at the top of a tier for the next tier, if the gold of <see cref="UpdateMoney"/> reaches.</summary>
    public bool ReqUpgradeLevel(int configId, int level, bool isShowTips)
    {
        var mercenary = dicMercenaryData[configId];
        var cost = PriceOf(mercenary, level);
        // Both purses must reach: tempMoney also counts what earlier requests took. With 100 in
        // it, a request for 60 leaves 40, so a second for 60 fails.
        if (tempMoney < cost || !UserDao.Instance.CanAfford(cost))
        {
            if (isShowTips) UiManager.Instance.ShowTips("金币不足");
            return false;
        }
        tempMoney -= cost;
        var request = new UpgradeLevelReqData { mConfigId = configId, mLevel = level, mNeedKey = cost.Key, mNeedJingDu = cost.JingDu };
        UserDao.Instance.BuyWithGold(Command_MercenaryUpgradeLevel, request, cost);
        AwaitAnswer(mercenary);
        return true;
    }

    /// <inheritdoc cref="MercenaryThreeSkillDao.ReqEnter"/>
    internal void ReqThirdTier(int configId, bool isFree)
    {
        if (GetMercenary(configId) is not { } mercenary || mercenary.IsTimer()) return;

        var request = new UpgradeLevelReqData { mConfigId = configId, mLevel = 1, mThree = isFree ? 0 : 1 };
        Send(Command_MercenaryUpgradeLevel, request);
        AwaitAnswer(mercenary);
    }

    void ListenForLevels()
    {
        On<UpgradeLevelRecData>(Command_MercenaryUpgradeLevel, RecUpgradeLevel);
        OnError(Command_MercenaryUpgradeLevel, reply => RecRefusal(reply.Read<UpgradeLevelRecData>(), reply.Error));
    }

    /// <summary>
    /// A timeout pushes the same event as an answer, so listeners refresh either way. It ends the
    /// walk only if the walk was waiting for this mercenary.
    /// </summary>
    void AwaitAnswer(MercenaryItemData mercenary) => mercenary.SetTimer(AnswerSeconds, () =>
    {
        if (mercenary == upgrading) StopOneKeyUpgrade();
        Push(EventId_MercenaryUpgradeLevel, userData: mercenary.mConfigId);
    });

    /// <summary>
    /// Drops a walk's pending property update instead of running it, so the caller must rebuild or
    /// reset the records afterwards, as Relive and RstData do.
    /// </summary>
    void ForgetRequests()
    {
        upgrading = null;
        needUpdatePro = false;
        foreach (var mercenary in Mercenaries) mercenary.CancelTimer();
    }

    void RecUpgradeLevel(UpgradeLevelRecData data)
    {
        if (data.mConfigId == 0) SelfStatistics.SendErrorToServer(LevelErrorReport, "data.condigId is zero");
        if (GetMercenary(data.mConfigId) is not { } mercenary) return;

        // The timer must go before the walk continues, because TryBuyAll passes over a mercenary
        // that is still waiting.
        mercenary.CancelTimer();
        TakeThreeSkill(mercenary, data);
        TakeStanding(mercenary, data);
        TrackLevel(mercenary);
        if (mercenary is { AwaitsThree: true, Info.Parent.ThreeGroup: GuidedGroup })
            Push(EventId_MercenaryThree, MercenaryThreeGuide, mercenary.mConfigId);
        ContinueOneKeyUpgrade(mercenary);
    }

    // The server may have refused because it knows less gold, or the mercenary at another level.
    void RecRefusal(UpgradeLevelRecData data, int error)
    {
        // Stopping first clears autoUpgrade, so TakeStanding below updates the properties at once
        // instead of leaving them to a walk that has ended.
        StopOneKeyUpgrade();
        if (error == ErrorCode.NotEnoughGold) UserDao.Instance.SaveMoney();
        if (GetMercenary(data.mConfigId) is not { } mercenary) return;

        mercenary.CancelTimer();
        // Only a reply with both figures counts, and only if one differs: for a record at level
        // 10, tier 0, a reply of 12 and 0 is news.
        var isNews = data is { mLevel: { } level, mReincarnation: { } tier }
            && (level, tier) != (mercenary.mLevel, mercenary.mReincarnation);
        if (isNews && error != ErrorCode.Silent) TakeStanding(mercenary, data);
    }

    void TakeStanding(MercenaryItemData mercenary, UpgradeLevelRecData data)
    {
        var (id, formerLevel, formerTier) = (mercenary.mConfigId, mercenary.mLevel, mercenary.mReincarnation);
        // A figure missing from the reply keeps its former value.
        mercenary.StandAt(ExistingTier(mercenary, data.mReincarnation ?? formerTier), data.mLevel ?? formerLevel);
        MaxReincarnation = Math.Max(MaxReincarnation, mercenary.mReincarnation);
        if (formerLevel == 0 && mercenary.mLevel > 0) TakeHire(mercenary);
        if (mercenary.mReincarnation != formerTier)
            PushTaskEvent(TaskEvent.MercenaryRebirths, Mercenaries.Sum(each => each.mReincarnation));

        if (autoUpgrade) needUpdatePro = true;
        else UpdatePro();
        UpdateMercenaryDps(id);
        mercenary.UpdateCost();
        Push(EventId_MercenaryUpgradeLevel, userData: id);
    }

    /// <summary>
    /// With three basic attacks the last tier is 2: a 5 is logged and becomes 2, while -1 becomes 0
    /// without a log.
    /// </summary>
    static int ExistingTier(MercenaryItemData mercenary, int tier)
    {
        var last = mercenary.Info.BasicAttacks.Length - 1;
        if (tier > last) GMDebug.Error($"Reincarnation is exceed reincarnation:{tier}");
        return Math.Clamp(tier, 0, last);
    }

    void TakeHire(MercenaryItemData mercenary)
    {
        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.UpgradeMercenary, mercenary.mConfigId));
        // The task counts a mercenary once, so the flag is tested before it is set; the battle
        // event fires at each rise from level 0.
        if (!mercenary.mIsUnlock) PushTaskEvent(TaskEvent.MercenariesHired, 1);
        mercenary.mIsUnlock = true;
    }

    void TakeThreeSkill(MercenaryItemData mercenary, UpgradeLevelRecData data)
    {
        // The stamps are keyed by mercenary and may concern others than the one answered.
        foreach (var stamp in data.mThreeTimestamps ?? [])
        {
            if (stamp.mValue > 0) GetMercenary(stamp.mKey)?.mThreeSkillTimestamp = stamp.mValue;
        }
        // An unchanged skill returns early, which spares recomputing the properties.
        if (data.mThreeSkillId < 1 || (data.mThreeSkillId, data.mThreeSkillLevel) == (mercenary.mThreeSkillId, mercenary.mThreeSkillLevel))
            return;

        mercenary.mThreeSkillId = data.mThreeSkillId;
        mercenary.mThreeSkillLevel = data.mThreeSkillLevel;
        MercenaryThreeSkillDao.Instance.UpdateProperty();
    }

    /// <summary>
    /// Runs after TakeStanding, so the count includes a new hire. Level 1 in a higher tier is
    /// tracked as neither event.
    /// </summary>
    void TrackLevel(MercenaryItemData mercenary)
    {
        if (mercenary.mLevel > 1) Track(mercenary_levelup, "new_level", mercenary.mLevel);
        else if (mercenary.mReincarnation == 0) Track(unlock_mercenary, "mercenary_num", MercenaryCount);

        void Track(string name, string figure, int value) => Push(EventId_StatisticsTrack, name, new Dictionary<string, object>
        {
            ["mercenary_id"] = mercenary.mConfigId,
            ["mercenary_name"] = mercenary.Info.Parent.Name,
            [figure] = value,
        });
    }
}
