/*
 * Collects matrices in memory and copies them to a vertex buffer, from which each instance reads
 * its own. Call Clear, then Add for each thing, then Upload, and only then Bind, because Upload
 * may replace the buffer.
 */
using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>World matrices of things that are drawn together, as three rows of four numbers each.</summary>
internal sealed unsafe class InstanceBuffer : IDisposable
{
    private const int Rows = 3;
    private Vector4[] _data = new Vector4[1024 * Rows];
    private uint _buffer;
    private int _size;

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Add(in Matrix4x4 m)
    {
        int i = Count * Rows;
        if (i + Rows > _data.Length)
        {
            // The length stays a multiple of three, so doubling once always makes room.
            Array.Resize(ref _data, _data.Length * 2);
        }

        // The matrix is stored by columns, and its fourth column is left out.
        _data[i] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        _data[i + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        _data[i + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        Count++;
    }

    public void Upload()
    {
        if (Count == 0)
        {
            return;
        }

        fixed (Vector4* data = _data)
        {
            // The buffer is as long as the array, so it is replaced only after the array has
            // grown.
            if (_size < _data.Length)
            {
                Free();
                _size = _data.Length;
                _buffer = Rlgl.LoadVertexBuffer(data, _size * sizeof(Vector4), true);
            }
            else
            {
                Rlgl.UpdateVertexBuffer(_buffer, data, Count * Rows * sizeof(Vector4), 0);
            }
        }
    }

    public void Bind(int first)
    {
        Rlgl.EnableVertexBuffer(_buffer);
        for (uint i = 0; i < Rows; i++)
        {
            // Each matrix takes 48 bytes, so first = 2 gives the offsets 96, 112 and 128.
            int offset = ((first * Rows) + (int)i) * sizeof(Vector4);
            Rlgl.SetVertexAttribute(6 + i, 4, GlType.Float, false, Rows * sizeof(Vector4), offset);
            Rlgl.EnableVertexAttribute(6 + i);
            // The attribute advances once per instance instead of once per vertex.
            Rlgl.SetVertexAttributeDivisor(6 + i, 1);
        }
    }

    public void Dispose() => Free();

    private void Free()
    {
        if (_buffer != 0)
        {
            Rlgl.UnloadVertexBuffer(_buffer);
            _buffer = 0;
        }
    }
}
