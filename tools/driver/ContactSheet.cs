/*
 * Scales shots down into a grid of 18 columns, filled row by row. The count fixes the height
 * beforehand, so add no more shots than that, and take the picture before disposing.
 */
using SkiaSharp;

namespace Tavoro.Driver;

/// <summary>Many shots, small, side by side in one picture.</summary>
sealed class ContactSheet(int count) : IDisposable
{
    const int Columns = 18, CellWidth = 216, CellHeight = 384, Gap = 4;

    /// <summary>
    /// Rounds up: 19 shots need (19 + 17) / 18 = 2 rows.
    /// </summary>
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Columns * CellWidth, (count + Columns - 1) / Columns * CellHeight));
    int added;

    public void Add(SKImage shot)
    {
        var (row, column) = Math.DivRem(added++, Columns);
        var cell = SKRect.Create(column * CellWidth, row * CellHeight, CellWidth - Gap, CellHeight - Gap);
        surface.Canvas.DrawImage(shot, cell, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    public SKImage Picture() => surface.Snapshot();

    public void Dispose() => surface.Dispose();
}
