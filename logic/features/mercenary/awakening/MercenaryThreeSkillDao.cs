using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// The third reincarnation: entering it, and the skill that it brings, which can be drawn anew. Its state lies in the records of
/// <see cref="MercenaryDao"/>.
/// </summary>
public sealed class MercenaryThreeSkillDao : BaseDao<MercenaryThreeSkillDao>
{
    /// <summary>The player's choice after a redraw.</summary>
    public const int KeepCurrent = 1, TakeNew = 2;

    /// <summary>The key of <see cref="EventId_MercenaryThree"/> that tells of a refused redraw or choice.</summary>
    public const string MercenaryThreeRefused = nameof(MercenaryThreeRefused);

    static MercenaryDao Roster => MercenaryDao.Instance;

    public override void InitData()
    {
        index = HaveTempPropertySystemType.MercenaryThreeSkill;
        On<RecMercenaryThreeData>(Command_MercenaryThreeSkillReset, RecReset);
        On<NetKeyValue<int, int>>(Command_MercenaryThreeSkillSelect, RecSelect);
        OnError(Command_MercenaryThreeSkillReset, AnnounceRefusal);
        OnError(Command_MercenaryThreeSkillSelect, AnnounceRefusal);
    }

    public override void Init() => UpdateProperty();

    /// <summary>Hands the skills of all mercenaries to the power totals.</summary>
    public void UpdateProperty()
    {
        Dictionary<int, PropertyInfo> dicPro = [];
        foreach (var skill in Roster.Mercenaries.Select(ThreeSkill.Of).OfType<ThreeSkill>()) dicPro.AddExt(skill.Property);
        PushProperty(dicPro);
    }

    /// <summary>The skill's row; null, with a line in the log, for an unknown id.</summary>
    public GMMercenaryThreeSkillInfo? GetSkill(int skillId)
    {
        var row = HotfixGameEntry.DataTable.Find<GMMercenaryThreeSkillInfo>(skillId);
        if (row is null) GMDebug.Error($"MercnearyThreeSkillDao.GetThreeSkill.skillId is error，skillId：{skillId}");
        return row;
    }

    /// <inheritdoc cref="MercenaryRules.IsGroupOpen"/>
    public bool LastIsComplete(MercenaryItemData data) => Roster.Rules.IsGroupOpen(data.Info.Parent, Roster.GetMercenary);

    public EnumThreeStatus GetThreeStatus(MercenaryItemData data)
    {
        if (data.mMaxReincarnation >= MercenaryRules.ThirdTier) return EnumThreeStatus.End;
        if (!LastIsComplete(data)) return EnumThreeStatus.WaitLast;
        if (data.mThreeSkillTimestamp <= 0) return EnumThreeStatus.Unknown;
        return SecondsLeft(data) > 0 ? EnumThreeStatus.WaitTime : EnumThreeStatus.Ready;
    }

    /// <summary>The whole seconds until the aura is complete.</summary>
    public int SecondsLeft(MercenaryItemData data) => CountdownFormat.SecondsUntil(data.mThreeSkillTimestamp);

    /// <summary>How much of the aura is collected, from 0 to 1.</summary>
    public float AuraShare(MercenaryItemData data) => 1 - (float)SecondsLeft(data) / data.Info.Parent.ThreeTime;

    /// <summary>The diamonds for entering now.</summary>
    public int GetSpeedCost(MercenaryItemData data) => Roster.Rules.SpeedCost(data, GMTimeUtils.CurrentTimeMillis());

    /// <inheritdoc cref="MercenaryRules.ResetCost"/>
    public int GetResetCost(MercenaryItemData data) => Roster.Rules.ResetCost(data);

    /// <summary>Whether the mercenary's own pieces and the common ones together pay for a redraw.</summary>
    public bool ResetCostIsEnough(MercenaryItemData data, bool isShowTips)
    {
        var (articles, price) = (ArticleDao.Instance, GetResetCost(data));
        var held = articles.GetArticleCount(data.Info.Parent.MercenaryPiece)
            + articles.GetArticleCount(ParamDao.Instance.MercenaryThreeCommonPiece);
        if (price >= 1 && held >= price) return true;

        if (isShowTips) UiManager.Instance.ShowTips("碎片不足！");
        return false;
    }

    /// <summary>Asks to enter the third reincarnation: with the aura complete, or for the diamonds that the server then charges.</summary>
    public void ReqEnter(int configId, bool isFree) => Roster.ReqThirdTier(configId, isFree);

    /// <summary>Asks for a new skill to choose against the present one.</summary>
    public void ReqSkillReset(int configId)
    {
        if (configId > 0) Send(Command_MercenaryThreeSkillReset, new NetIntValue(configId));
    }

    /// <summary>Takes the new skill, or keeps the present one.</summary>
    public void ReqSkillSelect(int configId, bool isChange)
    {
        var choice = new NetKeyValue<int, int>(configId, isChange ? TakeNew : KeepCurrent);
        if (configId > 0) Send(Command_MercenaryThreeSkillSelect, choice);
    }

    void RecReset(RecMercenaryThreeData value)
    {
        if (Roster.GetMercenary(value.mConfigId) is not { } mercenary) return;

        mercenary.mNewThreeSkillId = value.mThreeSkillId;
        mercenary.mNewThreeSkillLevel = value.mThreeSkillLevel;
        mercenary.mThreeSkillRefreshCount++;
        Push(EventId_MercenaryThree, MercenaryThreeSkillReset, value.mConfigId);
    }

    void RecSelect(NetKeyValue<int, int> value)
    {
        if (Roster.GetMercenary(value.mKey) is not { } mercenary) return;

        mercenary.SettleThreeSkill(takesNew: value.mValue == TakeNew);
        UpdateProperty();
        Push(EventId_MercenaryThree, MercenaryThreeSkillSelect, value);
    }

    void AnnounceRefusal() => Push(EventId_MercenaryThree, MercenaryThreeRefused);
}
