using System.Collections.Concurrent;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Turns pictures into pixels and keeps these together on a few pages, for as long as somebody draws them.</summary>
internal static class Atlas
{
    private const long RoomyBytes = 256_000_000; // above this size, unused pages are removed
    private const int UnusedFrames = 300;
    private const int LongestPoorStay = 20; // frames
    private const int SmallestStep = -6; // an eighth of the usual size

    private static readonly Lock Gate = new();
    private static readonly List<AtlasPage> Pages = [];
    private static readonly ConcurrentQueue<AtlasPage> Dropped = new();
    private static int _frame;
    private static long _bytes;
    private static bool _hasCard; // in the latest frame

    /// <summary>Whether a graphics card still waits for pictures that are painted.</summary>
    public static bool IsUploading
    {
        get
        {
            lock (Gate)
                return _hasCard && Pages.Exists(page => page.IsFresh);
        }
    }

    /// <summary>Begins a frame of any painter, on a graphics card if there is one.</summary>
    public static int NextFrame(GRRecordingContext? card)
    {
        var frame = Interlocked.Increment(ref _frame);
        AtlasPage? fresh;
        lock (Gate)
        {
            if (_bytes > RoomyBytes && frame % 60 == 0)
                DropUnused(frame, RoomyBytes);
            fresh = Pages.Find(static page => page.IsFresh);
        }

        // What others have painted meanwhile goes over page by page, not all at once in the frame that shows it.
        _hasCard = card != null;
        if (_hasCard)
            fresh?.ImageFor(card);
        while (Dropped.TryDequeue(out var page))
            page.DropTexture();
        return frame;
    }

    /// <summary>The pixels that suit best, however long they take.</summary>
    public static Raster Best(Picture picture, float scale, float density)
    {
        scale = Math.Max(scale, LeastScale(picture, density));
        return picture.Find(scale, density) ?? Paint(Reserve(picture, StepFor(picture, scale, density), density));
    }

    /// <summary>
    /// The best pixels that can be had within a frame. Better ones are painted meanwhile by others. The first ones are made on the
    /// spot, however long they take: a late frame is hardly seen, a figure without its head is.
    /// </summary>
    /// <param name="isOutside">It can't be seen, but may come into view soon. No frame waits for that: the first answers are null.</param>
    public static Raster? BestInTime(Picture picture, float scale, float density, bool isOutside)
    {
        scale = Math.Max(scale, LeastScale(picture, density));
        var raster = picture.Find(scale, density);
        if (raster != null)
            return raster;

        // Whatever is new will grow to its usual size in a moment, if it isn't there yet.
        raster = picture.FindAny(scale);
        var step = StepFor(picture, raster == null ? Math.Max(scale, UsualScale(picture, density)) : scale, density);
        if (raster == null && !isOutside)
        {
            var quickest = QuickestStep(picture, step, density);
            raster = Paint(Reserve(picture, quickest, density));
            if (quickest == step)
                return raster;
        }

        // A picture that only grows or shrinks for a moment keeps its pixels.
        if (raster == null || raster.Density != density || scale > raster.Scale * 1.5f || ++picture.PoorDraws > LongestPoorStay)
            Request(picture, step, density);
        return raster;
    }

    /// <summary>Paints on all cores what isn't there yet, one kind beside the other.</summary>
    public static void Prepare(IEnumerable<ShownPicture> pictures, float density, IProgress<float>? progress)
    {
        var orders = pictures
            .Select(shown => shown with { Scale = ScaleFor(shown, density) })
            .Where(wanted => wanted.Picture.Find(wanted.Scale, density) == null)
            .OrderBy(wanted => wanted.Picture.Name.Split('/')[0])
            .ThenByDescending(wanted => wanted.Picture.Size.Y)
            .Select(wanted => Reserve(wanted.Picture, wanted.Scale, density))
            .ToArray();

        var done = 0;
        // One core stays free for the loading picture.
        Parallel.ForEach(OneByOne(orders), Cores(Environment.ProcessorCount - 1), order =>
        {
            Paint(order);
            progress?.Report((float)Interlocked.Increment(ref done) / orders.Length);
        });
    }

    /// <summary>Paints pictures to the disk, from where a frame has them at once. Takes no memory and half of the processor.</summary>
    /// <returns>False if the disk doesn't keep them.</returns>
    public static bool PaintAhead(IEnumerable<Picture> pictures, float density, Func<bool> isWanted)
    {
        Rehearse(pictures.First().File);
        var store = PixelStore.For(density);
        return Parallel.ForEach(OneByOne(pictures), Cores(Environment.ProcessorCount / 2), (picture, work) =>
        {
            if (work.IsStopped || !isWanted())
                return;

            var size = SizeOf(picture, UsualScale(picture, density));
            if (picture.File.IsMissing || store.Has(picture.File, size))
                return;

            using var bitmap = new SKBitmap(size.Width, size.Height);
            using var pixels = bitmap.PeekPixels();
            store.Fill(pixels, picture.File);
            if (!store.Has(picture.File, size))
                work.Stop(); // the disk is full or protected
        }).IsCompleted;
    }

