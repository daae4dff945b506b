namespace Tavoro.Hotfix;

/// <summary>Which screen is heard: the battle, the city, or a form with music of its own.</summary>
public static class SceneMusic
{
    /// <summary>Rows of the sound table.</summary>
    public const int Home = 1, City = 3;

    /// <summary>For a form that takes the battle's place: its own music plays, and the battle is silent.</summary>
    public static void TakeOver(int musicId)
    {
        SoundExtension.IsBattleInFront = false;
        SoundExtension.PlaySound(musicId);
    }

    /// <summary>After such a form: back to the battle.</summary>
    public static void ReturnHome(bool isShutdown)
    {
        SoundExtension.IsBattleInFront = true;
        if (!isShutdown) SoundExtension.PlaySound(Home);
    }

    /// <summary>After a form with music of its own: back to the city, which keeps the battle silent, or else to the battle.</summary>
    public static void Resume(bool isShutdown)
    {
        var isInCity = UiManager.Instance.HasForm(UIFormId.MainCityForm);
        SoundExtension.IsBattleInFront = !isInCity;
        if (!isShutdown) SoundExtension.PlaySound(isInCity ? City : Home);
    }
}
