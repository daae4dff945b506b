namespace Tavoro.Hotfix;

/// <summary>The stage of a relive: the hero turns into light over the map where the run has ended. It closes behind the new one.</summary>
public sealed class ReliveBgForm(Node node) : UIBaseForm
{
    const float Seconds = 2.95f;
    const int ReliveSound = 11012;

    /// <summary>For so long he is a dark shape before the light.</summary>
    const float ShadowSeconds = 1.5f;

    /// <summary>A painting that ends at the knee fades out over so many units, so that it can leave the dais.</summary>
    const float CutFade = 70;

    readonly Image mImgUp = node.Find<Image>("ContentNode/ImgUp"), mImgDown = node.Find<Image>("ContentNode/ImgDown");
    readonly Figure hero = node.Find<Figure>("Hero");

    /// <summary>Each plays the motion of its name.</summary>
    readonly Animator[] lights = [.. new[] { "Night", "Sun", "Ascension", "Artefacts", "Dawn" }.Select(name => node.Find(name).Add<Animator>())];

    static readonly Color Shadow = Color.Rgb(0x140a2c);

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var picture = MapDao.Instance.GetConfig(MapDao.Instance.MapIndex).ResourceId;
        UIUtils.ReplaceImageInAtlas(mImgUp, $"HomeBgUp/home_bg{picture}b", setNativeSize: true);
        UIUtils.ReplaceImageInAtlas(mImgDown, $"HomePedestal/home_bg{picture}a", setNativeSize: true);

        hero.Load(HotfixGameEntry.DataTable.Row<GMEntityInfo>(UserDao.Instance.Parts.mBody).AssetName);
        hero.CutFade = CutFade;
        hero.Animator.Play("ascend", fadeInSeconds: 0);
        foreach (var light in lights) light.Play(light.Node.Name.ToLowerInvariant(), fadeInSeconds: 0);
        Tween.Start(Scope, ShadowSeconds, part => hero.Color = Color.Lerp(Shadow, Color.White, part)).Eased(Ease.InCubic);
        SoundExtension.PlaySound(ReliveSound);
        Timers.After(Scope, Seconds, CloseQuietly);
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Node.SortingOrder = Layers.Relive;
}
