namespace Tavoro.Hotfix;

// Small things that the forms of many features show alike.
public sealed partial class UiManager
{
    /// <summary>
    /// Keeps a node turning, once in <paramref name="timer"/> seconds; counter-clockwise when <paramref name="direction"/> is set.
    /// </summary>
    public void AddLight(Node tf, bool direction, float timer)
    {
        if (tf.Get<TurningLight>() is null) tf.Add(new TurningLight((direction ? 360 : -360) / timer));
    }

    /// <summary>Stops a node that <see cref="AddLight"/> has set turning.</summary>
    public void RemoveLight(Node tf)
    {
        if (tf.Get<TurningLight>() is not { } light) return;
        tf.Remove(light);
        GMDebug.Log("移除一个对象");
    }

    /// <summary>The time left until a moment given in milliseconds since 1970, from its largest unit on.</summary>
    public string GetCountDownTime(long finish) => CountdownFormat.Default.Until(finish);

    sealed class TurningLight(float degreesPerSecond) : Component
    {
        protected override void Update() => Node.Rotation = (Node.Rotation + degreesPerSecond * Time.Delta) % 360;

        protected override Component Copy() => new TurningLight(degreesPerSecond);
    }
}
