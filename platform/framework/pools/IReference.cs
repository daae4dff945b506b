namespace Tavoro.Framework;

/// <summary>A plain object that the <see cref="ReferencePool"/> can recycle.</summary>
public interface IReference
{
    /// <summary>Resets the object for its next use.</summary>
    void Clear();
}
