using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace Tavoro.Engine;

/// <summary>The builds of the shader. Software drivers pay for every branch in every pixel, so each run gets only what it needs.</summary>
enum ShaderKind { Plain, Glyphs, Altered }

/// <summary>The one effect that draws everything, as GLSL in the container that the graphics library loads.</summary>
static class CanvasShader
{
    /// <summary>The texture slots.</summary>
    public const int PageSlot = 0, NoiseSlot = 1;

    const byte ContainerVersion = 11, OpenGlProfile = 0, ObjectClass = 3, Texture2DType = 7;

    const string PixelShader = """
        uniform sampler2D page;
        uniform sampler2D noise;
        varying vec4 uv;
        varying vec4 tint;
        varying vec4 look;

        void main()
        {
            // The bias prefers the larger of two mip levels, which keeps shrunk pictures sharp.
            vec4 color = texture2D(page, uv.xy, -0.6);
        #if defined(Glyphs)
            color = vec4(smoothstep(look.r - look.g, look.r + look.g, color.r));
        #elif defined(Altered)
            // A cool grey, as a neutral one looks brown among violets, and a dim one, or a gold button would still invite.
            float light = dot(color.rgb, vec3(0.299, 0.587, 0.114));
            float share = light / max(color.a, 0.01);
            color.rgb = mix(color.rgb, light * (1.0 - 0.36 * share) * vec3(1.0, 0.96, 1.2), look.r);

            // A flash takes the lights first. If the lines went as early, a struck figure would look like a ghost.
            color.rgb = mix(color.rgb, vec3(color.a), look.g * mix(look.g * look.g, 1.0, share));
            if (look.b > 0.0)
            {
                // What is about to go glows like the rim of burning paper. The front starts below all noise and ends above it.
                float ahead = texture2D(noise, uv.zw).r - (look.b * 1.16 - 0.15);
                float heat = 1.0 - smoothstep(0.0, 0.15, ahead);
                color.rgb = mix(color.rgb, color.a * mix(vec3(1.0, 0.35, 0.05), vec3(1.0, 0.95, 0.65), heat * heat), heat);
                color *= smoothstep(0.0, 0.025, ahead);
            }
        #endif
            gl_FragColor = color * tint;
        }
        """;

    // The graphics library sets posFixup itself, to turn render targets upside down.
    static readonly string vertexShader = $$"""
        uniform vec4 posFixup;
        attribute vec4 inPosition;
        attribute vec4 inUv;
        attribute vec4 inColor;
        attribute vec4 inEffect;
        varying vec4 uv;
        varying vec4 tint;
        varying vec4 look;

        void main()
        {
            vec2 place = inPosition.xy / vec2({{Canvas.Width / 2:0.0}}, {{Canvas.Height / 2:0.0}}) - 1.0;
            gl_Position = vec4(place.x, -place.y * posFixup.y, 0.0, 1.0);
            uv = vec4(inUv.xy, inPosition.xy / {{DissolveNoise.Span:0.0}});
            tint = inColor;
            look = inEffect;
        }
        """;

    static readonly string[] samplers = ["page", "noise"];

    static readonly (string Name, VertexElement Element)[] attributes =
    [
        ("inPosition", new(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0)),
        ("inUv", new(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0)),
        ("inColor", new(16, VertexElementFormat.Color, VertexElementUsage.Color, 0)),
        ("inEffect", new(20, VertexElementFormat.Color, VertexElementUsage.Color, 1)),
    ];

    /// <summary>Describes <see cref="Vertex"/> to the graphics card.</summary>
    public static VertexDeclaration DeclareVertex() => new([.. attributes.Select(attribute => attribute.Element)]);

    /// <summary>The build that a run of a list needs.</summary>
    public static ShaderKind KindOf(DrawList list, in DrawRun run)
    {
        var vertices = list.Vertices.Slice(4 * run.FirstQuad, 4 * run.QuadCount);
        if (vertices[0].Effect.A != 0) return ShaderKind.Glyphs;
        foreach (var vertex in vertices)
        {
            if (vertex.Effect != default) return ShaderKind.Altered;
        }
        return ShaderKind.Plain;
    }

    /// <summary>One effect for each <see cref="ShaderKind"/>, in their order.</summary>
    public static Microsoft.Xna.Framework.Graphics.Effect[] CreateAll(GraphicsDevice graphics) =>
        [.. Enum.GetValues<ShaderKind>().Select(kind => Create(graphics, $"#define {kind}\n{PixelShader}"))];

    static Microsoft.Xna.Framework.Graphics.Effect Create(GraphicsDevice graphics, string pixelShader)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write("MGFX"u8);
        writer.Write([ContainerVersion, OpenGlProfile]);
        writer.Write(pixelShader.GetHashCode()); // the key by which effects are told apart
        writer.Write(0); // constant buffers
        writer.Write(2); // shaders
        WritePixelShader(writer, pixelShader);
        WriteVertexShader(writer);
        WriteParameters(writer);
        WriteTechnique(writer);
        writer.Write("MGFX"u8);
        return new(graphics, bytes.ToArray());
    }

    static void WritePixelShader(BinaryWriter writer, string source)
    {
        WriteSource(writer, isVertex: false, source);
        writer.Write((byte)samplers.Length);
        for (byte slot = 0; slot < samplers.Length; slot++)
        {
            writer.Write([0, slot, slot, 0]); // two-dimensional, texture slot, sampler slot, no state of its own
            writer.Write(samplers[slot]);
            writer.Write(slot); // its parameter
        }
        writer.Write([0, 0]); // constant buffers, attributes
    }

    static void WriteVertexShader(BinaryWriter writer)
    {
        WriteSource(writer, isVertex: true, vertexShader);
        writer.Write([0, 0, (byte)attributes.Length]); // samplers, constant buffers, attributes
        foreach (var (name, element) in attributes)
        {
            writer.Write(name);
            writer.Write([(byte)element.VertexElementUsage, (byte)element.UsageIndex, 0, 0]);
        }
    }

    static void WriteSource(BinaryWriter writer, bool isVertex, string source)
    {
        writer.Write(isVertex);
        writer.Write(nameof(CanvasShader));
        writer.Write("main");
        writer.Write(source.Length);
        writer.Write(Encoding.ASCII.GetBytes(source));
    }

    static void WriteParameters(BinaryWriter writer)
    {
        writer.Write(samplers.Length);
        foreach (var name in samplers)
        {
            writer.Write([ObjectClass, Texture2DType]);
            writer.Write(name);
            writer.Write(new byte[1 + 4 + 2 + 4 + 4]); // no semantic, annotations, rows and columns, elements or members
        }
    }

    static void WriteTechnique(BinaryWriter writer)
    {
        foreach (var name in (string[])["technique", "pass"])
        {
            writer.Write(1);
            writer.Write(name);
            writer.Write(0); // annotations
        }
        writer.Write(1); // the vertex shader
        writer.Write(0); // the pixel shader
        writer.Write([0, 0, 0]); // no blend, depth or rasterizer state of its own
    }
}
