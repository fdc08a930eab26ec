using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>A hair style as skinned meshes from fine to coarse and its bones, in the space of the head's bone.</summary>
internal sealed record HairModel(Mesh[] Meshes, IReadOnlyList<(Vector3 Upper, Vector3 Lower)> Chains)
{
    /// <summary>Where the head's bone is in a modelled body.</summary>
    public static readonly Vector3 HeadBone = new(0f, 1.01f, 0f);

    public static HairModel Make(HairStyle style)
    {
        var (shell, bones) = (new HairShell(style), new HairBones(style));
        return new HairModel(
            [.. Enumerable.Range(0, Detail.Levels).Select(level => Build(style, shell, bones, new Detail(level)))],
            [.. bones.Chains.Select(static c => (c.Upper - HeadBone, c.Lower - HeadBone))]);
    }

    private static Mesh Build(HairStyle style, HairShell shell, HairBones bones, Detail detail)
    {
        var hair = new Surface();
        if (style["bare", 0f] == 0f)
        {
            shell.AddTo(hair, detail);
            hair.Bind(bones.Shell);
        }

        foreach (var part in style.Parts)
        {
            HairParts.AddTo(hair, part, detail, bones);
        }

        var placed = new Surface();
        placed.Add(hair, Matrix4x4.CreateTranslation(-HeadBone));
        return placed.ToMesh($"{style.Key} {detail.Level}");
    }
}
