namespace Tavoro.Hotfix;

/// <summary>
/// The way to a form: which one, which of its pages, and what it is to be told. A form shown by the manager gets it as user data.
/// </summary>
public sealed record Link(UIFormId uiFormId, EnumSystemId systemId = EnumSystemId.Unkown, object? data = null)
{
    /// <summary>Whether it leads back from a form that closes: see <see cref="UiManager.GoBack"/>.</summary>
    public bool IsWayBack { get; init; }

    /// <summary>
    /// What a form was told, whether in a link or directly; the default when that is no <typeparamref name="T"/>.
    /// An id may come as a number or as a member of an enumeration.
    /// </summary>
    public static T? DataOf<T>(object? userData) => (userData is Link link ? link.data : userData) switch
    {
        T told => told,
        Enum id when Convert.ToInt32(id) is T number => number,
        _ => default,
    };

    /// <summary>The page that a form was asked to show, or else <paramref name="fallback"/>.</summary>
    public static EnumSystemId PageOf(object? userData, EnumSystemId fallback) =>
        userData is Link { systemId: not EnumSystemId.Unkown } link ? link.systemId : fallback;
}
