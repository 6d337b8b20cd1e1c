using SkiaSharp;

namespace Sproutmere.Engine.Tests;

[Collection(nameof(MemoryTests))] // the folder is that of the whole process
public class PixelStoreTests
{
    private readonly List<SKBitmap> _bitmaps = []; // their pixels alone don't keep them alive

    [Theory]
    [InlineData(0)] // another version of the file
    [InlineData(20)] // what the first entry says of itself
    [InlineData(60)] // the pixels of the first entry
    [InlineData(-1)] // a file cut short
    public void DamagedPicturesArePaintedAnewAndOthersStay(int damagedByte)
    {
        using var folder = new TestFolder();
        var files = new[] { "coin", "gem", "key" }.Select(name => PictureFile.Read("icons/" + name)).ToArray();
        var store = new PixelStore(folder.PathOf("whole"));
        foreach (var file in files)
            store.Write(file, Paint(file));

        store.Dispose();
        var bytes = File.ReadAllBytes(folder.PathOf("whole"));
        if (damagedByte < 0)
            bytes = bytes[..^10];
        else
            bytes[damagedByte] ^= 0x55;
        File.WriteAllBytes(folder.PathOf("damaged"), bytes);

        using (var damaged = new PixelStore(folder.PathOf("damaged")))
        {
            Assert.Contains(files, file => !IsKept(damaged, file));
            foreach (var file in files.Where(file => !IsKept(damaged, file)))
                damaged.Write(file, Paint(file));
        }

        using var mended = new PixelStore(folder.PathOf("damaged"));
        Assert.All(files, file => Assert.True(IsKept(mended, file)));
    }

    /// <summary>As happens when the window got other sizes while a worker paints, or when the disk is full.</summary>
    [Fact]
    public void WhoeverUsesAClosedFileGetsPicturesAllTheSame()
    {
        using var folder = new TestFolder();
        var coin = PictureFile.Read("icons/coin");
        var store = new PixelStore(folder.PathOf("store"));
        store.Write(coin, Paint(coin));
        store.Dispose();

        using var pixels = NewPixels();
        store.Fill(pixels, coin);

        Assert.Equal(Paint(coin).GetPixelSpan(), pixels.GetPixelSpan());
        Assert.False(store.Has(coin, new(64, 64)));
    }

    [Fact]
    public void ThePicturesOfTheLatestSizesOfTheWindowStay()
    {
        using var folder = new TestFolder();
        var coin = PictureFile.Read("icons/coin");
        PixelStore.Folder = folder.Root;
        try
        {
            foreach (var density in (float[])[1, 2, 3, 1, 4, 3, 1, 5])
            {
                using var pixels = NewPixels();
                PixelStore.For(density).Fill(pixels, coin);
            }

            Assert.Equal(["pictures-1.pack", "pictures-3.pack", "pictures-5.pack"], folder.Names);
            Assert.All((float[])[1, 3, 5], density => Assert.True(IsKept(PixelStore.For(density), coin)));
        }
        finally
        {
            PixelStore.MakeRoom();
        }
    }

    [Fact]
    public void NothingIsPaintedAheadWhereNothingCanBeKept() =>
        Assert.False(Atlas.PaintAhead(new[] { "icons/coin", "icons/gem" }.Select(Art.Get), 1, () => true));

    private bool IsKept(PixelStore store, PictureFile file)
    {
        using var pixels = NewPixels();
        using var painted = Paint(file);
        return store.TryRead(file, pixels) && pixels.GetPixelSpan().SequenceEqual(painted.GetPixelSpan());
    }

    private SKPixmap Paint(PictureFile file)
    {
        var pixels = NewPixels();
        file.Paint(pixels);
        return pixels;
    }

    private SKPixmap NewPixels()
    {
        _bitmaps.Add(new(64, 64));
        return _bitmaps[^1].PeekPixels();
    }
}
