using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>What only a program on the graphics card can do with a picture: crumble it and let light run over it.</summary>
internal sealed class PictureShader : IDisposable
{
    // A picture crumbles in soft clumps with a bright edge; the light is a slanted band from left to right.
    private const string Program = """
        uniform shader picture;
        uniform float4 box; // left, top, width, height
        uniform float dissolve;
        uniform float shine;
        uniform half4 tint;
        uniform half4 flash;

        const float clump = 14; // units
        const float slant = 0.35;

        float chance(float2 at) { return fract(sin(dot(at, float2(12.9898, 78.233))) * 43758.5453); }

        float cloud(float2 at) {
            float2 cell = floor(at);
            float2 share = smoothstep(0, 1, at - cell);
            float top = mix(chance(cell), chance(cell + float2(1, 0)), share.x);
            float bottom = mix(chance(cell + float2(0, 1)), chance(cell + float2(1, 1)), share.x);
            return mix(top, bottom, share.y);
        }

        half4 main(float2 at) {
            half4 color = picture.eval(at) * tint;
            color.rgb = mix(color.rgb, flash.rgb * color.a, flash.a);

            float2 place = at - box.xy;
            if (shine > 0) {
                float half_band = 0.16 * min(box.z, box.w);
                float way = box.z + slant * box.w + 2 * half_band;
                float light = 1 - smoothstep(0, half_band, abs(place.x + slant * place.y + half_band - shine * way));
                color.rgb = min(color.rgb + 0.6 * light * color.a, half3(color.a));
            }

            if (dissolve > 0) {
                float rest = 0.01 + 0.98 * cloud(place / clump) - dissolve;
                color.rgb = mix(half3(color.a), color.rgb, smoothstep(0, 0.12, rest));
                color *= smoothstep(-0.02, 0.02, rest);
            }

            return color;
        }
        """;

    private readonly Lazy<SKRuntimeShaderBuilder> _builder = new(() => SKRuntimeEffect.BuildShader(Program));

    /// <summary>Paints a piece of a page at its target; the light and the clumps run over the whole of all pieces.</summary>
    public SKShader Create(SKImage page, SKRect source, SKRect target, SKRect whole, in Look look)
    {
        var (scaleX, scaleY) = (target.Width / source.Width, target.Height / source.Height);
        var toTarget = SKMatrix.CreateScaleTranslation(scaleX, scaleY, target.Left - source.Left * scaleX, target.Top - source.Top * scaleY);
        using var picture = SKShader.CreateImage(page, SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Painter.Smooth, toTarget);
        var (tint, flash) = (look.Tint, look.Flash);

        var builder = _builder.Value;
        builder.Children["picture"] = picture;
        builder.Uniforms["box"] = (ReadOnlySpan<float>)[whole.Left, whole.Top, whole.Width, whole.Height];
        builder.Uniforms["dissolve"] = look.Dissolve;
        builder.Uniforms["shine"] = look.Shine;
        builder.Uniforms["tint"] = (ReadOnlySpan<float>)[tint.R * tint.A, tint.G * tint.A, tint.B * tint.A, tint.A];
        builder.Uniforms["flash"] = (ReadOnlySpan<float>)[flash.R, flash.G, flash.B, flash.A];
        return builder.Build();
    }

    public void Dispose()
    {
        if (_builder.IsValueCreated)
            _builder.Value.Dispose();
    }
}
