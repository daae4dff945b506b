namespace Tavoro;

/// <summary>Two slanted bands of light that sweep across the image on its node, within the picture's own outline.</summary>
public sealed class SetFlowTexMaterial : Graphic
{
    /// <summary>A band is laid in so many strips, each cut off at the picture's sides.</summary>
    const int Strips = 12;

    /// <summary>At speed 1 the light crosses the picture once in so many seconds.</summary>
    const float SlowestCrossing = 5;

    /// <summary>A band's width is given as its square, in parts of the picture's width: this is the factor on the root.</summary>
    const float WidthScale = 2;

    const float MostLength = 0.5f;

    float nowTime, endMoveTime;

    public SetFlowTexMaterial() => Color = Color.Rgb(0xffeb04);

    /// <summary>The strength of the light, from 0 to 1.</summary>
    public float Power { get; set; } = 0.55f;

    public float Speed { get; set; } = 5;

    public float LargeWidth { get; set; } = 0.003f;

    public float LittleWidth { get; set; } = 0.0003f;

    /// <summary>The distance between the bands, in parts of the picture's width.</summary>
    public float Length { get; set => field = Math.Clamp(value, 0, MostLength); } = 0.1f;

    /// <summary>How far a band's top is ahead of its foot, in parts of the picture's width.</summary>
    public float SkewRadio { get; set => field = Math.Clamp(value, 0, 1); } = 0.2f;

    /// <summary>The seconds for which it sweeps each time that it is switched on; 0 waits for <see cref="OnWaitAnim"/>.</summary>
    public float MoveTime { get; set; }

    bool IsSweeping => nowTime < endMoveTime;

    /// <summary>Starts the sweep anew, for so many seconds.</summary>
    public void OnWaitAnim(float time)
    {
        nowTime = 0;
        endMoveTime = time;
    }

    protected override void OnEnable() => OnWaitAnim(MoveTime);

    protected override void Update() => nowTime += IsSweeping ? Time.Delta : 0;

    protected override void Draw(DrawList list, in Placed placed)
    {
        if (!IsSweeping || Node.Get<Image>()?.Sprite is not { } sprite) return;

        var (large, little) = (WidthScale * MathF.Sqrt(LargeWidth), WidthScale * MathF.Sqrt(LittleWidth));
        var front = nowTime * Speed / SlowestCrossing % 1 * (1 + SkewRadio + large + Length + little);
        DrawBand(list, placed, sprite, front, large);
        DrawBand(list, placed, sprite, front - large - Length, little);
    }

    protected override Component Copy() => new SetFlowTexMaterial
    {
        Power = Power,
        Speed = Speed,
        LargeWidth = LargeWidth,
        LittleWidth = LittleWidth,
        Length = Length,
        SkewRadio = SkewRadio,
        MoveTime = MoveTime,
    };

    void DrawBand(DrawList list, Placed placed, Sprite sprite, float front, float width)
    {
        var (ink, look) = (Ink(Color.WithAlpha(Power), placed, additive: true), Look(placed));
        var source = sprite.Source.Grow(new(-sprite.Bleed));
        for (var strip = 0f; strip < Strips; strip++)
        {
            var (top, foot) = (strip / Strips, (strip + 1) / Strips);
            list.Quad(sprite.Page, Corner(-width, top), Corner(0, top), Corner(0, foot), Corner(-width, foot));
        }

        Vertex Corner(float fromFront, float down)
        {
            var part = new Vector2(Math.Clamp(front + fromFront - SkewRadio * down, 0, 1), down);
            return new(Vector2.Transform(part * placed.Size, placed.Matrix), sprite.Page.ToUv(source.Min + part * source.Size), ink, look);
        }
    }
}
