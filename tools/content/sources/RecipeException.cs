namespace Tavoro.Content;

/// <summary>A mistake in a recipe of art or sound, with the place where it is written.</summary>
sealed class RecipeException(RecipeLine line, string text, Exception? cause = null) : Exception($"{line.Name}: {text}", cause)
{
    public void ReportTo(ContentBuild build) => build.Fault(line.File, line.Number, Message);

    /// <summary>Does the work, and turns its mistakes into faults of the build. False if there was one.</summary>
    public static bool Collect(ContentBuild build, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (RecipeException mistake)
        {
            mistake.ReportTo(build);
        }
        catch (AggregateException many) when (many.Flatten().InnerExceptions is var all && all.All(one => one is RecipeException))
        {
            foreach (var mistake in all.Cast<RecipeException>()) mistake.ReportTo(build);
        }
        return false;
    }
}

/// <summary>Where a recipe is written, and what it is called there.</summary>
/// <param name="File">Relative to the content folder.</param>
readonly record struct RecipeLine(string File, int Number, string Name)
{
    public RecipeException Mistake(string text) => new(this, text);

    /// <inheritdoc cref="Blame{T}"/>
    public void Blame(Action work) => Blame(() =>
    {
        work();
        return true;
    });

    /// <summary>Does work that follows this recipe; whatever a wrong value makes it throw is laid at this line.</summary>
    public T Blame<T>(Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception cause) when (cause is InvalidDataException or FormatException or ArithmeticException or ArgumentException
            or IndexOutOfRangeException or System.Xml.XmlException)
        {
            throw new RecipeException(this, cause.Message, cause);
        }
    }
}
