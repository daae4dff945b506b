namespace Tavoro.Hotfix;

/// <summary>The music of the battle and of the city. Games and fights play their own as they open.</summary>
public static class SceneMusic
{
    /// <summary>Rows of the sound table.</summary>
    public const int Home = 1, City = 3;

    /// <summary>After a form with music of its own has closed: back to the city or the battle, unless another such form is open.</summary>
    public static void Resume(bool isShutdown)
    {
        if (isShutdown) return;

        if (Foreground.IsBattleInFront) SoundExtension.PlaySound(Home);
        else if (UiManager.Instance.HasForm(UIFormId.MainCityForm)) SoundExtension.PlaySound(City);
    }
}
