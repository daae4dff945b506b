namespace Tavoro.Content;

/// <summary>Pictures that are seen together, and so are baked, kept and loaded together.</summary>
/// <param name="Name">Its pages are named after it.</param>
/// <param name="Inputs">Everything that its pixels depend on, apart from code. It is baked anew when any of it changes.</param>
sealed record Sheet(string Name, Func<IEnumerable<string>> Inputs, Action<SheetWriter> Bake)
{
    /// <summary>Stands for a fetched file among the inputs. Such files never change but with their release, and then in size.</summary>
    public static string Stamp(FileInfo source) => $"{source.Name} {source.Length}";
}
