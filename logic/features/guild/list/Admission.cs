using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Leads from the forms of a player without a guild to the guild's page.</summary>
static class Admission
{
    const string OutdatedTip = "公会状态已更新，请重新进入";

    /// <summary>Lets a form go as soon as the player is in a guild, and tell of a refusal.</summary>
    public static void OnAdmitted(this Subscriptions events, UIFormId from)
    {
        // After a reconnect the record comes ahead of the answer to founding or joining.
        events.On(EventId_UnionData, () =>
        {
            if (UnionDao.Instance.IsInUnion) EnterGuild(from);
        });
        events.On<BackIntValue>(EventId_JoinUnion, reply => Follow(reply, from));
    }

    /// <summary>Opens the guild's page in place of a form.</summary>
    public static void EnterGuild(UIFormId from)
    {
        UiManager.Instance.ShowForm(UIFormId.UnionInfoForm);
        UiManager.Instance.CloseBehind(from, UIFormId.UnionInfoForm);
    }

    static void Follow(BackIntValue reply, UIFormId from)
    {
        try
        {
            if (reply.mUnionId > 0) EnterGuild(from);
            if (reply.mValue != BackIntValue.Agreed) UiManager.Instance.ShowTips(OutdatedTip);
        }
        catch (FrameworkException exception)
        {
            UiManager.Instance.ShowTips(OutdatedTip);
            SelfStatistics.SendErrorToServer((int)UIFormId.UnionForm, exception.Message);
        }
    }
}
