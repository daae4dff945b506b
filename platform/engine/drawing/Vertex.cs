using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>The one vertex of sprites, meshes and text: 24 bytes.</summary>
/// <param name="Position">A screen point.</param>
/// <param name="Color">Premultiplied. With alpha 0 the picture is added as light.</param>
/// <param name="Effect">For pictures: grey, flash, dissolve, 0. For glyphs: edge, softness, 0, 255.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector2 Position, Vector2 Uv, Color Color, Color Effect);
