using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Bytes outside the collected memory. What is large and needed for a moment only would stay in that long after its time.
/// </summary>
/// <param name="length">How many.</param>
/// <param name="isClear">They are all 0. Of large rooms, only what is written to takes memory then.</param>
internal sealed unsafe class Scratch(int length, bool isClear = false) : IDisposable
{
    private byte* _start = (byte*)(isClear ? NativeMemory.AllocZeroed((nuint)length) : NativeMemory.Alloc((nuint)length));

    ~Scratch() => Free();

    public Span<byte> Bytes => new(_start, length);

    /// <summary>Room for numbers, all 0.</summary>
    public static Scratch OfFloats(int count) => new(count * sizeof(float), isClear: true);

    public Span<float> Floats => new(_start, length / sizeof(float));

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private void Free()
    {
        NativeMemory.Free(_start);
        _start = null;
    }
}
