/*
 * Asks for confirmation, naming what a relive takes away, and sends the request through BattleDao.
 * OnOpen draws the figures from the preview handed over by HeroReliveForm, or from one fetched
 * from BattleDao when none came.
 */
namespace Tavoro.Hotfix;

/// <summary>The last question before a relive. Its data is the <see cref="HeroReliveData"/>; a granted relive closes it.</summary>
public sealed class HeroReliveReadyForm : UIBaseForm
{
    const float LockSeconds = 10;

    readonly ReliveValues values;
    readonly Button reliveButton;

    public HeroReliveReadyForm(Node node)
    {
        values = new(node.Find("ContentNode/Middle/Node2"));
        reliveButton = node.Find<Button>("ContentNode/Bottom/BtnYellow1");
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("ContentNode/Bottom/BtnYellow1", OnRelive);
        CloseOnClick("ContentNode/Bottom/BtnBlue1");
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var preview = Link.DataOf<HeroReliveData>(userData) ?? BattleDao.Instance.GetHeroReliveData();
        values.Show(preview);
        Node.SetText("ContentNode/Loss", $"转生会带走英雄和佣兵的等级、手里的金币，\n还有第{preview.mMapLevel}层往后的路");
        reliveButton.SetDisable(!HeroReliveItem.CanRelive);
    }

    /// <summary>
    /// Holds the button down once the request is out, so that a second tap can't send another while
    /// the answer is pending. After LockSeconds it is enabled again, which lets the player retry if
    /// no answer came.
    /// </summary>
    void OnRelive()
    {
        BattleDao.Instance.HeroRelive();
        StayUntilAnswered(Constant.SocketKey.Command_HeroRecovery);
        reliveButton.Disable();
        Timers.After(Scope, LockSeconds, reliveButton.Enable);
    }
}
