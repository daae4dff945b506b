namespace Tavoro.Hotfix;

/// <summary>The city, to be looked at: none of its places leads to a feature yet. The middle tab opens and closes it.</summary>
public sealed class MainCityForm(Node node) : UIBaseForm
{
    const int CityMusic = 3;
    const float FadeInSeconds = 0.2f;

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        BattleDao.isPlayBattleSound = false;
        SoundExtension.PlaySound(CityMusic);
        node.Alpha = 0;
        node.FadeTo(1, FadeInSeconds);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        BattleDao.isPlayBattleSound = true;
        if (!isShutdown) SoundExtension.PlaySound(HomeForm.HomeMusic);
    }
}
