namespace Tavoro.Hotfix;

/// <summary>The slots of the treasure snatch, and the selector that runs round them.</summary>
sealed class SnatchBoard(Node slots, Node selector)
{
    const int StepSound = 10016, Pulses = 4;
    const float StartSeconds = 0.1f, StepSeconds = 0.04f, PulseSeconds = 0.2f, PulseScale = 1.2f;
    const float GoneAlpha = 0.5f;

    /// <summary>The pauses after the first steps of the way to the first stop, and after its last ones.</summary>
    static readonly float[] RunUp = [0.08f, 0.06f, 0.04f], RunOut = [0.06f, 0.08f, 0.1f, 0.1f];

    readonly UIGoodsItem[] mSnatchTreasureItems = [.. slots.Children.Select(slot => new UIGoodsItem(slot.Find("UIGoodsItem")))];

    int Lap => mSnatchTreasureItems.Length;

    /// <summary>Shows the store's prizes, and greys those that are gone.</summary>
    public void Show(SnatchTreasureData page)
    {
        foreach (var (pos, item) in mSnatchTreasureItems.Index())
        {
            if (SnatchTreasureDao.Instance.GetRewardData(pos) is { } prize) item.SetData(new(0, prize.gid, prize.nums));
            item.Node.Parent!.SetActive("Best", SnatchTreasureDao.Instance.IsBestProp(pos) != 0);
            SetStatus(pos, show: !page.mNotSelectPos.Contains(pos));
        }
    }

    /// <summary>Runs one lap and on to the first slot won, and from there forward to each of the others.</summary>
    public IEnumerable<Wait> Select(Scope scope, List<int> won)
    {
        var at = 0;
        selector.Active = true;
        MoveTo(at);
        yield return Wait.Seconds(StartSeconds);

        foreach (var (stop, target) in won.Index())
        {
            GMDebug.Log($"目标位置：{target}");
            var steps = stop == 0 ? target + Lap : (target - at + Lap) % Lap;
            for (var step = 1; step <= steps; step++)
            {
                SoundExtension.PlaySound(StepSound);
                MoveTo(at = (at + 1) % Lap);
                if (step < steps) yield return Wait.Seconds(stop == 0 ? PauseAfter(step, steps) : StepSeconds);
            }

            var pulse = Tween.Start(scope, PulseSeconds, part => selector.Scale = new(float.Lerp(1, PulseScale, part)));
            yield return Wait.For(pulse.Looped(Pulses, toAndFro: true));
        }
    }

    /// <summary>Puts the selector away.</summary>
    public void LotteryFinish()
    {
        selector.Active = false;
        selector.Scale = Vector2.One;
    }

    static float PauseAfter(int step, int steps) =>
        step <= RunUp.Length ? RunUp[step - 1] : steps - step <= RunOut.Length ? RunOut[^(steps - step)] : StepSeconds;

    void MoveTo(int pos) => selector.Position = slots.Children[pos].Position;

    void SetStatus(int pos, bool show)
    {
        var item = mSnatchTreasureItems[pos];
        UIUtils.SetGray(slots.Children[pos], !show);
        item.Node.Find("Icon").Alpha = show ? 1 : GoneAlpha;
        item.SetExternalRect(show ? UIGoodsItem.GlowByQuality : 0);
        if (!show) item.Node.SetActive("Rays", false);
    }
}
