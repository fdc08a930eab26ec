using System.Numerics;

namespace Kobura.Engine;

/// <summary>Lays things over a finished surface: collars over shoulders, straps over coats.</summary>
public sealed class Drape(Surface under)
{
    private readonly Vector3[] _positions = [.. under.Positions];
    private readonly Vector3[] _normals = [.. under.Normals];

    /// <summary>Moves a point outwards if it lies less than <paramref name="lift"/> metres above the surface.</summary>
    public Vector3 Over(Vector3 point, float lift)
    {
        for (int round = 0; round < 3; round++)
        {
            int nearest = 0;
            float best = float.MaxValue;
            for (int i = 0; i < _positions.Length; i++)
            {
                float d = (_positions[i] - point).LengthSquared();
                (best, nearest) = d < best ? (d, i) : (best, nearest);
            }

            float above = Vector3.Dot(point - _positions[nearest], _normals[nearest]);
            if (above >= lift - 1e-4f)
            {
                break;
            }

            point += _normals[nearest] * (lift - above);
        }

        return point;
    }
}
