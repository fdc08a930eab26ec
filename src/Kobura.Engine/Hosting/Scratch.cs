using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Bytes outside the collected memory. What is large and needed for a moment only would stay in that long after its time.
/// </summary>
internal sealed unsafe class Scratch(int length) : IDisposable
{
    private byte* _start = (byte*)NativeMemory.Alloc((nuint)length);

    ~Scratch() => Free();

    public Span<byte> Bytes => new(_start, length);

    /// <summary>Room for numbers, all 0.</summary>
    public static Scratch OfFloats(int count)
    {
        var scratch = new Scratch(count * sizeof(float));
        scratch.Bytes.Clear();
        return scratch;
    }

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
