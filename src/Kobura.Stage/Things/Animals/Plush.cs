using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>
/// A soft body: lumps that melt into one skin and bend with their bones, patches of other colours on it, and hard parts
/// such as eyes and buttons on top.
/// </summary>
internal sealed class Plush(AnimalBones bones)
{
    private const float LargeBodySoftness = 0.047f;

    private const float CloseUpTriangleShare = 0.4f;

    // The two coarsest meshes may have fewer.
    private const int LeastHardTriangles = 60;

    // A ball of few triangles lies inside the smooth ball that it replaces. Enlarged by this factor, it covers as many pixels.
    private const float CoarseLensScale = 1.07f;

    private const int LevelsWithEyes = 5;

    private const int LevelsWithGlint = 3;

    private readonly List<Lump> _lumps = [];
    private readonly List<(DistanceShape Shape, Color Color)> _patches = [];
    private readonly List<(int Bone, Shapes.Draft Parts)> _hard = [];
    private readonly List<(int Bone, Shapes.Draft Parts)> _sheets = [];
    private readonly List<(int Bone, Color Color, Vector3 Center, Vector3 Radii, int Levels)> _lenses = [];

    public AnimalBones Bones => bones;

    /// <summary>Metres within which two lumps melt into one. The value also sets how fine the skin is.</summary>
    public float Softness { get; set; } = 0.02f;

