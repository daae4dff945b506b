/*
 * Draws a power in two layers: FillBg jumps to the value held, while Fill and the number climb
 * from the value last shown. That value lives in the DAO's LastCount, so it outlasts this item.
 * Arrive stores the new value and calls Update again, which picks up a change that came during the
 * climb.
 */
namespace Tavoro.Hotfix;

/// <summary>The gauge of one power. A change shows faintly at once; a second later fill and number follow it.</summary>
sealed class WorldBossProItem(Node node) : ItemRender<ArticleType>(node)
{
    const float PauseSeconds = 1, RiseSeconds = 1;

    readonly Image target = node.Find<Image>("FillBg"), fill = node.Find<Image>("Fill");
    readonly Text value = node.Find<Text>("Centre/Text");
    Job? rising;

    static WorldBossDao Boss => WorldBossDao.Instance;

    public override void Update()
    {
        // A call during a climb is dropped; the one from Arrive makes up for it.
        if (rising is { IsRunning: true }) return;

        var index = Boss.GetWorldBossProIndex(Data);
        var (shown, targetCount) = (Boss.LastCount[index], Boss.GetArticleCount(Data));
        // A float, so that 30 of 120 fills 0.25 and not 0.
        float most = ParamDao.Instance.GetWorldBossProMax(index);
        target.Fill = targetCount / most;
        Show(shown);
        if (shown == targetCount) return;

        rising = Tween.Start(Scope, RiseSeconds, part => Show(float.Lerp(shown, targetCount, part))).Eased(Ease.Linear)
            .Delayed(PauseSeconds).Then(Arrive);

        void Show(float count)
        {
            fill.Fill = count / most;
            value.Value = $"{(int)count}";
        }

        void Arrive()
        {
            Boss.LastCount[index] = targetCount;
            // Cleared before Update is called, so that its first line cannot take this climb for
            // one still running.
            rising = null;
            value.Node.Pulse(0.3f, 0.25f);
            Update();
        }
    }

    protected override void OnClickButton() => UiManager.Instance.ShowGoodsInfoForm((int)Data);
}
