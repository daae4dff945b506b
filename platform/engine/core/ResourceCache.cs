namespace Tavoro.Engine;

/// <summary>Something read from the resources: when first asked for, and again after an update. Safe on any thread.</summary>
public sealed class ResourceCache<T>(Func<T> read)
{
    Reading? latest;

    public T Value
    {
        get
        {
            var known = latest;
            if (known?.Source == ResourceFiles.Current) return known.Result.Value;

            Interlocked.CompareExchange(ref latest, new(ResourceFiles.Current, new(read)), known);
            return latest!.Result.Value;
        }
    }

    sealed record Reading(ResourceSet Source, Lazy<T> Result);
}
