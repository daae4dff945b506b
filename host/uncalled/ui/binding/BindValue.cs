namespace Tavoro;

/// <summary>A value that shows itself: every change goes to the callbacks, labels and input fields bound to it, in this order.</summary>
public abstract class BindValue<T>(T initial)
{
    readonly HashSet<Action<T>> m_Handlers = [];
    readonly HashSet<Text> m_BindTexts = [];
    readonly HashSet<InputField> m_BindInputs = [];

    public T Value
    {
        get;
        set
        {
            if (EqualityComparer<T>.Default.Equals(field, value)) return;
            field = value;
            OnValueChanged();
        }
    } = initial;

    protected virtual string ValueText => $"{Value}";

    /// <summary>Adds a callback or a control, and shows the value to all that are bound. Anything else is ignored.</summary>
    public virtual void Bind(object obj)
    {
        if (Offer(m_Handlers, obj) || Offer(m_BindTexts, obj) || Offer(m_BindInputs, obj)) OnValueChanged();
    }

    /// <summary>The control keeps what it last showed.</summary>
    public virtual void Unbind(object obj)
    {
        if (obj is Action<T> handler) m_Handlers.Remove(handler);
        if (obj is Text label) m_BindTexts.Remove(label);
        if (obj is InputField input) m_BindInputs.Remove(input);
    }

    protected static bool Offer<TKind>(HashSet<TKind> bound, object obj)
    {
        if (obj is not TKind fitting) return false;
        bound.Add(fitting);
        return true;
    }

    // Copies, because a callback may bind or unbind.
    protected virtual void OnValueChanged()
    {
        foreach (var handler in m_Handlers.ToArray()) handler(Value);
        foreach (var label in m_BindTexts.ToArray()) label.Value = ValueText;
        foreach (var input in m_BindInputs.ToArray()) input.Value = ValueText;
    }
}

public sealed class BindInt(int value = 0) : BindValue<int>(value);

/// <summary>No text shows as the empty one.</summary>
public sealed class BindString(string? value = null) : BindValue<string?>(value);
