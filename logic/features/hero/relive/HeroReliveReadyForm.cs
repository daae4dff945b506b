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
        reliveButton = node.OnClick("ContentNode/Bottom/BtnYellow1", OnRelive);
        node.Find<Button>("ContentNode/Bottom/BtnBlue1").Clicked += Close;
        node.Find<Button>("CommonBg1/Bg/Close").Clicked += Close;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        values.Show(Link.DataOf<HeroReliveData>(userData) ?? BattleDao.Instance.GetHeroReliveData());
        reliveButton.SetDisable(!HeroReliveItem.CanRelive);
    }

    void OnRelive()
    {
        BattleDao.Instance.HeroRelive();
        reliveButton.Disable();
        Timers.After(Scope, LockSeconds, reliveButton.Enable);
    }
}
