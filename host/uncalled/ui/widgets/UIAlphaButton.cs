/*
 * Maps the pointer through the node's rectangle and the sprite's source to a pixel of the texture
 * page, then looks that pixel up in a mask with one bit per pixel.
 */
using System.Collections;
using System.Runtime.InteropServices;

namespace Tavoro;

/// <summary>Lets the pointer through where the image on its node is more than half transparent.</summary>
public sealed class UIAlphaButton : Component, IPointerShape
{
    const float Threshold = 0.5f;

    (TexturePage Page, BitArray IsSolid)? mask;

    public bool TakesPointerAt(Vector2 canvasPoint)
    {
        if (Node.Get<Image>() is not { Sprite: { } sprite } image) return true;

        var part = (Node.ToLocal(canvasPoint) - Node.LocalRect.Min) / Node.Size;
        part = new(image.FlipX ? 1 - part.X : part.X, image.FlipY ? part.Y : 1 - part.Y);
        var source = sprite.Source.Grow(new(-sprite.Bleed));
        // At the far edge part is 1, which gives source.Max, one pixel past the sprite.
        var pixel = Vector2.Clamp(source.Min + part * source.Size, source.Min, source.Max - Vector2.One);
        return MaskOf(sprite.Page)[(int)pixel.Y * sprite.Page.Width + (int)pixel.X];
    }

    BitArray MaskOf(TexturePage page)
    {
        // One mask is held at a time; a sprite on another page replaces it.
        if (mask is var (known, isSolid) && known == page) return isSolid;

        var pixels = new Color[page.Width * page.Height];
        page.Read(MemoryMarshal.AsBytes(pixels.AsSpan()));
        mask = (page, new(Array.ConvertAll(pixels, pixel => pixel.Alpha >= Threshold)));
        return mask.Value.IsSolid;
    }
}
