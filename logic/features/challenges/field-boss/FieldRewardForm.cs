/*
 * Shows the damage kept in FieldBossDao.MainHurt, not anything passed as userData. The exits and
 * the timer started in OnOpen all end in LeaveFight, which closes the battle form, if it is still
 * open, along with this one.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The damage of the last fight against a field boss. It leaves by itself after a few seconds.</summary>
public sealed class FieldRewardForm : UIBaseForm
{
    const int Seconds = 5;

    static readonly string[] Exits = ["Click", "CancelBtn", "CertenBtn", "CommonBg1/Bg/Close"];

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        foreach (var exit in Exits) Node.OnClick(exit, LeaveFight);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        GMNotification.Push(this, EventId_FieldDropGoldShow);
        Node.SetText("Bg/MainHurt", FieldBossDao.Instance.MainHurt.Show(isCurrency: true));
        ShowTime(0);
        Timers.After(Scope, Seconds, LeaveFight, onStep: ShowTime);
    }

    void ShowTime(float elapsed)
    {
        // The cast drops fractions, so 1.9 elapsed seconds count as 1 and the text shows 4.
        var text = $"({Seconds - (int)elapsed})秒后退出副本";
        Node.SetText("RewardBg/QuitTxt", text);
        Node.SetText("SRewardBg/QuitTxt", text);
    }

    void LeaveFight()
    {
        UiManager.Instance.CloseFormIfOpen(UIFormId.FieldBossBattleForm);
        CloseQuietly();
    }
}
