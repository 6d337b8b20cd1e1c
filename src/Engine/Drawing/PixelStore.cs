using System.Buffers;
using System.Collections.Concurrent;
using System.Globalization;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;
using SkiaSharp;
using Svg.Skia;

namespace Sproutmere.Engine;

/// <summary>
/// Keeps painted pictures on disk, in one file for each pixel density, which only grows at its end.
/// Whatever is damaged counts as not there and is painted anew.
/// </summary>
internal sealed class PixelStore : IDisposable
{
    private const int Format = 1; // one more whenever painting changes
    private const string Files = "pictures-*.pack";
    private const int MostFiles = 3; // the latest sizes of the window
    private const long MostBytes = 400_000_000; // of a file; the whole kit takes 30 to 150 MB
    private const long RoomForOthers = 50_000_000; // bytes of the disk

    // Another painting library paints other pixels.
    private static readonly long Signature = BitConverter.ToInt64(typeof(SKSvg).Module.ModuleVersionId.ToByteArray()) + Format;
    private static readonly List<(string? Folder, float Density, PixelStore Store)> Opened = []; // in the order of their last use

    private readonly ConcurrentDictionary<Key, Entry> _entries = new();
    private readonly Lock _gate = new();
    private readonly SafeFileHandle? _file; // null if nothing is kept
    private readonly DriveInfo? _disk; // null in a network, where nobody knows how full it is
    private long _end;
    private volatile bool _takesNoMore;

    internal PixelStore(string path)
    {
        path = Path.GetFullPath(path);
        _disk = path.StartsWith(@"\\", StringComparison.Ordinal) ? null : new(path);
        _file = File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        ReadEntries(_file);
        RandomAccess.SetLength(_file, _end); // cuts off what is damaged
        RandomAccess.Write(_file, BitConverter.GetBytes(Signature), 0); // also tells that the file is in use
    }

    private PixelStore()
    {
    }

    /// <summary>Null to keep nothing.</summary>
    public static string? Folder { get; set; }

    public static PixelStore For(float density)
    {
        lock (Opened)
        {
            for (var i = 0; i < Opened.Count; i++)
            {
                var opened = Opened[i];
                if (opened.Density != density || opened.Folder != Folder)
                    continue;

                Opened.RemoveAt(i);
                Opened.Add(opened);
                return opened.Store;
            }

            if (Opened.Count == MostFiles)
            {
                Opened[0].Store.Dispose();
                Opened.RemoveAt(0);
            }

            var store = Open(Folder, density);
            Opened.Add((Folder, density, store));
            return store;
        }
    }

