using System.Buffers;
using System.IO.MemoryMappedFiles;

namespace Sproutmere.Engine;

/// <summary>The samples in a file. The system reads them when they are asked for, and forgets them when memory is short.</summary>
internal sealed unsafe class FileSamples : MemoryManager<short>
{
    private readonly MemoryMappedFile _file;
    private readonly MemoryMappedViewAccessor _view; // gives the memory back when nobody plays from it any more
    private readonly int _length;

    public FileSamples(string path)
    {
        _length = (int)(new FileInfo(path).Length / sizeof(short));
        _file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        _view = _file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
    }

    public override Span<short> GetSpan() => new((void*)_view.SafeMemoryMappedViewHandle.DangerousGetHandle(), _length);

    public override MemoryHandle Pin(int elementIndex = 0) => throw new NotSupportedException();

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing)
    {
        _view.Dispose();
        _file.Dispose();
    }
}
