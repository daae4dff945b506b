namespace Tavoro.Driver;

using Tavoro.Hotfix;

/// <summary>
/// How the tests and the driver open the forms that must be told something: a method named like the form's id opens it as
/// its callers do. A feature adds its own in a part of this class in samples/. Any other form is shown without data.
/// </summary>
sealed partial class FormSamples(IPlayedGame game)
{
    static UiManager UI => UiManager.Instance;

    /// <summary>For samples that must first give the player something.</summary>
    public IPlayedGame Game => game;

    public void LoginForm()
    {
        PlayerService.Instance.OnBackToLogin();
        game.Until(() => UI.HasForm(UIFormId.LoginForm));
    }

    public void HomeForm()
    {
        PlayerService.Instance.OnBackToLogin();
        game.LogIn();
    }

    // The home screen mends a broken link once a second: only just after that does the form stay long enough to be seen.
    public void ReconnectForm()
    {
        SocketManager.Instance.Close();
        game.Until(() => SocketManager.Instance.IsOpen);
        game.Settle();

        SocketManager.Instance.Close();
        UI.OldShowForm(UIFormId.ReconnectForm, true);
    }

    public void UILoadingForm() => UI.ShowLoadingOpenForm(UIFormId.MailForm);

    public void Help() => UI.ShowForm(UIFormId.Help, TableSet.Shared.All<GMHelpInfo>()[0].Id);

    public void RequireItemForm() => UI.ShowForm(UIFormId.RequireItemForm, TableSet.Shared.All<GMRequireItemInfo>()[0].Id);

    public void RewardGoodsForm() => UI.ShowRewardGoodsForm([new(0, (int)ArticleType.Diamond, 30)]);

    public void MsgDialog() => UI.ShowTips("材料不足");

    public void TipsForm() => UI.ShowTipsForm("提示", "确定分解吗？");

    public void GoodsInfoForm() => UI.ShowGoodsInfoForm((int)ArticleType.Diamond);
}
