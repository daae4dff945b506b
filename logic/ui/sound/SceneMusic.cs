namespace Tavoro.Hotfix;

/// <summary>The music of the two screens that lie behind all others.</summary>
public static class SceneMusic
{
    /// <summary>Rows of the sound table.</summary>
    public const int Home = 1, City = 3;

    /// <summary>After a form with music of its own: back to the city, which keeps the battle silent, or else to the battle.</summary>
    public static void Resume(bool isShutdown)
    {
        var isInCity = UiManager.Instance.HasForm(UIFormId.MainCityForm);
        SoundExtension.IsBattleInFront = !isInCity;
        if (!isShutdown) SoundExtension.PlaySound(isInCity ? City : Home);
    }
}
