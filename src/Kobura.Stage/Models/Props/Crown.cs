/*
 * Builds the mesh and the material that give a crown its leaves. MakeCards spreads cards over the
 * surfaces of overlapping puffs and leaves out those buried in a neighbour. The four corners of a
 * card share one position, and their offsets travel in the texture coordinates, so the mesh has no
 * visible area until drawing spreads the corners. It therefore belongs with the material from
 * Material, whose shading is made for leaves.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Covers trees and bushes with cards that show leaves and turn to the viewer.</summary>
internal static class Crown
{
    /// <summary>
    /// Both pictures are painted on first use and then shared by the materials, so a scene without
    /// blossoms never paints the blossoms.
    /// </summary>
    private static readonly Lazy<Texture> Leaves = new(LeafPicture.Leaves);
    private static readonly Lazy<Texture> Blossoms = new(LeafPicture.Blossoms);

    public static Material Material(bool isBlossom) => new("crown")
    {
        Shading = Shading.Leaves,
        Texture = (isBlossom ? Blossoms : Leaves).Value,
        Cutoff = 0.45f,
    };

    public static Mesh MakeCards(Vector3 heart, ReadOnlySpan<Shapes.Puff> puffs, float spacing, Func<Vector3, Vector3, Color> paint)
    {
        var (positions, normals) = (new List<Vector3>(), new List<Vector3>());
        var (coords, colors, indices) = (new List<Vector2>(), new List<Color>(), new List<int>());
        foreach (var puff in puffs)
        {
            // Divides the surface of the ball, 4πr², by the area for one card. A radius of 0.5
            // with a spacing of 0.25 gives 50 + 1 = 51 cards. The 1 keeps a tiny puff from getting
            // none.
            int count = (int)(MathF.Tau * 2f * puff.Radius * puff.Radius / (spacing * spacing)) + 1;
            for (int i = 0; i < count; i++)
            {
                // Spreads the cards evenly over the puff, on a spiral from top to bottom.
                float y = 1f - (((2f * i) + 1f) / count);
                var (sin, cos) = MathF.SinCos(i * 2.39996f);
                var way = new Vector3(cos * MathF.Sqrt(1f - (y * y)), y, sin * MathF.Sqrt(1f - (y * y)));
                var at = puff.Center + (way * puff.Radius * puff.Stretch);
                if (IsWithin(at, puffs))
                {
                    continue;
                }

                // Mixes the puff's own surface direction with the direction away from the heart,
                // so that the light runs over the crown as one shape and not puff by puff.
                var normal = Vector3.Normalize(Vector3.Normalize(way / puff.Stretch) + (0.4f * Vector3.Normalize(at - heart)));
                float size = spacing * (0.6f + (0.18f * Palette.Chance(positions.Count)));
                int first = positions.Count;
                foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1f, -1f), new(1f, -1f), new(1f, 1f), new(-1f, 1f)])
                {
                    // The four lists must grow together, because an index picks the same entry
                    // from each of them.
                    positions.Add(at);
                    normals.Add(normal);
                    coords.Add(corner * size);
                    colors.Add(paint(at, normal));
                }

                indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            }
        }

        // Adds two corners without a triangle, so that the mesh's bounds contain the whole cards.
        var box = Bounds.Of([.. positions]);
        positions.AddRange([box.Min - new Vector3(spacing), box.Max + new Vector3(spacing)]);
        normals.AddRange([Vector3.UnitY, Vector3.UnitY]);
        coords.AddRange([default, default]);
        colors.AddRange([Color.White, Color.White]);
        return new Mesh([.. positions], [.. normals], [.. indices], "crown") { TexCoords = [.. coords], Colors = [.. colors] };
    }

    private static bool IsWithin(Vector3 at, ReadOnlySpan<Shapes.Puff> puffs)
    {
        foreach (var puff in puffs)
        {
            // Dividing by the stretch turns the puff back into a ball. A card on its own puff then
            // lies at the full radius, so the factor 0.9 keeps a puff from dropping its own cards.
            if (((at - puff.Center) / puff.Stretch).Length() < puff.Radius * 0.9f)
            {
                return true;
            }
        }

        return false;
    }
}
