using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>A hair style as meshes from fine to coarse, in the space of the head's bone.</summary>
internal static class HairModel
{
    /// <summary>Where the head's bone is in a modelled body.</summary>
    public static readonly Vector3 HeadBone = new(0f, 1.01f, 0f);

    public static Mesh[] Make(HairStyle style)
    {
        var shell = new HairShell(style);
        return [.. Enumerable.Range(0, Detail.Levels).Select(level =>
        {
            var (detail, hair) = (new Detail(level), new Surface());
            if (style["bare", 0f] == 0f)
            {
                shell.AddTo(hair, detail);
            }

            foreach (var part in style.Parts)
            {
                HairParts.AddTo(hair, part, detail);
            }

            var placed = new Surface();
            placed.Add(hair, Matrix4x4.CreateTranslation(-HeadBone));
            return placed.ToMesh($"{style.Key} {level}");
        })];
    }
}
