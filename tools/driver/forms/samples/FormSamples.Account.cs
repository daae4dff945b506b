/*
 * Fills the client's login data with a made-up maintenance, forced update or ban, then opens the
 * form that shows it; the two methods that write LoginData need a login to have filled it first.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void UpdateForm() =>
        UI.ShowForm(UIFormId.UpdateForm, "周四 04:00 至 06:00 停机维护，期间无法进入游戏。\n\n修好了钟楼，它现在一天只敲二十四下。");

    public void ForceUpdateForm()
    {
        var account = LoginDao.Instance.LoginData!;
        account.mContents = ["1. 天空之树开放新的枝头。", "2. 佣兵觉醒不再要求满月，醒来以后还会自己讲笑话。"];
        account.mHttps = "https://example.org/download";
        UI.ShowForm(UIFormId.ForceUpdateForm);
    }

    public void BanForm()
    {
        var account = LoginDao.Instance.LoginData!;
        // The ban ends three days from now in milliseconds: 3 * 24 * 3600 * 1000 = 259,200,000,
        // which still fits an int.
        account.mBanTime = (long)GMTimeUtils.CurrentTimeMillis() + 3 * 24 * 3600 * 1000;
        account.mCanFeedback = true;
        UI.ShowForm(UIFormId.BanForm);
    }
}
