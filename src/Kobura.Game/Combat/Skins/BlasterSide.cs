/*
 * Works on the first mesh found below a blaster, in two ways that have to agree. Cover lays a
 * picture over one side as a thin extra mesh, and DrawTemplate draws the blaster from its right
 * side as a picture to paint on. Both stretch the picture over the bounds of the mesh, Z across
 * and Y down, so what is painted on a template lands at the same place on the right side.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>Lays a picture over one side of a blaster, from its back to its muzzle.</summary>
internal static class BlasterSide
{
    private const float PictureGapMetres = 0.0015f;

    private const float LeastSidewaysNormal = 0.3f;

    private const int PictureWidthPixels = 512;

    /// <summary>
    /// Returns the new child object, or null if there is no mesh or no triangle faces that side.
    /// </summary>
    public static SceneObject? Cover(SceneObject toy, bool isLeft, Picture picture)
    {
        if (toy.AllBelow<MeshRenderer>().FirstOrDefault(static r => r.Mesh is not null) is not { } body)
        {
            return null;
        }

        var mesh = body.Mesh!;
        float side = isLeft ? -1f : 1f;
        // Takes only whole triangles whose three normals point to the chosen side, at most about
        // 72 degrees off the X axis. Top, bottom and ends stay bare, where the picture would be
        // drawn out into streaks.
        int[] corners = [.. mesh.Indices.Chunk(3).Where(t => t.Length == 3 && t.All(c => mesh.Normals[c].X * side > LeastSidewaysNormal)).SelectMany(static t => t)];
        if (corners.Length == 0)
        {
            return null;
        }

        // The muzzle points along Z.
        var size = mesh.Bounds.Size;
        // Lifted by 1.5 mm along the normals, as two surfaces at the same depth would flicker.
        Vector3[] places = [.. corners.Select(c => mesh.Positions[c] + (mesh.Normals[c] * PictureGapMetres))];
        var cover = body.Object.AddChild("Skin");
        cover.Add<MeshRenderer>(r =>
        {
            // Each corner becomes a vertex of its own, so the indices simply count up from 0.
            r.Mesh = new Mesh(places, [.. corners.Select(c => mesh.Normals[c])], [.. Enumerable.Range(0, corners.Length)], "skin")
            {
                TexCoords = [.. places.Select(p => new Vector2(Along((p.Z - mesh.Bounds.Min.Z) / size.Z), 1f - ((p.Y - mesh.Bounds.Min.Y) / size.Y)))],
            };
            r.Material = new Material("skin") { Texture = new Texture(picture, "skin") };
            r.CastsShadow = false;
        });
        return cover;

        // Seen from the right, the muzzle is at the left of the picture, and seen from the left,
        // at its right. Turning one of them round keeps writing readable on both sides.
        float Along(float part) => isLeft ? part : 1f - part;
    }

    public static Picture? DrawTemplate(SceneObject toy)
    {
        if (toy.AllBelow<MeshRenderer>().FirstOrDefault(static r => r.Mesh is not null)?.Mesh is not { } mesh)
        {
            return null;
        }

        var size = mesh.Bounds.Size;
        // Keeps the proportions of the blaster: 0.2 m high and 0.4 m long gives 512 by 256 pixels.
        // A very flat one still gets one row.
        var picture = new Picture(PictureWidthPixels, Math.Max(1, (int)(PictureWidthPixels * size.Y / size.Z)));
        float[] near = new float[picture.Width * picture.Height];
        // Below any real depth, so the first triangle at a pixel wins.
        Array.Fill(near, float.MinValue);
        foreach (int[] corners in mesh.Indices.Chunk(3))
        {
            // Positions become parts of the bounds from 0 to 1, then pixels; X stays as the depth,
            // where more is nearer to a viewer on the right.
            Vector3[] at = [.. corners.Select(c => (mesh.Positions[c] - mesh.Bounds.Min) / size)
                .Select(p => new Vector3((1f - p.Z) * picture.Width, (1f - p.Y) * picture.Height, p.X))];
            // One flat colour for each triangle, from its first corner and made opaque; white if
            // the mesh has no colours.
            Fill(picture, near, at, mesh.Colors?[corners[0]].WithAlpha(1f) ?? Color.White);
        }

        return picture;
    }

    private static void Fill(Picture picture, float[] near, Vector3[] at, Color color)
    {
        float whole = Area(at[0], at[1], at[2]);
        // A triangle seen edge-on covers nothing, and its area would be the divisor below.
        if (MathF.Abs(whole) < 1e-6f)
        {
            return;
        }

        for (int y = Math.Max(0, (int)at.Min(static p => p.Y)); y < Math.Min(picture.Height, at.Max(static p => p.Y) + 1f); y++)
        {
            for (int x = Math.Max(0, (int)at.Min(static p => p.X)); x < Math.Min(picture.Width, at.Max(static p => p.X) + 1f); x++)
            {
                var point = new Vector3(x + 0.5f, y + 0.5f, 0f);
                // Shares of the three corners at the middle of the pixel. Dividing by the signed
                // area makes them positive inside, whichever way the corners run. For corners
                // (0,0), (4,0) and (0,4) the pixel 0,0 gets 12/16, 2/16 and 2/16, and its depth is
                // mixed in those parts.
                var (a, b, c) = (Area(point, at[1], at[2]) / whole, Area(at[0], point, at[2]) / whole, Area(at[0], at[1], point) / whole);
                float depth = (a * at[0].Z) + (b * at[1].Z) + (c * at[2].Z);
                int place = (y * picture.Width) + x;
                if (a >= 0f && b >= 0f && c >= 0f && depth > near[place])
                {
                    (near[place], picture[x, y]) = (depth, color);
                }
            }
        }

        static float Area(Vector3 a, Vector3 b, Vector3 c) => ((b.X - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (b.Y - a.Y));
    }
}
