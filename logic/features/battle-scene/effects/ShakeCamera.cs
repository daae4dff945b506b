namespace Tavoro.Hotfix;

/// <summary>Swings its node for some cycles whenever it is switched on, and then puts it back exactly where it was.</summary>
public sealed class ShakeCamera : Component
{
    float mCurrentTime;
    int mCurCycle;
    Vector2 mStartPosition;
    float mStartAngles;

    /// <summary>How far the node swings out in the first cycle.</summary>
    public Vector2 mPositionShake { get; set; }

    /// <summary>How far it turns in the first cycle, in degrees.</summary>
    public float mAngleShake { get; set; }

    /// <summary>The seconds of one cycle.</summary>
    public float mCycleTime { get; set; } = 0.2f;

    public int mCycleCount { get; set; } = 6;

    /// <summary>Above 0 it is rounded at every start, and takes the place of <see cref="mCycleCount"/>.</summary>
    public float mFCycleCount { get; set; }

    /// <summary>Every cycle is as strong as the first.</summary>
    public bool mFixShake { get; set; }

    /// <summary>It counts real time.</summary>
    public bool mUnscaleTime { get; set; }

    /// <summary>A cycle swings to both sides.</summary>
    public bool mBothDir { get; set; } = true;

    /// <summary>It switches itself off after the last cycle.</summary>
    public bool mAutoDisable { get; set; } = true;

    /// <summary>Shakes from the beginning, about the place where the node was before any shake.</summary>
    public void Restart()
    {
        if (Enabled) Begin();
        else Enabled = true;
    }

    protected override void OnEnable()
    {
        mStartPosition = Node.LocalPosition;
        mStartAngles = Node.Rotation;
        Begin();
    }

    protected override void OnDisable() => Swing(0);

    protected override void Update()
    {
        if (mCurCycle >= mCycleCount)
        {
            Enabled = !mAutoDisable;
            return;
        }

        mCurrentTime += mUnscaleTime ? Time.RealDelta : Time.Delta;
        for (; mCurrentTime >= mCycleTime && mCurCycle < mCycleCount; mCurCycle++) mCurrentTime -= mCycleTime;

        var strength = mFixShake ? 1 : (float)(mCycleCount - mCurCycle) / mCycleCount;
        Swing(mCurCycle < mCycleCount ? strength * MathF.Sin(mCurrentTime * (mBothDir ? MathF.Tau : MathF.PI) / mCycleTime) : 0);
    }

    void Begin()
    {
        mCurrentTime = 0;
        mCurCycle = 0;
        if (mFCycleCount > 0) mCycleCount = (int)MathF.Round(mFCycleCount);
        Swing(0);
    }

    void Swing(float part)
    {
        if (mPositionShake != Vector2.Zero) Node.LocalPosition = mStartPosition + mPositionShake * part;
        if (mAngleShake != 0) Node.Rotation = mStartAngles + mAngleShake * part;
    }
}