    /// <summary>Gives the disk back to what can't be painted anew. Nothing more is kept until the next start.</summary>
    public static void MakeRoom()
    {
        lock (Opened)
        {
            if (Folder == null)
                return;

            foreach (var opened in Opened)
                opened.Store.Dispose();
            Opened.Clear();
            try
            {
                foreach (var file in Directory.GetFiles(Folder, Files))
                    File.Delete(file);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"Painted pictures can't be deleted: {exception.Message}");
            }

            Folder = null;
        }
    }

    public bool Has(PictureFile picture, SKSizeI size) => _entries.ContainsKey(new(picture.Stamp, size.Width, size.Height));

    /// <summary>Fills the pixels with a picture, and paints it only if that has not been done before.</summary>
    public void Fill(SKPixmap pixels, PictureFile picture)
    {
        if (TryRead(picture, pixels))
            return;

        picture.Paint(pixels);
        Write(picture, pixels);
    }

    public bool TryRead(PictureFile picture, SKPixmap pixels)
    {
        var key = new Key(picture.Stamp, pixels.Width, pixels.Height);
        if (!_entries.TryGetValue(key, out var entry))
            return false;

        var packed = ArrayPool<byte>.Shared.Rent(entry.Length);
        try
        {
            var read = RandomAccess.Read(_file!, packed.AsSpan(0, entry.Length), entry.Offset);
            if (read == entry.Length && PictureFile.StampOf(packed.AsSpan(0, read)) == entry.Check)
            {
                Unpack(packed, pixels);
                return true;
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException)
        {
            Log.Warning($"A painted picture can't be read: {exception.Message}");
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(packed);
        }

        _entries.TryRemove(key, out _);
        return false;
    }

    public void Write(PictureFile picture, SKPixmap pixels)
    {
        if (_file == null || _takesNoMore || picture.IsMissing)
            return;

        var packed = Pack(pixels);
        var head = new Head(picture.Stamp, pixels.Width, pixels.Height, packed.Length, PictureFile.StampOf(packed));
        try
        {
            if (_disk?.AvailableFreeSpace < RoomForOthers)
                throw new IOException("the disk is nearly full");

            lock (_gate)
            {
                var offset = _end + Head.Size;
                RandomAccess.Write(_file, MemoryMarshal.AsBytes(new ReadOnlySpan<Head>(in head)), _end);
                RandomAccess.Write(_file, packed, offset);
                _end = offset + packed.Length;
                _entries[new(head.Stamp, head.Width, head.Height)] = new(offset, head.Length, head.Check);
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException)
        {
            _takesNoMore = true; // the next thousand pictures would fail too
            Log.Warning($"No more painted pictures can be kept: {exception.Message}");
        }
    }

    /// <summary>Whoever still uses it finds nothing and keeps nothing.</summary>
    public void Dispose()
    {
        _takesNoMore = true;
        _entries.Clear();
        _file?.Dispose();
    }

    private static PixelStore Open(string? folder, float density)
    {
        if (folder == null)
            return new();

        try
        {
            var path = PathOf(folder, density);
            DropOldFiles(path);
            return new(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A full disk, a protected folder or a second game that runs beside the first.
            Log.Warning($"Painted pictures can't be kept: {exception.Message}");
            return new();
        }
    }

    private static void DropOldFiles(string path)
    {
        var others = Directory.CreateDirectory(Path.GetDirectoryName(path)!).GetFiles(Files).Where(file => file.FullName != path);
        foreach (var file in others.OrderByDescending(IsOpened).ThenByDescending(file => file.LastWriteTimeUtc).Skip(MostFiles - 1))
            file.Delete();

        static bool IsOpened(FileInfo file) => Opened.Any(opened => PathOf(opened.Folder!, opened.Density) == file.FullName);
    }

    private static string PathOf(string folder, float density) =>
        Path.Combine(folder, $"pictures-{density.ToString(CultureInfo.InvariantCulture)}.pack");

    private void ReadEntries(SafeFileHandle file)
    {
        var length = RandomAccess.GetLength(file);
        Span<byte> signature = stackalloc byte[sizeof(long)];
        _end = signature.Length;
        if (length > MostBytes || RandomAccess.Read(file, signature, 0) < _end || BitConverter.ToInt64(signature) != Signature)
            return;

        var head = default(Head);
        while (RandomAccess.Read(file, MemoryMarshal.AsBytes(new Span<Head>(ref head)), _end) == Head.Size)
        {
            // The last entry may have been cut short; the next one written takes its place.
            var offset = _end + Head.Size;
            if (head.Length < 0 || offset + head.Length > length)
                return;

            _entries[new(head.Stamp, head.Width, head.Height)] = new(offset, head.Length, head.Check);
            _end = offset + head.Length;
        }
    }

    private static byte[] Pack(SKPixmap pixels)
    {
        var packed = new MemoryStream();
        using (var packer = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            for (var y = 0; y < pixels.Height; y++)
                packer.Write(Row(pixels, y));
        }

        return packed.ToArray();
    }

    private static void Unpack(byte[] packed, SKPixmap pixels)
    {
        using var unpacker = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        for (var y = 0; y < pixels.Height; y++)
            unpacker.ReadExactly(Row(pixels, y));
    }

    private static unsafe Span<byte> Row(SKPixmap pixels, int y) =>
        new((byte*)pixels.GetPixels() + y * pixels.RowBytes, pixels.Info.RowBytes);

    private readonly record struct Key(ulong Stamp, int Width, int Height);

    private readonly record struct Entry(long Offset, int Length, ulong Check);

    /// <summary>What stands in the file before the packed pixels of a picture.</summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private readonly record struct Head(ulong Stamp, int Width, int Height, int Length, ulong Check)
    {
        public static readonly int Size = Unsafe.SizeOf<Head>();
    }
}
