using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Props;

/// <summary>One kind of tree: a trunk with a few branches that carry a cloud of leaves.</summary>
internal sealed class Tree(Vector3 heart, Shapes.Puff[] puffs, float trunk, float thick, Color deep, Color middle, Color light)
{
    private readonly Material _material = new("tree") { Outline = 0.005f, OutlineColor = deep.Shade(0.62f) };

    private readonly Lazy<Mesh[]> _levels = new(() => [.. new[] { 4, 3, 2, 1 }.Select(detail => Shapes.Of(d => Draw(d, detail, heart, puffs, trunk, thick, deep, middle, light), "tree"))]);

    public void Build(SceneObject it)
    {
        it.Add<MeshRenderer>(r =>
        {
            r.Mesh = _levels.Value[1];
            r.Coarser = _levels.Value[2..];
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
        d.Cluster(heart, puffs, detail, (at, n) =>
        {
            float near = 1f - Math.Clamp(new Vector2(at.X, at.Z).Length() / 1.3f, 0f, 1f);
            return Occlusion.Dim(Foliage.Paint(at, n, deep, middle, light, low, high), 1f - (0.6f * near * MathF.Max(0f, -n.Y)));
        });
    }
}
