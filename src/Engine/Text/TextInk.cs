using System.Runtime.InteropServices;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// Paints a laid-out text: the ink outline, once more further down, and the letters on top, all with round joins.
/// Keeps what the graphics library needs to draw them again at once.
/// </summary>
internal sealed class TextInk
{
    [ThreadStatic] private static Tools? _tools;

    private readonly List<SKTextBlob?> _blobs = []; // one a run; null when none of its letters shows yet
    private TextLayout _layout = null!; // taken before anything is drawn
    private int _visible;
    private SKShader? _blend;
    private TextFill _blended;

    /// <summary>Takes the first characters of a text.</summary>
    public void Take(TextLayout layout, int visible)
    {
        Release();
        _layout = layout;
        _visible = visible;
        var tools = _tools ??= new();
        foreach (var run in layout.Runs)
            _blobs.Add(tools.Blob(layout, run, visible));
    }

    /// <summary>Only a text without outline may be drawn with a paint: its letters don't cover each other.</summary>
    public void Draw(SKCanvas canvas, TextStyle style, SKPaint? paint = null)
    {
        var pen = (_tools ??= new()).Pen;
        var alpha = paint == null ? 1 : paint.Color.Alpha / 255f;
        pen.BlendMode = paint?.BlendMode ?? SKBlendMode.SrcOver;
        pen.ColorFilter = paint?.ColorFilter;
        pen.Shader = null;
        if (style.HasInk)
        {
            pen.Style = SKPaintStyle.Stroke;
            pen.Color = style.Ink;
            DrawOutline(canvas, style, pen, dropped: true);
            DrawOutline(canvas, style, pen, dropped: false);
        }

        pen.Style = SKPaintStyle.StrokeAndFill;
        var blend = style.Fill.IsPlain ? null : BlendOf(style.Fill);
        for (var i = 0; i < _blobs.Count; i++)
        {
            var run = _layout.Runs[i];
            var line = _layout.Lines[run.Line];
            pen.StrokeWidth = FillStroke(run.Look);
            var color = run.Look.Color ?? (blend == null ? style.Fill.TopLeft : Color.White);
            pen.Color = color.WithAlpha(color.A * alpha);
            pen.Shader = run.Look.Color == null ? blend : null;
            if (_blobs[i] == null)
                continue;

            // The blend of colours starts anew in each line.
            canvas.Translate(0, line.Baseline);
            canvas.DrawText(_blobs[i], line.Left, 0, pen);
            canvas.Translate(0, -line.Baseline);
        }

        foreach (var (picture, line, character, box) in _layout.Pictures)
        {
            if (character < _visible)
            {
                var place = SKRect.Create(_layout.Lines[line].Left + box.X, _layout.Lines[line].Baseline + box.Y, box.Width, box.Height);
                picture.Draw(canvas, place, paint);
            }
        }
    }

    private void DrawOutline(SKCanvas canvas, TextStyle style, SKPaint pen, bool dropped)
    {
        for (var i = 0; i < _blobs.Count; i++)
        {
            if (_blobs[i] == null)
                continue;

            var run = _layout.Runs[i];
            var line = _layout.Lines[run.Line];
            pen.StrokeWidth = FillStroke(run.Look) + 2 * style.InkWidthAt(run.Look.Size);
            canvas.DrawText(_blobs[i], line.Left, line.Baseline + (dropped ? TextStyle.DropAt(run.Look.Size) : 0), pen);
        }
    }

    private static float FillStroke(GlyphLook look) => look.Size * ((look.Bold ? 0.07f : 0.04f) + look.Face.Thickening);

    private SKShader BlendOf(TextFill fill)
    {
        if (_blend != null && _blended == fill)
            return _blend;

        // Four pixels, blended between their middles. These lie on the baseline and two thirds up the capitals.
        using var corners = new SKBitmap(2, 2);
        corners.SetPixel(0, 0, fill.TopLeft);
        corners.SetPixel(1, 0, fill.TopRight);
        corners.SetPixel(0, 1, fill.BottomLeft);
        corners.SetPixel(1, 1, fill.BottomRight);
        var height = _layout.FontSize * TextLayout.CapitalHeight * 0.65f;
        var width = MathF.Max(1, _layout.Size.X);
        var place = SKMatrix.CreateScaleTranslation(width, height, -width / 2, -height * 1.5f);
        _blend?.Dispose();
        _blend = corners.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), place);
        _blended = fill;
        return _blend;
    }

    private void Release()
    {
        foreach (var blob in _blobs)
            blob?.Dispose();
        _blobs.Clear();
        _blend?.Dispose();
        _blend = null;
    }

    /// <summary>What every text needs for a moment while it is built or drawn.</summary>
    private sealed class Tools
    {
        public readonly SKPaint Pen = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };

        private readonly SKFont _font = Fonts.Main.At(1);
        private readonly SKTextBlobBuilder _builder = new();
        private readonly List<ushort> _glyphs = [];
        private readonly List<SKPoint> _places = [];

        public SKTextBlob? Blob(TextLayout layout, GlyphRun run, int visible)
        {
            _font.Typeface = run.Look.Face.Typeface;
            _font.Size = run.Look.Size * run.Look.Face.Scale;
            var glyphs = layout.Glyphs[run.Start..run.End];
            var places = layout.Places[run.Start..run.End];
            if (visible < layout.CharacterCount)
            {
                _glyphs.Clear();
                _places.Clear();
                for (var i = 0; i < glyphs.Length; i++)
                {
                    if (layout.Characters[run.Start + i] < visible)
                    {
                        _glyphs.Add(glyphs[i]);
                        _places.Add(places[i]);
                    }
                }

                glyphs = CollectionsMarshal.AsSpan(_glyphs);
                places = CollectionsMarshal.AsSpan(_places);
            }

            if (glyphs.IsEmpty)
                return null;
            _builder.AddPositionedRun(glyphs, _font, places);
            return _builder.Build();
        }
    }
}
