/*
 * Changes settings through SettingForm and checks that they act, are confirmed where that is asked
 * for, and hold after a new login. Open brings up the form through SocialDao, and the tests then
 * tap and type by node paths below Content. The stored switches are inverted: true means off.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class SettingTests : HomeTest
{
    const string Content = "Content/NodeInfo";

    [Fact]
    public void Every_switch_acts_at_once_and_outlives_a_restart_of_the_server_and_the_loss_of_the_local_settings()
    {
        var keys = PlayerSettingData.Switches.Select(of => of.Key).ToList();
        var form = Open();
        for (var row = 1; row <= keys.Count; row++) form.Tap($"{Content}/NodeSwitch/NodeSwitch{row}/BtnSwitch");
        AssertAllOff();

        // The login form asks the server as it opens, and a restart would cut that request off.
        PlayerService.Instance.OnBackToLogin();
        Game.Form(UIFormId.LoginForm);
        Game.Settle();
        Game.Server.Restart();
        // False means on, so the local copy now contradicts what was tapped. RestoreGroups applies
        // it to the sound groups, and after the login only the server's values can mute them
        // again.
        keys.ForEach(key => GameEntryBase.Setting.SetBool(key, false));
        SoundSettings.RestoreGroups();
        Game.LogIn();
        AssertAllOff();

        // The first two rows bring music and sound back, which the three checks below need.
        Open().Tap($"{Content}/NodeSwitch/NodeSwitch1/BtnSwitch").Tap($"{Content}/NodeSwitch/NodeSwitch2/BtnSwitch");
        Assert.NotNull(SoundExtension.PlaySound(UiSound.Click));
        Assert.True(SoundExtension.IsPlayingMusic());
        Assert.False(SoundSettings.IsMuted(SoundSettings.MusicGroupName) || SoundSettings.IsMuted(SoundSettings.SoundGroupName));

        void AssertAllOff()
        {
            Assert.All(keys, key => Assert.True(SocialDao.Instance.SwitchValue(key), key));
            Assert.True(SoundSettings.IsMuted(SoundSettings.MusicGroupName) && SoundSettings.IsMuted(SoundSettings.SoundGroupName));
            Assert.Null(SoundExtension.PlaySound(UiSound.Click));
        }
    }

    [Fact]
    public void Another_notation_asks_first_and_holds_from_the_next_login()
    {
        // The question comes as the form closes. Cancel must drop the change: had it been kept,
        // the tap in the second round would switch the notation back to true and the last assert
        // would fail.
        Open().Tap($"{Content}/NodeCalc/Notation").Tap("CommonBg/Bg/Close");
        Game.Form(UIFormId.TipsForm).Tap("Main/DefaultButton/Cancel");
        Assert.False(Game.IsOpen(UIFormId.SettingForm));

        Open().Tap($"{Content}/NodeCalc/Notation").Tap("CommonBg/Bg/Close");
        Game.Agree();
        Game.LogIn();
        Assert.False(UserDao.ScientificNum);

        // All tests of a process share it.
        UserDao.ScientificNum = true;
    }

    [Fact]
    public void Feedback_needs_words_and_ten_seconds_since_the_last()
    {
        var form = Open()[Content].Tap("BtnFeedback");
        // Four taps give four tips. The empty input is refused without starting the ten seconds,
        // the first words go out, and the next are refused but stay in the field, so that after
        // the wait the last tap sends them.
        form.Type("InputFeedback", "好玩").Tap("BtnFeedback").Type("InputFeedback", "再说一句").Tap("BtnFeedback");
        Game.Wait(10);
        form.Tap("BtnFeedback");

        Assert.Equal(["请输入您的反馈信息!", "发送成功", "反馈过于频繁!", "发送成功"], Game.Tips);
    }

    View Open()
    {
        SocialDao.Instance.OpenSettingForm();
        return Game.Form(UIFormId.SettingForm);
    }
}
