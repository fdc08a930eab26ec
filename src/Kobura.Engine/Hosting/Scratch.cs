/*
 * Owns one block of native memory and shows it as bytes or floats through spans over the same
 * memory. Dispose frees the block; the finalizer does so if Dispose was never called.
 */
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Large data outside the garbage collector's memory, because the collector would free it late.</summary>
internal sealed unsafe class Scratch(int length, bool isClear = false) : IDisposable
{
    private byte* _start = (byte*)(isClear ? NativeMemory.AllocZeroed((nuint)length) : NativeMemory.Alloc((nuint)length));

    ~Scratch() => Free();

    public Span<byte> Bytes => new(_start, length);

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
        // Freeing null does nothing, so a second Dispose has no effect.
        _start = null;
    }
}
