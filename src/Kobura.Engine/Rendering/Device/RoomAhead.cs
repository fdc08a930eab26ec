using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Memory for something large in the graphics card that a worker has filled once. Without a card the driver takes memory on the thread that
/// draws, and new one comes so slowly from the system that two megabytes hold up a frame by ten milliseconds.
/// </summary>
internal sealed unsafe class RoomAhead : IDisposable
{
    /// <summary>Bytes of a page of memory.</summary>
    private const int Page = 4096;

    /// <summary>Drivers ask for a little more than the pixels need.</summary>
    private const int Margin = 2 * Page;

    private readonly Task _filled;
    private byte* _start;

    /// <summary>Call it on the thread that draws, as all others: each thread takes its memory from elsewhere.</summary>
    public RoomAhead(int bytes)
    {
        int size = bytes + Margin;
        using var heap = NativeHeap.Ready();
        nint start = (nint)NativeMemory.Alloc((nuint)size);
        _start = (byte*)start;
        _filled = Task.Run(() => new Span<byte>((byte*)start, size).Clear());
    }

    public bool IsReady => _filled.IsCompleted;

    /// <summary>Makes what the room is for: the memory that was given back last is the first that the driver finds.</summary>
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
