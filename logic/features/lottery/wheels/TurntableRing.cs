namespace Tavoro.Hotfix;

/// <summary>The cells of a wheel and the arrow that turns to them.</summary>
sealed class TurntableRing
{
    const int FullTurn = 360;
    const int OneDrawEffect = 222, TenDrawEffect = 223;
    const int PreciousSound = 10032, TickSound = 10033;
    const float LandingSeconds = 0.5f, TickPause = 0.05f;

    /// <summary>The part of a spin in which the arrow gathers speed; it slows down for all the rest.</summary>
    const float RunUpShare = 0.15f;

    readonly Node arrow;
    readonly ItemGroup<TurntableRewardData> cells;
    readonly float radius;
    readonly bool isAudible;
    readonly RequestGate tickGate = new(TickPause);
    int mSoundNum;

    public TurntableRing(Node wheel, bool isAudible)
    {
        var template = wheel.Find("Turntable/TurntableItem");
        (arrow, radius, this.isAudible) = (wheel.Find("Arrow"), template.LocalPosition.Length(), isAudible);
        cells = new(template, cell => new TurntableItem(cell));
    }

    /// <summary>The whole degrees from one cell to the next.</summary>
    int EveryAngle => FullTurn / Math.Max(cells.Count, 1);

    /// <summary>Lays the cells out, clockwise from the top.</summary>
    public void Show(List<TurntableRewardData> ring)
    {
        cells.Show(ring);
        foreach (var (place, cell) in cells.Items.Index())
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(EveryAngle * place));
            cell.Node.LocalPosition = radius * new Vector2(sin, cos);
        }
    }

    /// <summary>Lets the arrow stand on a cell.</summary>
    public void PointAt(int pos) => arrow.Rotation = -EveryAngle * pos;

    /// <summary>Turns the arrow to each prize, from the last to the first.</summary>
    public IEnumerable<Wait> Turn(Scope scope, List<TurntableRewardData> prizes)
    {
        var rules = ParamDao.Instance;
        var (turns, seconds, effectId) = prizes.Count >= 2
            ? (rules.TurntableTenCount, rules.TurntableTenTime, TenDrawEffect)
            : (rules.TurntableOneCount, rules.TurntableOneTime, OneDrawEffect);

        mSoundNum = 0;
        foreach (var (left, prize) in prizes.Index().Reverse())
        {
            yield return Wait.For(StartTurnable(scope, -FullTurn * turns - EveryAngle * prize.mPos, seconds));

            Land(prizes.FindLast(later => later.mPos == prize.mPos)!, effectId);
            yield return Wait.Seconds(LandingSeconds);

            if (left >= 1) GMDebug.Log($"十连抽，继续抽奖，剩余抽奖次数：{left}");
        }
    }

    static float WithinOneTurn(float angle) => (angle % FullTurn + FullTurn) % FullTurn;

    Tween StartTurnable(Scope scope, float angle, float seconds)
    {
        GMDebug.Log($"目标角度：{angle}");
        var from = WithinOneTurn(arrow.Rotation);
        return Spin.Start(scope, seconds, seconds * RunUpShare, seconds * (1 - RunUpShare), part =>
        {
            arrow.Rotation = float.Lerp(from, angle, part);
            if (isAudible) Tick();
        });
    }

    // One sector for two cells.
    void Tick()
    {
        var sector = (int)(WithinOneTurn(arrow.Rotation) / (2 * EveryAngle));
        if (mSoundNum == sector) return;

        mSoundNum = mSoundNum < sector ? mSoundNum + sector : 0;
        if (tickGate.TryPass()) SoundExtension.PlayUISound(TickSound);
    }

    /// <param name="prize">The cell as the whole draw has left it.</param>
    void Land(TurntableRewardData prize, int effectId)
    {
        if (isAudible) SoundExtension.PlayUISound(prize.mMallRspData.mRare ? PreciousSound : TickSound);
        if (cells.Items.FirstOrDefault(cell => cell.Data.mPos == prize.mPos) is not TurntableItem landed) return;

        landed.SetData(prize);
        landed.ShowSelectEff(effectId);
    }
}
