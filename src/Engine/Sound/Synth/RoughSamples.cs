using System.Runtime.InteropServices;

namespace Sproutmere.Engine;

/// <summary>
/// Room for the hundreds of megabytes that a song takes while it is made. It goes back to the system as soon as it is done with: the
/// collector would keep it for the next song.
/// </summary>
internal sealed unsafe class RoughSamples<T>(int length) : IDisposable where T : unmanaged
{
    private T* _samples = (T*)NativeMemory.AllocZeroed((nuint)length, (nuint)sizeof(T));

    ~RoughSamples() => Free();

    public int Length { get; private set; } = length;

    /// <summary>To be used only as long as this object is.</summary>
    public Span<T> Span => new(_samples, Length);

    public void Cut(int length) => Length = length;

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private void Free()
    {
        NativeMemory.Free(_samples);
        _samples = null;
        Length = 0;
    }
}
