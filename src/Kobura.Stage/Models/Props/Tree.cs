/*
 * Builds trees from meshes that a Tree makes once and hands to the scene objects it builds. The
 * trunk, the inside and the leaves are each made at three levels of detail on first use, or ahead
 * of time through Prepare. Build adds a canopy component and a collider to what BuildFar shows.
 * The inside is drawn in a set order, puffs, branches and then twigs, because Darken dims from a
 * given corner to the last one so far.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>One kind of tree. All trees of a kind share its meshes.</summary>
/// <param name="trunk">Height of the trunk in metres.</param>
/// <param name="thick">Radius of the trunk in metres.</param>
/// <param name="strands">Number of twigs that hang from the rim of the crown.</param>
internal sealed class Tree(Vector3 heart, Shapes.Puff[] puffs, float trunk, float thick, (Color Deep, Color Middle, Color Light) tones, bool isBlossom = false, int strands = 0)
{
    private static readonly Material WoodMaterial = new("tree") { ShadowlessMetres = 5f };

    /// <summary>
    /// A default Lazy runs its function once even when several threads ask. It also keeps an
    /// exception and throws it again, so a mesh that failed isn't tried a second time.
    /// </summary>
    private readonly Lazy<Material> _leafMaterial = new(() => Crown.Material(isBlossom));

    /// <summary>
    /// The finest level must come first, as Show takes entry 0 as the main mesh and the rest as the
    /// coarser ones.
    /// </summary>
    private readonly Lazy<Mesh[]> _trunkMeshes = new(() => [.. new[] { 3, 2, 1 }.Select(detail => Shapes.Of(
        d => DrawTrunk(d, detail, trunk, thick), "wood"))]);

    private readonly Lazy<Mesh[]> _insideMeshes = new(() => [.. new[] { 3, 2, 1 }.Select(detail => Shapes.Of(
        d =>
        {
            DrawInside(d, detail, heart, puffs, Color.Lerp(tones.Deep, tones.Middle, 0.25f));
            DrawBranches(d, detail, heart, puffs, trunk, thick);
            for (int i = 0; i < strands; i++)
            {
                DrawHangingTwig(d, detail, i, heart, tones);
            }
        }, "tree"))]);

    private readonly Lazy<Mesh[]> _leafMeshes = new(() => [.. new[] { 3, 2, 1 }.Select(detail => DrawLeaves(detail, heart, puffs, tones))]);

    public void Build(SceneObject it)
    {
        BuildFar(it);
        it.Add<Canopy>();
        // The collider reaches from the ground to 2 metres, whatever the tree's height.
        it.Add<BoxCollider>(c => (c.Center, c.Size) = (new Vector3(0f, 1f, 0f), new Vector3(thick * 2f, 2f, thick * 2f)));
    }

    /// <summary>Builds a tree without solids, for places that players can't reach.</summary>
    public void BuildFar(SceneObject it)
    {
        Show(it, _trunkMeshes.Value, WoodMaterial);
        Show(it.AddChild("Inside"), _insideMeshes.Value, WoodMaterial);
        Show(it.AddChild("Leaves"), _leafMeshes.Value, _leafMaterial.Value).CastsShadow = false;
    }

    /// <summary>
    /// Reading each Value makes the meshes and the material now instead of during the first Build.
    /// </summary>
    public void Prepare() => _ = (_trunkMeshes.Value, _insideMeshes.Value, _leafMeshes.Value, _leafMaterial.Value);

    private static MeshRenderer Show(SceneObject it, Mesh[] levels, Material material) => it.Add<MeshRenderer>(r =>
    {
        r.Mesh = levels[0];
        r.CoarserMeshes = levels[1..];
        r.Material = material;
    });

    private static void DrawTrunk(Shapes.Draft d, int detail, float trunk, float thick)
    {
        int sides = 3 + (detail * 2);
        d.Color = Palette.Bark;
        // The foot starts 0.1 below the origin and flares to 1.8 times thick. The last point has
        // radius 0 and closes the top.
        d.Lathe(
            Vector3.Zero,
            [new(thick * 1.8f, -0.1f), new(thick * 1.1f, 0.25f), new(thick * 0.85f, trunk * 0.75f), new(thick * 0.6f, trunk * 1.2f), new(0f, (trunk * 1.2f) + (thick * 0.3f))],
            sides);
        Darken(d, 0, trunk);
    }

    private static void DrawBranches(Shapes.Draft d, int detail, Vector3 heart, Shapes.Puff[] puffs, float trunk, float thick)
    {
        int sides = 3 + (detail * 2), first = d.CornerCount;
        d.Color = Palette.Bark;
        // Carries the stem on from trunk * 1.2, where the trunk has the same radius, up into the
        // crown.
        d.Lathe(Vector3.Zero, [new(thick * 0.6f, trunk * 1.2f), new(0f, heart.Y + 0.3f)], sides);
        // Reads puffs 1 to 4, so a tree needs at least five. The coarsest level gets no branches.
        for (int i = 1; i < 5 && detail > 1; i++)
        {
            Branch(d, new Vector3(0f, trunk * (0.62f + (0.1f * i)), 0f), puffs[i].Center, thick * 0.5f, sides - 2);
        }

        Darken(d, first, trunk);
    }

    /// <summary>
    /// Dims the corners from first on, from a factor of 1 at half the trunk's height to 0.35 at 1.1
    /// times it. With a trunk of 2, a corner at 1.6 has up = (1.6 - 1) / 1.2 = 0.5 and gets 0.675.
    /// </summary>
    private static void Darken(Shapes.Draft d, int first, float trunk)
    {
        for (int i = first; i < d.CornerCount; i++)
        {
            float up = Math.Clamp((d.Positions[i].Y - (trunk * 0.5f)) / (trunk * 0.6f), 0f, 1f);
            d.Colors[i] = Occlusion.Dim(d.Colors[i], 1f - (0.65f * up));
        }
    }

    private static void DrawInside(Shapes.Draft d, int detail, Vector3 heart, Shapes.Puff[] puffs, Color deep)
    {
        // These are copies at 85% of the radius; the leaves still use the full puffs, so the dark
        // inside stays behind them.
        var inside = puffs.Select(static p => p with { Radius = p.Radius * 0.85f }).ToArray();
        d.Cluster(heart, inside, Math.Max(1, detail - 1), (_, n) => deep.Shade(0.96f + (0.06f * n.Y)));
    }

    private static void DrawHangingTwig(Shapes.Draft d, int detail, int number, Vector3 heart, (Color Deep, Color Middle, Color Light) tones)
    {
        // Coarser levels take longer steps with larger leaves: a twig 1.5 long gets 13, 8 or 5
        // pairs.
        float step = detail switch { 3 => 0.12f, 2 => 0.2f, _ => 0.34f };
        float chance = Palette.Chance(number), other = Palette.Chance(number + 977);
        // 2.39996 radians is the golden angle, which spreads the twigs around the crown without
        // lining them up.
        var (sin, cos) = MathF.SinCos(number * 2.39996f);
        var (away, along) = (new Vector3(sin, 0f, cos), new Vector3(cos, 0f, -sin));
        float rim = 1.35f + (0.75f * chance), length = 1.5f + (0.75f * other);
        var at = heart + (away * rim) + new Vector3(0f, 0.35f - (0.3f * chance), 0f);
        for (float down = 0f; down < length; down += step)
        {
            // The twig leans outwards at first. The outward part reaches 0 at about 73% of the
            // length and then points inwards, while the downward part grows.
            var way = Vector3.Normalize((away * (0.55f - (0.75f * down / length))) - (Vector3.UnitY * (0.35f + down)));
            at += way * step;
            float part = down / length, span = step * 1.7f, wide = step * (0.34f - (0.14f * part));
            d.Color = Color.Lerp(Color.Lerp(tones.Middle, tones.Light, chance), tones.Deep, 0.75f * part).Vary(number + (int)(down * 50f), 0.05f);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var leaf = Vector3.Normalize((way * 1.5f) + (along * side) + (away * (0.5f * side)));
                var across = Vector3.Normalize(Vector3.Cross(leaf, away)) * wide;
                var normal = Vector3.Normalize(away + (Vector3.UnitY * 0.5f));
                int first = d.Corner(at, normal);
                d.Corner(at + (leaf * span * 0.45f) + across, normal);
                d.Corner(at + (leaf * span), normal);
                d.Corner(at + (leaf * span * 0.45f) - across, normal);
                d.TriangleSeenFrom(first, first + 1, first + 2, normal);
                d.TriangleSeenFrom(first, first + 2, first + 3, normal);
                // The back uses the same corners, so both faces of a leaf carry the one normal.
                d.TriangleSeenFrom(first, first + 1, first + 2, -normal);
                d.TriangleSeenFrom(first, first + 2, first + 3, -normal);
            }
        }
    }

    private static void Branch(Shapes.Draft d, Vector3 from, Vector3 to, float thick, int sides)
    {
        var bend = Vector3.Lerp(from, to, 0.55f) - new Vector3(0f, 0.12f, 0f);
        // The slanted vector isn't parallel to a branch that goes straight up; a plain vertical
        // one would give a zero cross product, which Normalize turns into NaN.
        var side = Vector3.Normalize(Vector3.Cross(to - from, new Vector3(0.07f, 1f, 0.03f))) * 0.35f;
        d.Rod(from, bend, thick, sides, thick * 0.6f);
        d.Rod(bend, to + side, thick * 0.6f, sides, 0f);
        // The second arm starts at 85% of the first rod, within it, so the fork shows no gap.
        d.Rod(Vector3.Lerp(from, bend, 0.85f), to - side + new Vector3(0f, 0.25f, 0f), thick * 0.45f, sides, 0f);
    }

    private static Mesh DrawLeaves(int detail, Vector3 heart, Shapes.Puff[] puffs, (Color Deep, Color Middle, Color Light) tones)
    {
        // The crown's lowest and highest points set the range for the leaf colours and the value
        // passed to MakeCards. Min and Max throw if puffs is empty.
        float low = puffs.Min(static p => p.Center.Y - (p.Radius * p.Stretch.Y));
        float high = puffs.Max(static p => p.Center.Y + (p.Radius * p.Stretch.Y));
        // The third argument grows as detail falls: for a crown 4 high it is 0.42, 0.84 and 1.26.
        return Crown.MakeCards(heart, puffs, 0.28f * MathF.Sqrt(high - low) * (4f - detail) * 0.75f, (at, n) =>
            Foliage.ColorAt(at, n, tones.Deep, tones.Middle, tones.Light, low, high).Vary((int)(at.X * 977f) + (int)(at.Z * 613f), 0.03f));
    }
}
