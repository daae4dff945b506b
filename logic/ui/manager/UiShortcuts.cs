using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The ways into features that must ask their stores first: all that the interface knows of any feature.</summary>
public static class UiShortcuts
{
    /// <summary>The type of a fight against another player's field boss.</summary>
    const int AssistFight = 2;

    static readonly UIFormId[] equipForms = [UIFormId.EquipForm, UIFormId.EquipGemForm, UIFormId.EquipStrengthenForm];

    extension(UiManager ui)
    {
        /// <summary>Opens the gift packs of a type once they have been fetched anew.</summary>
        public void ShowGiftBagForm(int type)
        {
            ui.ShowLoadingOpenForm(UIFormId.PushGiftbagForm, type);
            PushGiftbagDao.Instance.PullData();
        }

        /// <summary>Opens the tasks once they have been fetched anew.</summary>
        public void ShowActiveTaskForm(int id)
        {
            ui.ShowLoadingOpenForm(UIFormId.ActiveTaskForm, id);
            ActiveTaskDao.Instance.ActiveTaskSend(ActiveTaskDao.AskForList, ActiveTaskDao.Day);
        }

        /// <summary>Asks for a profile, whose arrival opens it; 0 means the player's own.</summary>
        public void ShowPlayerInfoForm(long roleId = 0) =>
            SocialDao.Instance.PullPlayerInfo(roleId == 0 ? UserDao.Instance.UserData.mRoleId : roleId);

        /// <summary>Follows a go button to a feature, or tells the player why not; says whether it went.</summary>
        /// <param name="backLink">The form to return to; with <paramref name="autoHide"/> it closes meanwhile.</param>
        /// <param name="insteadOf">A form that closes for good, once the other has taken its place.</param>
        public bool OnGotoForm(
            UIFormId formId, EnumSystemId systemId = EnumSystemId.Unkown, object? userData = null, Link? backLink = null,
            bool autoHide = false, UIFormId? insteadOf = null)
        {
            if (formId <= 0 || !ui.AllowOnGotoForm(formId)) return false;
            if (equipForms.Contains(formId) && !EquipDao.Instance.HasEquipOfPart())
            {
                ui.ShowTips("未穿戴任何装备");
                return false;
            }

            var target = formId is >= UIFormId.UnionForm and <= UIFormId.UnionBossShowForm ? EnterGuild() : formId;
            if (!SystemDao.Instance.SystemIsOpen(target, showTips: true)) return false;

            GMDebug.Log($"前往对应页面：{systemId}");
            ui.GoTo(new(target, systemId, userData), backLink);
            if ((autoHide ? backLink?.uiFormId : insteadOf) is { } left) ui.CloseBehind(left, target);
            return true;
        }

        /// <summary>Opens the mall in place of a form, unless the mall is closed.</summary>
        public void GoToMall(UIFormId from) => ui.OnGotoForm(UIFormId.MallForm, insteadOf: from);

        /// <summary>Follows a role's call for help into the fight against its field boss, or tells the player why not.</summary>
        public void AssistFieldBoss(long callerId, long bossId)
        {
            if (WhyNoAssist(callerId, bossId) is { } reason)
            {
                ui.ShowTips(reason);
                return;
            }

            var bosses = FieldBossDao.Instance;
            bosses.GetOtherBossData(bossId);
            bosses.HurtBoss(bossId, 0, HurtBoss.Normal);
            bosses.FieldBossType = AssistFight;
        }

        /// <summary>Shows a pop-up if it has something to show, and says whether it had.</summary>
        internal bool TryPopUp(UIFormId formId)
        {
            switch (formId)
            {
                case UIFormId.NoticeForm: return NoticeDao.Instance.AutoOpenNotice();
                case UIFormId.OfflineForm: return OfflineDao.Instance.ShowOfflineForm();
                case UIFormId.PushGiftbagForm: return PushGiftbagDao.Instance.ShowPushGift();
                case UIFormId.FirstRechargeForm when !ui.CheckFirstRechargeFormStatus(): return false;
                case UIFormId.SevenDayTipForm when SevenDayTargetDao.Instance.SevenDayAllData.mMuseumListId is []: return false;
                default:
                    ui.OldShowForm(formId);
                    return ui.IsOpenOrLoading(formId);
            }
        }

        /// <summary>The open form of another tab of the home screen, which the tab bar lets give way to the next.</summary>
        UIForm? OpenTabBut(UIFormId next) =>
            ui.HomeNavUIForms.Where(tab => tab != next).Select(ui.GetTavoroUIFormById).FirstOrDefault(form => form != null);

        void GoTo(Link link, Link? backLink)
        {
            if (link.uiFormId == UIFormId.HomeForm) ui.CloseAllFormOutsideDefaultGroup();
            else if (ui.HomeNavUIForms.Contains(link.uiFormId))
            {
                ui.CloseAllFormOutsideDefaultGroup(white: ui.OpenTabBut(link.uiFormId)?.SerialId ?? 0);
                GMNotification.Push(ui, EventId_Home, HomeOpenForm, link);
            }
            else if (link.uiFormId == UIFormId.PlayerInfoForm)
            {
                ui.ShowPlayerInfoForm();
            }
            else
            {
                // Another page of a form in sight comes without a fade, lest what lies below flash up.
                var isInSight = ui.HasForm(link.uiFormId);
                ui.CloseFormIfOpen(link.uiFormId);
                if (backLink != null) ui.SkipForm(link, backLink, autoHide: false);
                else if (isInSight) ui.GoBack(link);
                else ui.ShowForm(link.uiFormId, link.systemId, link.data);
            }
        }
    }

    /// <summary>Every way into the guild leads to its front door: the list of guilds, or the player's own.</summary>
    static UIFormId EnterGuild()
    {
        var isMember = UnionDao.Instance.mUnionData.mUnionId > 0;
        Input.ApartFromClick(() =>
        {
            UnionListDao.Instance.SendUnionListData();
            if (isMember) UnionTaskDao.Instance.SendUnionTask(UnionTaskData.VisitGuild);
        });
        return isMember ? UIFormId.UnionInfoForm : UIFormId.UnionForm;
    }

    static string? WhyNoAssist(long callerId, long bossId)
    {
        if (callerId == UserDao.Instance.UserData.mRoleId) return "请耐心等待其他勇者的协助";
        if (!SystemDao.Instance.SystemIsOpen(EnumSystemId.FieldBoss)) return "野外BOSS功能尚未解锁";
        if (FieldBossDao.Instance.mFieldBossData.mHelpNum < 1) return "助战次数已用完";
        return bossId == 0 ? "BOSS已被击败" : null;
    }
}