    public void Egg(string bone, Vector3 center, Vector3 radii, Color color, Vector3 turn = default)
    {
        var shape = Distance.Egg(center, radii);
        float reach = MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z));
        var room = turn == default ? radii : new Vector3(reach);
        _lumps.Add(new(bones[bone], turn == default ? shape : shape.Turn(turn, center), new(center - room, center + room), color));
    }

    public void Rod(string bone, Vector3 from, Vector3 to, float radius, float endRadius, Color color)
    {
        var room = new Vector3(MathF.Max(radius, endRadius));
        _lumps.Add(new(bones[bone], Distance.Rod(from, to, radius, endRadius), new(Vector3.Min(from, to) - room, Vector3.Max(from, to) + room), color));
    }

    /// <summary>Paints the part of the skin inside an egg. Later patches lie over earlier ones.</summary>
    public void Patch(Vector3 center, Vector3 radii, Color color) => _patches.Add((Distance.Egg(center, radii), color));

    /// <summary>Hard parts that go with a bone.</summary>
    public Shapes.Draft On(string bone, Color color) => Of(_hard, bone, color);

    /// <summary>Thin skin that goes with a bone, such as a wing's. It keeps all triangles at any distance, or it would shrink to a strip.</summary>
    public Shapes.Draft Sheet(string bone, Color color) => Of(_sheets, bone, color);

    private Shapes.Draft Of(List<(int Bone, Shapes.Draft Parts)> all, string bone, Color color)
    {
        int number = bones[bone];
        var parts = all.Find(h => h.Bone == number).Parts;
        if (parts is null)
        {
            all.Add((number, parts = new Shapes.Draft()));
        }

        parts.Color = color;
        return parts;
    }

    public void Lens(string bone, Color color, Vector3 center, Vector3 radii) => _lenses.Add((bones[bone], color, center, radii, LevelsWithEyes));

    public void Glint(Vector3 center, Vector3 radii) => _lenses.Add((bones["Eyes"], Palette.White, center, radii, LevelsWithGlint));

    /// <summary>The whole body, from fine to coarse.</summary>
    public Mesh[] ToMeshes(string name)
    {
        var box = _lumps.Select(static l => l.Box).Aggregate(static (a, b) => a.Join(b));

        float cell = Softness * (Softness > LargeBodySoftness ? 0.62f : 0.4f);
        var skin = SurfaceNets.Wrap(Melted, new(box.Min - new Vector3(cell * 2f), box.Max + new Vector3(cell * 2f)), cell, Color.White);
        var hard = Hard(_hard);
        for (int i = 0; i < skin.Positions.Count; i++)
        {
            skin.Colors[i] = Paint(skin.Positions[i]);
        }

        var (most, hardest) = (skin.TriangleCount, hard.TriangleCount);
        var meshes = new Mesh[6];
        skin = EdgeCollapse.Thin(skin, (int)(most * CloseUpTriangleShare));
        meshes[0] = Finish(skin, hard, name, level: 0);
        foreach (var (level, share, hardShare) in (ReadOnlySpan<(int, int, int)>)[(1, 12, 7), (2, 38, 20), (3, 100, 44), (4, 220, 100), (5, 230, 160)])
        {
            skin = EdgeCollapse.Thin(skin, most / share);
            hard = EdgeCollapse.Thin(hard, joinsSeams: level > 1, triangles: Math.Max(LeastHardTriangles / Math.Max(1, (level - 3) * 2), hardest / hardShare));
            meshes[level] = Finish(skin, hard, $"{name} {level}", level);
        }

        return meshes;
    }

    private static Surface Hard(IEnumerable<(int Bone, Shapes.Draft Parts)> drafts)
    {
        var all = new Surface();
        foreach (var (bone, parts) in drafts)
        {
            int first = all.Positions.Count;
            for (int i = 0; i < parts.CornerCount; i++)
            {
                all.Corner(parts.Positions[i], parts.Normals[i], default, parts.Colors[i]);
                all.Bones.Add(BoneShare.Of(bone));
            }

            for (int i = 0; i < parts.Indices.Length; i += 3)
            {
                all.Triangle(first + parts.Indices[i], first + parts.Indices[i + 1], first + parts.Indices[i + 2]);
            }
        }

        return all;
    }

    private float Melted(Vector3 p)
    {
        float near = float.MaxValue;
        foreach (var lump in _lumps)
        {
            float distance = lump.Shape(p);
            near = near == float.MaxValue ? distance : Distance.Melt(near, distance, Softness);
        }

        return near;
    }

    private Mesh Finish(Surface skin, Surface hard, string name, int level)
    {
        var body = new Surface();
        body.Add(skin);
        for (int i = 0; i < body.Positions.Count; i++)
        {
            body.Colors[i] = Paint(body.Positions[i]).WithAlpha(Openness(body.Positions[i], body.Normals[i]));
        }

        if (level > 1)
        {
            Blend(body);
        }

        body.Bind(Share);
        body.Add(hard);
        body.Add(Hard(_sheets));

        body.AddSeen(Hard(Lenses(level)), p => Melted(p) > 0f);
        return body.ToMesh(name);
    }

    private IEnumerable<(int Bone, Shapes.Draft Parts)> Lenses(int level) => _lenses.Where(l => level < l.Levels).Select(l =>
    {
        var lens = new Shapes.Draft { Color = l.Color };
        lens.Ball(l.Center, level < 2 ? l.Radii : l.Radii * CoarseLensScale, Math.Max(0, 2 - level));
        return (l.Bone, lens);
    });

    /// <summary>Gives each corner the mean colour of its surroundings. Otherwise stripes would become blotches on a coarse mesh.</summary>
    private void Blend(Surface body)
    {
        var sums = body.Colors.Select(static c => c.ToVector()).ToArray();
        int[] counts = [.. Enumerable.Repeat(1, sums.Length)];
        for (int i = 0; i < body.Indices.Count; i++)
        {
            int corner = body.Indices[i], next = body.Indices[i - (i % 3) + ((i + 1) % 3)];
            foreach (float part in (ReadOnlySpan<float>)[0.2f, 0.4f])
            {
                sums[corner] += Paint(Vector3.Lerp(body.Positions[corner], body.Positions[next], part)).ToVector();
                counts[corner]++;
            }
        }

        for (int i = 0; i < sums.Length; i++)
        {
            var mean = sums[i] / counts[i];
            body.Colors[i] = Color.FromParts(mean.X, mean.Y, mean.Z).WithAlpha(body.Colors[i].A / 255f);
        }
    }

    /// <summary>The colours of the nearest lumps, mixed only where they meet.</summary>
    private Color Paint(Vector3 p)
    {
        var sum = Vector4.Zero;
        float all = 0f;
        foreach (var lump in _lumps)
        {
            float weight = MathF.Exp(-lump.Shape(p) / (Softness * 0.06f));
            sum += lump.Color.ToVector() * weight;
            all += weight;
        }

        sum /= all;
        var color = Color.FromParts(sum.X, sum.Y, sum.Z);
        foreach (var (shape, paint) in _patches)
        {
            color = Color.Lerp(color, paint, Math.Clamp(0.5f - (shape(p) / (Softness * 0.25f)), 0f, 1f));
        }

        return color;
    }

    /// <summary>How much sky a place sees: less between legs and under the chin.</summary>
    private float Openness(Vector3 p, Vector3 normal)
    {
        float reach = Softness * 1.6f;
        return Math.Clamp(Melted(p + (normal * reach)) / reach, 0.45f, 1f);
    }

    private BoneShare Share(Vector3 p)
    {
        Span<float> near = stackalloc float[32];
        near.Fill(float.MaxValue);
        float nearest = float.MaxValue;
        foreach (var lump in _lumps)
        {
            float distance = lump.Shape(p);
            near[lump.Bone] = MathF.Min(near[lump.Bone], distance);
            nearest = MathF.Min(nearest, distance);
        }

        var share = default(BoneShare);
        float sum = 0f;
        for (int bone = 0; bone < near.Length; bone++)
        {
            float weight = MathF.Exp((nearest - near[bone]) / (Softness * 0.45f));
            if (weight > 0.02f)
            {
                sum += weight;
                share = sum == weight ? BoneShare.Of(bone) : BoneShare.Lerp(share, BoneShare.Of(bone), weight / sum);
            }
        }

        return share;
    }

    private readonly record struct Lump(int Bone, DistanceShape Shape, Bounds Box, Color Color);
}
