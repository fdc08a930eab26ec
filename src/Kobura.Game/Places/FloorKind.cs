/*
 * Tells what somebody is walking on from the colours of the drawn meshes. At goes through the live
 * renderers with a floor material whose bounds contain the place, and Search keeps the colour of
 * the highest matching triangle. KindOf then picks the known colour with the nearest hue.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

/// <summary>Finds the material of the floor, for the sounds of steps.</summary>
public static class FloorKind
{
    /// <summary>
    /// Allowed difference in height between the place and a floor, up or down.
    /// </summary>
    private const float SearchMetres = 0.15f;

    /// <summary>
    /// Several colours may share a kind. On equal distances the earlier entry wins, because KindOf
    /// replaces its result only for a smaller one.
    /// </summary>
    private static readonly (string Kind, Vector3 Hue)[] Kinds =
    [
        ("grass", Hue(Palette.Grass)), ("grass", Hue(Palette.GrassDeep)), ("sand", Hue(Palette.Sand)), ("sand", Hue(Palette.Clay)),
        ("wood", Hue(Palette.WoodLight)), ("wood", Hue(Palette.Wood)), ("stone", Hue(Palette.Paving)), ("stone", Hue(Palette.Asphalt)),
        ("stone", Hue(Palette.Cream)),
    ];

    private static readonly HashSet<Material> Floors = [.. Enum.GetValues<Finish>().Where(static f => f.CanBeFloor()).Select(static f => f.Material())];

    /// <summary>"grass", "sand", "wood" or "stone", by the floor's colour.</summary>
    public static string At(World world, Vector3 place)
    {
        float highest = float.MinValue;
        // This colour is matched if no floor is found, so the result is never empty.
        var color = Palette.Paving;
        foreach (var component in world.Live<MeshRenderer>())
        {
            var renderer = (MeshRenderer)component;
            if (renderer.Mesh is { Colors: not null } mesh && renderer.Materials.Count > 0
                && Floors.Contains(renderer.Material) && Spans(renderer.WorldBounds, place))
            {
                // Corners are in the mesh's own space, so the place is moved there first.
                Search(mesh, renderer.Transform.InversePoint(place), ref highest, ref color);
            }
        }

        return KindOf(Hue(color));
    }

    private static string KindOf(Vector3 hue)
    {
        var (nearest, least) = ("", float.MaxValue);
        foreach (var (kind, known) in Kinds)
        {
            float distance = Vector3.DistanceSquared(known, hue);
            (nearest, least) = distance < least ? (kind, distance) : (nearest, least);
        }

        return nearest;
    }

    /// <summary>
    /// Divides by the largest channel, so that light and dark shades of a colour compare as equal:
    /// (0.4, 0.2, 0.1) becomes (1, 0.5, 0.25). The limit of 0.01 avoids dividing by zero for black.
    /// </summary>
    private static Vector3 Hue(Color color)
    {
        var value = color.ToVector().AsVector3();
        return value / MathF.Max(0.01f, MathF.Max(value.X, MathF.Max(value.Y, value.Z)));
    }

    private static bool Spans(in Bounds box, Vector3 place) =>
        place.X >= box.Min.X && place.X <= box.Max.X && place.Z >= box.Min.Z && place.Z <= box.Max.Z
        && place.Y >= box.Min.Y - SearchMetres && place.Y <= box.Max.Y + SearchMetres;

    private static void Search(Mesh mesh, Vector3 at, ref float highest, ref Color color)
    {
        var (corners, indices) = (mesh.Positions, mesh.Indices);
        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            var (a, b, c) = (corners[indices[i]], corners[indices[i + 1]], corners[indices[i + 2]]);
            // The first corner stands for the whole triangle, in height as in colour. The cheap
            // height tests come before the triangle test.
            if (a.Y > highest && MathF.Abs(a.Y - at.Y) < SearchMetres && IsInTriangle(a, b, c, at))
            {
                (highest, color) = (a.Y, mesh.Colors![indices[i]]);
            }
        }
    }

    /// <summary>
    /// Looks from above and ignores Y. Either order of corners is accepted, and a point on an edge
    /// is inside.
    /// </summary>
    private static bool IsInTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 at)
    {
        float ab = Side(a, b, at);
        float bc = Side(b, c, at);
        float ca = Side(c, a, at);
        return (ab >= 0f && bc >= 0f && ca >= 0f) || (ab <= 0f && bc <= 0f && ca <= 0f);
    }

    /// <summary>
    /// The sign tells on which side of the edge the point lies, and zero means on its line.
    /// </summary>
    private static float Side(Vector3 from, Vector3 to, Vector3 at) =>
        ((to.X - from.X) * (at.Z - from.Z)) - ((to.Z - from.Z) * (at.X - from.X));
}
