using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Memory for a large texture, which a worker fills in advance. Without a graphics card, drivers keep textures in the program's own memory. The
/// system provides new memory so slowly that a frame would be late.
/// </summary>
internal sealed unsafe class RoomAhead : IDisposable
{
    private const int PageBytes = 4096;

    private const int DriverMarginBytes = 2 * PageBytes;

    private readonly Task _filled;
    private byte* _start;

    /// <summary>Call this and all other members on the thread that draws, because the freed memory is only reused by the thread that allocated it.</summary>
    public RoomAhead(int bytes)
    {
        int size = bytes + DriverMarginBytes;
        using var heap = NativeHeap.Ready();
        nint start = (nint)NativeMemory.Alloc((nuint)size);
        _start = (byte*)start;
        _filled = Task.Run(() => new Span<byte>((byte*)start, size).Clear());
    }

    public bool IsReady => _filled.IsCompleted;

    /// <summary>The driver reuses the memory that was freed last.</summary>
    public T Use<T>(Func<T> make)
    {
        Dispose();
        using var heap = NativeHeap.Ready();
        return make();
    }

    public void Dispose()
    {
        _filled.Wait();
        NativeMemory.Free(_start);
        _start = null;
    }
}
