/*
 * Reduces the triangles of one mesh part to what its worn size calls for. ConnectedPieces divides
 * the part into shells that share corners, IsClosed decides which of them may be simplified, and
 * Thin puts all shells together again in one surface.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.Handmade;

/// <summary>Simplifies parts for wearing. They are made for gardens, but worn ones are small, and a room can contain thousands.</summary>
internal static class PartThinning
{
    private const float TrianglesPerMetre = 600f;

    private const int LeastTriangles = 24;

    /// <param name="size">Size in metres as worn.</param>
    public static Surface Thin(Mesh mesh, MeshPart part, float size)
    {
        // The limit holds for each connected piece, not for the sum: 0.5 m allows 300 triangles,
        // while 0.03 m would allow about 18 and is raised to 24.
        int enough = Math.Max(LeastTriangles, (int)(size * TrianglesPerMetre));
        var all = new Surface();
        foreach (var shell in ConnectedPieces(mesh, part))
        {
            // Only closed pieces are simplified. Open ones would come apart at their seams.
            all.Add(shell.TriangleCount > enough && IsClosed(shell) ? EdgeCollapse.Thin(shell, enough) : shell, Matrix4x4.Identity);
        }

        return all;
    }

    /// <summary>
    /// Corners count as shared if they have the same index. Two corners at one position with
    /// different indices don't connect their triangles.
    /// </summary>
    private static IEnumerable<Surface> ConnectedPieces(Mesh mesh, MeshPart part)
    {
        // Each corner points to another of its group, and a root points to itself. At first each
        // corner is its own group.
        int[] above = [.. Enumerable.Range(0, mesh.Positions.Length)];
        for (int i = part.Start; i < part.Start + part.Count; i += 3)
        {
            // The groups of the other two corners are hung below this root, which stays a root
            // meanwhile.
            int root = Root(mesh.Indices[i]);
            above[Root(mesh.Indices[i + 1])] = root;
            above[Root(mesh.Indices[i + 2])] = root;
        }

        // Needs a second pass, because roots can change until the last triangle is joined. Corners
        // maps an index of the mesh to the one in the shell.
        var shells = new Dictionary<int, (Surface Surface, Dictionary<int, int> Corners)>();
        for (int i = part.Start; i < part.Start + part.Count; i++)
        {
            int corner = mesh.Indices[i], root = Root(corner);
            if (!shells.TryGetValue(root, out var shell))
            {
                shells[root] = shell = (new Surface(), []);
            }

            // Each corner is added once to its shell. IsClosed depends on this, as it recognises
            // shared edges by equal indices.
            if (!shell.Corners.TryGetValue(corner, out int known))
            {
                shell.Corners[corner] = known = shell.Surface.Corner(
                    mesh.Positions[corner], mesh.Normals[corner], mesh.TexCoords?[corner] ?? default, mesh.Colors?[corner] ?? Color.White);
            }

            shell.Surface.Indices.Add(known);
        }

        return shells.Values.Select(static s => s.Surface);

        int Root(int corner)
        {
            while (above[corner] != corner)
            {
                // Shortens the path on the way up: with 3 → 2 → 1 → 0, corner 3 points to 1
                // afterwards.
                corner = above[corner] = above[above[corner]];
            }

            return corner;
        }
    }

    /// <summary>
    /// An edge is added when first met and removed when met again, so nothing is left if each
    /// occurs an even number of times. A lone triangle leaves three edges and is open. Sorting the
    /// two corners makes both directions the same edge.
    /// </summary>
    private static bool IsClosed(Surface shell)
    {
        var edges = new HashSet<(int, int)>();
        for (int i = 0; i < shell.Indices.Count; i += 3)
        {
            for (int k = 0; k < 3; k++)
            {
                var (a, b) = (shell.Indices[i + k], shell.Indices[i + ((k + 1) % 3)]);
                var edge = (Math.Min(a, b), Math.Max(a, b));
                if (!edges.Remove(edge))
                {
                    edges.Add(edge);
                }
            }
        }

        return edges.Count == 0;
    }
}
