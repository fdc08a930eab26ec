/*
 * Models a bush as a solid inner cluster with a separate object for the leaves around it. Draw
 * refers to the leaves by their template name, which must match the one on BuildLeaves. Both parts
 * are shaped by Heart and Puffs, so a change there affects both.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Bush
{
    public static readonly Prop Prop = new(Draw);

    private static readonly Vector3 Heart = new(0f, 0.3f, 0f);

    private static readonly Shapes.Puff[] Puffs =
    [
        new(0f, 0.38f, 0f, 0.48f), new(0.35f, 0.32f, 0.1f, 0.38f), new(-0.36f, 0.3f, 0.05f, 0.4f),
        new(0.05f, 0.3f, -0.32f, 0.36f), new(-0.05f, 0.3f, 0.33f, 0.36f),
    ];

    private static readonly Lazy<Material> Leaves = new(static () => Crown.Material(isBlossom: false));
    /// <summary>
    /// Made on first use and then shared by the bushes. The sizes must go from small to large, as
    /// BuildLeaves takes the first mesh for close views and the rest as coarser ones.
    /// </summary>
    private static readonly Lazy<Mesh[]> Cards = new(static () => [.. new[] { 0.19f, 0.32f, 0.55f }.Select(static s => Crown.MakeCards(Heart, Puffs, s, Paint))]);

    [Template("props/bush")]
    public static void Build(SceneObject it) => Prop.Build(it);

    [Template("props/bush-leaves")]
    public static void BuildLeaves(SceneObject it) => it.Add<MeshRenderer>(static r =>
    {
        r.Mesh = Cards.Value[0];
        r.CoarserMeshes = Cards.Value[1..];
        r.Material = Leaves.Value;
        r.CastsShadow = false;
    });

    private static void Draw(Model m)
    {
        // The copies are 12% smaller, 0.42 instead of 0.48 for the largest, so the core stays
        // behind the leaves.
        m.Paint(Palette.LeafDeep).Cluster(Heart, [.. Puffs.Select(static p => p with { Radius = p.Radius * 0.88f })], 1);
        m.Thing("props/bush-leaves", Vector3.Zero);
        m.SolidPost(Vector3.Zero, 0.9f, 0.8f, 0.9f);
    }

    private static Color Paint(Vector3 at, Vector3 normal) => Foliage.ColorAt(at, normal, Palette.LeafDeep, Palette.Leaf, Palette.LeafLight, 0.1f, 0.8f);
}
