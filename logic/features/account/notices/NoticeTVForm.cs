namespace Tavoro.Hotfix;

/// <summary>Lets the marquees that wait run across the screen, one after another, and closes when none is left.</summary>
public sealed class NoticeTVForm(Node node) : UIBaseForm
{
    const int SpeedParam = 800;
    const float Margin = 50, FadeSeconds = 1;

    /// <summary>The strip of a lost boss lies where the news run. They rise by so much, onto its edge.</summary>
    const float LostBossRise = 188;

    readonly Node band = node.Find("Main/Content");
    readonly Node overBattle = node.Find("Places/Battle"), overPanel = node.Find("Places/Panel"), overForms = node.Find("Places/Forms");
    readonly Text text = node.Find<Text>("Main/Content/Text");

    /// <summary>Whether a panel of the home screen leaves the upper half to the battle.</summary>
    static bool IsLowPanelOpen => Foreground.PanelHeight == ParamDao.Instance.HomeFormHeight[0];

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        band.Alpha = 0;
        StartRoutine(Play());
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        var lostBoss = UiManager.Instance.GetUIFormById(UIFormId.BattleFailForm);
        List<UIBaseForm> forms =
        [
            .. UiManager.Instance.OpenForms.Where(form => form.UIForm.UIGroup.Name == Constant.UIGroupName.Middle && form != lostBoss),
        ];
        var isPanelOpen = forms.TrueForAll(form => form.PanelHeight > 0) && IsLowPanelOpen;
        var place = isPanelOpen ? overPanel : forms.Count == 0 ? overBattle : overForms;
        band.Parent!.Position = place.Position + new Vector2(0, lostBoss != null && place != overForms ? LostBossRise : 0);

        // A boss comes right there, and goes before the news.
        var isBossComing = place == overBattle && UiManager.Instance.HasForm(UIFormId.BattleBossForm);
        band.Parent.SortingOrder = isBossComing ? Layers.BossWarning - 1 : null;
    }

    IEnumerator<Wait> Play()
    {
        // A marquee may come while the band fades.
        for (var notice = NextNotice(); notice != null; notice = NextNotice())
        {
            yield return Wait.For(band.FadeTo(1, FadeSeconds));
            for (; notice != null; notice = NextNotice()) yield return Wait.For(Run(notice.mContent));
            yield return Wait.For(band.FadeTo(0, FadeSeconds));
        }

        CloseQuietly();
    }

    GameNoticeItemData? NextNotice()
    {
        text.Value = "";
        return NoticeDao.Instance.GetNoticeTvData();
    }

    Tween Run(string words)
    {
        text.Value = words;
        var (line, endX) = (text.Node, -(text.PreferredWidth + band.Width + Margin));
        var seconds = (Margin - endX) / ParamDao.Instance.GetFloatValue(SpeedParam);
        MoveBy(0);
        return Tween.Start(Scope, seconds, MoveBy);

        void MoveBy(float part) => line.AnchoredPosition = line.AnchoredPosition with { X = float.Lerp(Margin, endX, part) };
    }
}
