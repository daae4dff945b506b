using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>Makes a sprite the icon of a window.</summary>
static unsafe class WindowIcon
{
    const uint RgbaBytes = 0x16762004;

    /// <summary>Reads the sprite on the calling thread, and leaves the rest to the next step.</summary>
    public static void Load(nint window, string spriteName)
    {
        if (Sprites.Find(spriteName) is not { } sprite)
        {
            Log.Missing("sprite", spriteName, "the window's icon");
            return;
        }

        var box = new PixelBox((int)sprite.Source.X, (int)sprite.Source.Y, (int)sprite.Source.Width, (int)sprite.Source.Height);
        var pixels = Cut(sprite.Page, box);
        Stage.Post(() => Show(window, pixels, box));
    }

    static Color[] Cut(TexturePage page, PixelBox box)
    {
        // Outside the heap, so that a whole page doesn't linger for the sake of one icon.
        var all = (Color*)NativeMemory.Alloc((nuint)page.ByteCount);
        try
        {
            page.Read(new(all, page.ByteCount));
            var cut = new Color[box.Width * box.Height];
            for (var i = 0; i < cut.Length; i++) cut[i] = Straight(all[(box.Y + i / box.Width) * page.Width + box.X + i % box.Width]);
            return cut;
        }
        finally
        {
            NativeMemory.Free(all);
        }
    }

    static Color Straight(Color premultiplied)
    {
        var alpha = Math.Max(1f, premultiplied.A);
        return Color.FromFloats(premultiplied.R / alpha, premultiplied.G / alpha, premultiplied.B / alpha, premultiplied.Alpha);
    }

    static void Show(nint window, Color[] pixels, PixelBox box)
    {
        fixed (Color* first = pixels)
        {
            var picture = Sdl.CreateSurface(first, box.Width, box.Height, 8 * sizeof(Color), box.Width * sizeof(Color), RgbaBytes);
            Sdl.SetWindowIcon(window, picture);
            Sdl.FreeSurface(picture);
        }
    }
}
