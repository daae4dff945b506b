namespace Tavoro;

/// <summary>Binding, said from the side of a label, a slider or an input field.</summary>
public static class UIBindExtension
{
    public static void BindValue<T>(this Component self, BindValue<T> value) => value.Bind(self);

    public static void UnbindValue<T>(this Component self, BindValue<T> value) => value.Unbind(self);
}
