/*
 * Builds collision surfaces from meshes and reuses them per scale for as long as the mesh keeps
 * its version.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Kobura.Engine;

internal sealed class SurfaceCache
{
    /// <summary>
    /// The weak keys don't keep a mesh alive, and its surfaces leave the table with it.
    /// </summary>
    private readonly ConditionalWeakTable<Mesh, List<(Vector3 Scale, int Version, TriangleMesh Surface)>> _known = [];

    public TriangleMesh Get(Mesh mesh, Vector3 scale)
    {
        var all = _known.GetOrCreateValue(mesh);
        all.RemoveAll(s => s.Version != mesh.Version);
        foreach (var known in all)
        {
            // Compares exactly, so a scale that differs by a rounding error gets its own surface.
            if (known.Scale == scale)
            {
                return known.Surface;
            }
        }

        var points = new JVector[mesh.Positions.Length];
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = mesh.Positions[i] * scale;
        }

        var surface = new TriangleMesh(points, mesh.Indices, ignoreDegenerated: true);
        all.Add((scale, mesh.Version, surface));
        return surface;
    }
}