    // The first drawing that is read takes as long as thirty others, and a frame may need one in a size that isn't on the disk.
    private static void Rehearse(PictureFile drawing)
    {
        using var bitmap = new SKBitmap(1, 1);
        using var pixels = bitmap.PeekPixels();
        drawing.Paint(pixels);
    }

    private static OrderablePartitioner<T> OneByOne<T>(IEnumerable<T> things) =>
        Partitioner.Create(things, EnumerablePartitionerOptions.NoBuffering);

    private static ParallelOptions Cores(int count) => new() { MaxDegreeOfParallelism = Math.Max(1, count) };

    private static void Request(Picture picture, float scale, float density)
    {
        if (picture.IsAwaited)
            return;

        picture.IsAwaited = true;
        ThreadPool.QueueUserWorkItem(_ =>
        {
            Paint(Reserve(picture, scale, density));
            picture.PoorDraws = 0;
            picture.IsAwaited = false;
        });
    }

    // Fighters stand on the field at half their size. Everything else is drawn to be shown as it is.
    private static float UsualScale(Picture picture, float density) =>
        picture.Name.StartsWith("rig/", StringComparison.Ordinal) || picture.Name.StartsWith("fx/", StringComparison.Ordinal)
            ? density * 0.6f
            : density;

    private static float ScaleFor(ShownPicture shown, float density) =>
        StepFor(shown.Picture, Math.Max(shown.Scale * density, UsualScale(shown.Picture, density)), density);

    // Other sizes come in steps, so that a slow zoom doesn't paint a picture anew each time.
    private static float StepFor(Picture picture, float scale, float density)
    {
        var usual = UsualScale(picture, density);
        if (scale <= usual * Raster.MostGrowth && scale >= usual * Raster.MostShrinking)
            return usual;

        var steps = MathF.Ceiling(2 * MathF.Log2(scale / Raster.MostGrowth / usual));
        return usual * MathF.Pow(2, Math.Max(steps, SmallestStep) / 2);
    }

    // A large figure that nobody has painted yet may be a little soft for a moment, if its usual size lies on the disk.
    private static float QuickestStep(Picture picture, float step, float density)
    {
        var (usual, store) = (UsualScale(picture, density), PixelStore.For(density));
        return store.Has(picture.File, SizeOf(picture, step)) || !store.Has(picture.File, SizeOf(picture, usual)) ? step : usual;
    }

    // The smallest pixels do for everything that is smaller still.
    private static float LeastScale(Picture picture, float density) =>
        UsualScale(picture, density) * MathF.Pow(2, SmallestStep / 2f) * 2 * Raster.MostShrinking;

    private static SKSizeI SizeOf(Picture picture, float scale) =>
        new(Pixels(picture.Frame.Width * scale), Pixels(picture.Frame.Height * scale));

    private static int Pixels(float length) => Math.Clamp((int)MathF.Round(length), 1, 8192);

    private static Order Reserve(Picture picture, float scale, float density)
    {
        var size = SizeOf(picture, scale);
        lock (Gate)
        {
            var cell = default(SKRectI);
            var page = Pages.FindLast(page => page.Density == density && page.TryPlace(picture, size, out cell));
            if (page == null)
            {
                // What fills much of a page gets one of its own, and can go alone when its scene is over.
                var isLarge = size.Width * size.Height > AtlasPage.Side * AtlasPage.Side / 8;
                page = new AtlasPage(isLarge ? size : new(AtlasPage.Side, AtlasPage.Side), density);
                page.TryPlace(picture, size, out cell);
                Pages.Add(page);
                _bytes += page.Bytes;
            }

            page.LastUse = _frame;
            return new(picture, scale, page, cell);
        }
    }

    private static Raster Paint(Order order)
    {
        var (picture, scale, page, cell) = order;
        using (var pixels = page.Pixels(cell))
            PixelStore.For(page.Density).Fill(pixels, picture.File);

        page.Finish(cell);
        var raster = new Raster(page, cell, picture.Frame, scale, page.Density);
        picture.Add(raster);
        return raster;
    }

    /// <summary>Gives back the memory of all pages that nobody has drawn for some seconds.</summary>
    public static void DropUnused()
    {
        lock (Gate)
            DropUnused(_frame, 0);
    }

    private static void DropUnused(int frame, long enoughBytes)
    {
        foreach (var page in Pages.Where(page => page.LastUse < frame - UnusedFrames).OrderBy(page => page.LastUse).ToArray())
        {
            Pages.Remove(page);
            foreach (var picture in page.Pictures)
                picture.Remove(page);
            Dropped.Enqueue(page);
            _bytes -= page.Bytes;
            if (_bytes <= enoughBytes)
                return;
        }
    }

    private sealed record Order(Picture Picture, float Scale, AtlasPage Page, SKRectI Cell);
}

/// <summary>A picture and how large it is going to be shown, in screen units for each of its own.</summary>
internal sealed record ShownPicture(Picture Picture, float Scale);
