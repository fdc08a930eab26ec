using System.Numerics;

namespace Kobura.Engine;

/// <summary>Triangles that hide the things behind them. Coordinates are stored as 16-bit shares of the box around them all.</summary>
public readonly struct Cover
{
    private readonly ushort[] _parts;
    private readonly Bounds _box;

    public Cover(ReadOnlySpan<Vector3> corners)
    {
        _parts = new ushort[corners.Length * 3];
        if (corners.IsEmpty)
        {
            return;
        }

        _box = Bounds.Of(corners);
        var scale = new Vector3(ushort.MaxValue) / Vector3.Max(_box.Size, new Vector3(0.0001f));
        for (int i = 0; i < corners.Length; i++)
        {
            var part = (corners[i] - _box.Min) * scale;
            for (int axis = 0; axis < 3; axis++)
            {
                _parts[(i * 3) + axis] = (ushort)MathF.Round(part[axis]);
            }
        }
    }

    public bool IsEmpty => _parts.Length == 0;

    internal ReadOnlySpan<ushort> Parts => _parts;

    /// <summary>Transformation from the stored numbers to the mesh's own space.</summary>
    internal Matrix4x4 Place => Matrix4x4.CreateScale(_box.Size / ushort.MaxValue) * Matrix4x4.CreateTranslation(_box.Min);
}
