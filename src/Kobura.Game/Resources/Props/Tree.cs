using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Props;

/// <summary>One kind of tree: a trunk with a few branches that carry a cloud of leaves.</summary>
internal sealed class Tree(Vector3 heart, Shapes.Puff[] puffs, float trunk, float thick, Color deep, Color middle, Color light)
{
    private readonly Material _material = new("tree") { Outline = 0.005f, ClearOfShadow = 5f, OutlineColor = deep.Shade(0.62f) };

    private readonly Lazy<Mesh[]> _levels = new(() => [.. new[] { 3, 2, 1 }.Select(detail => Shapes.Of(d => Draw(d, detail, heart, puffs, trunk, thick, deep, middle, light), "tree"))]);

    public void Build(SceneObject it)
    {
        it.Add<MeshRenderer>(r =>
        {
            r.Mesh = _levels.Value[0];
            r.Coarser = _levels.Value[1..];
            r.Material = _material;
        });
        it.Add<BoxCollider>(c => (c.Center, c.Size) = (new Vector3(0f, 1f, 0f), new Vector3(thick * 2f, 2f, thick * 2f)));
    }

    private static void Draw(
        Shapes.Draft d, int detail, Vector3 heart, Shapes.Puff[] puffs, float trunk, float thick, Color deep, Color middle, Color light)
    {
        int sides = 3 + (detail * 2);
        d.Color = Palette.Bark;
        d.Lathe(Vector3.Zero, [new(thick * 1.7f, -0.1f), new(thick * 1.1f, 0.25f), new(thick * 0.85f, trunk * 0.6f), new(thick * 0.7f, heart.Y)], sides);
        for (int i = 1; i < 4 && detail > 1; i++)
        {
            d.Rod(new Vector3(0f, trunk * 0.75f, 0f), puffs[i].Center, thick * 0.5f, sides - 2, thick * 0.25f);
        }

        // The leaves above keep the light from trunk and branches, and from the middle of the crown's underside.
        for (int i = 0; i < d.CornerCount; i++)
        {
            float up = Math.Clamp((d.Positions[i].Y - (trunk * 0.5f)) / (trunk * 0.6f), 0f, 1f);
            d.Colors[i] = Occlusion.Dim(d.Colors[i], 1f - (0.65f * up));
        }

        float low = puffs.Min(static p => p.Center.Y - (p.Radius * p.Stretch.Y));
        float high = puffs.Max(static p => p.Center.Y + (p.Radius * p.Stretch.Y));
        int crown = d.TriangleCount;
        d.Cluster(heart, puffs, Math.Max(1, detail - 1), (at, n) =>
        {
            float near = 1f - Math.Clamp(new Vector2(at.X, at.Z).Length() / 1.3f, 0f, 1f);
            return Occlusion.Dim(Foliage.Paint(at, n, deep, middle, light, low, high), 1f - (0.6f * near * MathF.Max(0f, -n.Y)));
        });
        if (detail > 1)
        {
            AddBunches(d, crown);
        }
    }

    /// <summary>
    /// Covers the faces of the crown with bunches of leaves: they fray its outline, but take the light of the smooth
    /// crown, so that its bands stay calm.
    /// </summary>
    private static void AddBunches(Shapes.Draft d, int firstTriangle)
    {
        int last = d.TriangleCount;
        Span<int> foot = stackalloc int[3];
        for (int t = firstTriangle; t < last; t++)
        {
            var (a, b, c) = (d.Indices[t * 3], d.Indices[(t * 3) + 1], d.Indices[(t * 3) + 2]);
            var (pa, pb, pc) = (d.Positions[a], d.Positions[b], d.Positions[c]);
            var middle = (pa + pb + pc) / 3f;
            var normal = Vector3.Normalize(d.Normals[a] + d.Normals[b] + d.Normals[c]);
            float size = MathF.Sqrt(Vector3.Cross(pb - pa, pc - pa).Length());
            var color = d.Colors[a].Vary(t, 0.025f);

            // Leaves hang: the tip points down, a little to one side, but stays above its foot, or its dark back would show.
            var side = Vector3.Normalize(Vector3.Cross(normal, new Vector3(0.1f, 1f, 0.1f)));
            var down = Vector3.Cross(side, normal);
            down *= down.Y > 0f ? -1f : 1f;
            float turn = (Palette.Chance(t) - 0.5f) * 1.6f;
            Vector3 Way(float angle) => (down * MathF.Cos(angle)) + (side * MathF.Sin(angle));
            int top = d.Corner(middle + (size * ((normal * 0.24f) + (Way(turn) * 0.3f))), normal, color.Shade(1.03f));
            for (int i = 0; i < 3; i++)
            {
                foot[i] = d.Corner(middle + (size * ((Way(turn + (i * MathF.Tau / 3f)) * 0.66f) - (normal * 0.08f))), normal, color);
            }

            for (int i = 0; i < 3; i++)
            {
                d.Triangle(top, foot[i], foot[(i + 1) % 3]);
            }
        }
    }
}
