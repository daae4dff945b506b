namespace Tavoro.Hotfix;

/// <summary>Shows the picture and the name of the current map for a second.</summary>
public sealed class TransitionForm(Node node) : UIBaseForm
{
    const float MaxTime = 1;
    const int SceneChangeSound = 10012;

    readonly Image banner = node.Find<Image>("Main/Transition/Banner");
    readonly Image iconShadow = node.Find<Image>("Main/Transition/IconShadow");
    readonly Image icon = node.Find<Image>("Main/Transition/Icon");
    readonly Text mapName = node.Find<Text>("Main/Transition/MapName");

    /// <summary>Lets the first figure at or below a node play the change of scene, and sounds it.</summary>
    public static void Play(Node go)
    {
        go.GetInChildren<Animator>()?.Play("SceneChange");
        SoundExtension.PlaySound(SceneChangeSound);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Timers.After(Scope, MaxTime, CloseQuietly);

        var maps = MapDao.Instance;
        var map = maps.GetConfig(maps.MapIndex);
        banner.Color = Color.Parse($"#{map.BannerColor}");
        icon.Load($"Map/ditu{map.ResourceId}");
        iconShadow.Sprite = icon.Sprite;
        mapName.Value = maps.IdToName(maps.MapId);
    }
}
