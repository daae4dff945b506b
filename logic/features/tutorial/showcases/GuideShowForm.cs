/*
 * Each opening takes one row off the queue in GuideShowDao and plays it through without input.
 * UpdateInfo fills in the row and pops up its icon, FlyTo carries the icon to the feature's tab,
 * and OnClickGo closes the form and hands the row's guide to GuideDao. An empty queue closes the
 * form at once.
 */
namespace Tavoro.Hotfix;

/// <summary>Presents the next showcase of the queue. Its icon then flies to the feature's tab, and the feature's guide starts.</summary>
public sealed class GuideShowForm : UIBaseForm
{
    const int LightFx = 71;
    const float ShowTime = 1, MoveTime = 1, LandedScale = 0.4f;
    const float PopSeconds = 0.35f, ArcHeight = 220, PulseStrength = 0.35f, PulseSeconds = 0.4f;

    readonly Node goTitle, goFx;
    readonly Image imgTitle, imgIcon;
    /// <summary>
    /// Read before any flight has moved the icon, so that UpdateInfo can put it back for the next
    /// row.
    /// </summary>
    readonly Vector2 defaultPos;
    GMGuideWindowInfo? info;

    public GuideShowForm(Node root)
    {
        var stage = root.Find("Main/GuideShow");
        (goTitle, goFx) = (stage.Find("Title"), stage.Find("Effect"));
        (imgTitle, imgIcon) = (goTitle.Find<Image>("Image"), stage.Find<Image>("Icon"));
        defaultPos = imgIcon.Node.AnchoredPosition;
        goTitle.Find("Rays").Add(new LightRotate { Speed = 0.4f });
        FxDao.Instance.Play(goFx, LightFx, order: 1, autoRecycle: false);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (GuideShowDao.Instance.NeedOpenForm.TryDequeue(out info))
        {
            UpdateInfo(info);
            return;
        }

        GMDebug.Error("GuideShowForm.OnOpen.info is null");
        CloseQuietly();
    }

    /// <summary>Ends the showcase and starts its guide.</summary>
    public void OnClickGo()
    {
        GuideDao.Instance.SetGuiding(false);
        CloseQuietly();
        if (info != null) GuideDao.Instance.CheckSpecialGuide(info.GuideId);
    }

    void UpdateInfo(GMGuideWindowInfo row)
    {
        UiManager.Instance.CloseAllFormOutsideDefaultGroup(UIForm.SerialId);
        SoundExtension.PlaySound(UiSound.Fanfare);
        goTitle.Active = goFx.Active = true;
        goTitle.SetText("Text", row.Content);
        imgTitle.Load(row.Title);
        imgIcon.Load(row.Path);
        imgIcon.Node.AnchoredPosition = defaultPos;
        // Zero also clears the 0.4 that a flight leaves behind; the pop takes 0.35 of the 1 second
        // before FlyTo.
        imgIcon.Node.Scale = Vector2.Zero;
        imgIcon.Node.ScaleTo(1, PopSeconds).Eased(Ease.OutBack);
        Timers.After(Scope, ShowTime, () => FlyTo(UiManager.Instance.dicNavtf.GetValueOrDefault((UIFormId)row.UiFormId)));
    }

    void FlyTo(Node? tab)
    {
        // A form without an entry in dicNavtf arrives here as null; like a hidden tab it gets no
        // flight, and the guide starts right away.
        if (tab is not { ActiveInTree: true })
        {
            OnClickGo();
            return;
        }

        goTitle.Active = goFx.Active = false;
        imgIcon.Node.ScaleTo(LandedScale, MoveTime).Eased(Ease.InQuad);
        // Moves for as long as the icon shrinks, so it lands at its final size; only then does the
        // form close.
        imgIcon.Node.FlyTo(tab.Position, MoveTime, ArcHeight).Eased(Ease.InOutQuad).Then(() =>
        {
            tab.Pulse(PulseStrength, PulseSeconds);
            OnClickGo();
        });
    }
}
