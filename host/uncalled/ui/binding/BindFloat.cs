/*
 * Adds sliders to the bound value: the base ignores them, so they are kept here and moved after
 * the callbacks, labels and input fields.
 */
namespace Tavoro;

/// <summary>A bound number that also moves sliders.</summary>
public sealed class BindFloat(float value = 0) : BindValue<float>(value)
{
    readonly HashSet<Slider> m_BindSliders = [];

    /// <summary>
    /// Seven significant digits drop a float's rounding tail: 0.30000004 shows as 0.3.
    /// </summary>
    protected override string ValueText => $"{Value:G7}";

    public override void Bind(object obj)
    {
        base.Bind(obj);
        if (Offer(m_BindSliders, obj)) OnValueChanged();
    }

    public override void Unbind(object obj)
    {
        base.Unbind(obj);
        if (obj is Slider slider) m_BindSliders.Remove(slider);
    }

    protected override void OnValueChanged()
    {
        base.OnValueChanged();
        foreach (var slider in m_BindSliders.ToArray()) slider.Value = Value;
    }
}
