/*
 * Wires the shortcut buttons to the windows they open. Talent and daily buff depend on SystemDao
 * twice over: UpdateButton greys them according to its answer whenever a system opens, and IfOpen
 * checks again at the tap. The other buttons open without a check.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The round buttons above the hero's rows. One whose feature is still locked is grey, and says when it opens.</summary>
sealed class HeroShortcuts : ItemRender
{
    public HeroShortcuts(Node node) : base(node)
    {
        node.OnClick("satis", () => UiManager.Instance.ShowPlayerInfoForm());
        node.OnClick("setting", SocialDao.Instance.OpenSettingForm);
        node.OnClick("talen", () => IfOpen(EnumSystemId.Talent, () => UiManager.Instance.ShowForm(UIFormId.TalentForm)));
        node.OnClick("dailyBuff", () => IfOpen(EnumSystemId.DailyBuff, DailyBuffDao.Instance.ShowDailyBuffForm));
        var mail = node.OnClick("mail", () => UiManager.Instance.ShowForm(UIFormId.MailForm));
        _ = new RedDotUtil(mail.Node, (int)UIFormId.MailForm);
    }

    static SystemDao Systems => SystemDao.Instance;

    protected override void OnEnable()
    {
        Events.On(EventId_System, SystemOpen, UpdateButton);
        // Draws once at enabling, since a feature may have opened before this row was listening.
        UpdateButton();
    }

    /// <summary>
    /// Passes showTips so that a tap on a locked feature is answered with a hint, which
    /// UpdateButton leaves out.
    /// </summary>
    static void IfOpen(EnumSystemId feature, Action open)
    {
        if (Systems.SystemIsOpen(feature, showTips: true)) open();
    }

    void UpdateButton()
    {
        Node.Find("talen").Grey = !Systems.SystemIsOpen(EnumSystemId.Talent);
        Node.Find("dailyBuff").Grey = !Systems.SystemIsOpen(EnumSystemId.DailyBuff);
    }
}
