using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Directions in which the corners of a mesh move to form the outline. Corners at the same place share a direction, so that
/// the outline has no gaps at hard edges.
/// </summary>
internal static class RimDirections
{
    /// <summary>Four numbers a corner; null if the mesh has no hard edges and its normals will do.</summary>
    public static short[]? Of(Mesh mesh)
    {
        var sums = new Dictionary<Vector3, Vector3>(mesh.Positions.Length);
        var seen = new HashSet<(Vector3, Vector3)>(mesh.Positions.Length);
        bool isHard = false;
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            var (at, normal) = (mesh.Positions[i], mesh.Normals[i]);
            if (seen.Add((at, normal)))
            {
                bool isShared = sums.TryGetValue(at, out var sum);
                isHard |= isShared;
                sums[at] = sum + normal;
            }
        }

        if (!isHard)
        {
            return null;
        }

        short[] directions = new short[mesh.Positions.Length * 4];
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            var sum = sums[mesh.Positions[i]];
            var way = (sum.LengthSquared() < 1e-4f ? mesh.Normals[i] : Vector3.Normalize(sum)) * short.MaxValue;
            (directions[i * 4], directions[(i * 4) + 1], directions[(i * 4) + 2]) = ((short)way.X, (short)way.Y, (short)way.Z);
        }

        return directions;
    }
}
