/*
 * Builds a style's mesh for each detail level, together with its bone chains. Make creates one cap
 * and one set of bones and shares them between the levels; Build adds and binds the cap first,
 * then lets HairParts add and bind each part on the cap's form.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>A hair style as skinned meshes from fine to coarse and its bones, in the space of the head's bone.</summary>
internal sealed record HairModel(Mesh[] Meshes, IReadOnlyList<(Vector3 Upper, Vector3 Lower)> Chains)
{
    public static readonly Vector3 HeadBone = new(0f, 1.01f, 0f);

    public static HairModel Make(HairStyle style)
    {
        var (cap, bones) = (new HairCap(style), new HairBones(style));
        return new HairModel(
            [.. Enumerable.Range(0, Detail.Levels).Select(level => Build(style, cap, bones, new Detail(level)))],
            [.. bones.Chains.Select(static c => (c.Upper - HeadBone, c.Lower - HeadBone))]);
    }

    private static Mesh Build(HairStyle style, HairCap cap, HairBones bones, Detail detail)
    {
        var hair = new Surface();
        cap.AddTo(hair, detail);
        hair.Bind(static _ => BoneShare.Of(0));
        foreach (var part in style.Parts)
        {
            HairParts.AddTo(hair, part, cap.Form, detail, bones);
        }

        var placed = new Surface();
        // Everything is built in the body's space, so meshes here and chains in Make must shift by
        // the same HeadBone, or bones and hair would part.
        placed.Add(hair, Matrix4x4.CreateTranslation(-HeadBone));
        return placed.ToMesh($"{style.Key} {detail.Level}");
    }
}
