/*
 * Builds a doll from balls and tapered rods, each fixed to one bone of a human skeleton, and gives
 * it the controller that people have. Build makes the skeleton and renderer for each doll, while
 * Draw makes the mesh once, for the first. Limb adds one part at a time and notes its bone for
 * each corner.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;

namespace Kobura.Game.Customization.Motions;

/// <summary>A plain jointed doll for judging movements: orange on its right side, blue on its left.</summary>
public static class Mannequin
{
    private static readonly Color Cloth = Color.FromHex("#5A648C");
    private static readonly Color Skin = Color.FromHex("#FAD7BE");
    private static readonly Color Hair = Color.FromHex("#6E4632");
    private static readonly Color Shoe = Color.FromHex("#784632");
    /// <summary>
    /// Out is the sign of x, so one set of measures serves both sides: an upper arm reaches to
    /// 0.165 on the right and -0.165 on the left.
    /// </summary>
    private static readonly (string Name, float Out, Color Color)[] Sides =
        [("Right", 1f, Color.FromHex("#EB785A")), ("Left", -1f, Color.FromHex("#5A8CE1"))];

    private static readonly Material Surface = new("mannequin") { Outline = 0.006f };
    /// <summary>
    /// Shared by all dolls, so it relies on HumanSkeleton.Build giving each the same bones in the
    /// same order and pose.
    /// </summary>
    private static Mesh? _mesh;

    [Template("mannequin")]
    public static void Build(SceneObject it)
    {
        var skeleton = HumanSkeleton.Build(it);
        it.Add<SkinnedMeshRenderer>(r =>
        {
            r.Skeleton = skeleton;
            r.Mesh = _mesh ??= Draw(skeleton);
            r.Material = Surface;
        });
        PersonController.AddTo(it);
    }

    private static Mesh Draw(Skeleton skeleton)
    {
        var all = new Shapes.Draft();
        // Four entries for each corner, in the order in which the corners are added to the draft.
        var bones = new List<byte>();
        Limb("Hips", Cloth, new(0f, -0.01f, 0f), new(0f, 0.1f, 0f), 0.088f, 0.078f);
        Limb("Spine2", Cloth, new(0f, -0.06f, 0f), new(0f, 0.1f, 0f), 0.078f, 0.085f);
        Limb("Neck", Skin, Vector3.Zero, new(0f, 0.06f, 0f), 0.035f, 0.035f);
        Limb("Head", Skin, new(0f, 0.17f, 0f), new(0f, 0.17f, 0.01f), 0.162f, 0.162f);
        // Slightly larger than the head, and set higher and further back, so that the face stays
        // free.
        Limb("Head", Hair, new(0f, 0.2f, -0.02f), new(0f, 0.21f, -0.025f), 0.165f, 0.165f);
        foreach (var (side, x, color) in Sides)
        {
            Limb("Head", Hair, new(0.06f * x, 0.14f, 0.155f), new(0.06f * x, 0.17f, 0.155f), 0.02f, 0.02f);
            Limb(side + "Shoulder", color, Vector3.Zero, new(0.085f * x, 0f, 0f), 0.042f, 0.042f);
            Limb(side + "Arm", color, Vector3.Zero, new(0.165f * x, 0f, 0f), 0.04f, 0.034f);
            Limb(side + "ForeArm", color, Vector3.Zero, new(0.16f * x, 0f, 0f), 0.034f, 0.027f);
            Limb(side + "Hand", Skin, new(0.01f * x, 0f, 0f), new(0.05f * x, 0f, 0f), 0.026f, 0.026f);
            Limb(side + "HandIndex1", Skin, Vector3.Zero, new(0.035f * x, 0f, 0f), 0.02f, 0.015f);
            Limb(side + "UpLeg", color, Vector3.Zero, new(0f, -0.24f, 0f), 0.057f, 0.045f);
            Limb(side + "Leg", color, Vector3.Zero, new(0f, -0.21f, 0f), 0.045f, 0.034f);
            Limb(side + "Foot", Shoe, new(0f, -0.036f, -0.01f), new(0f, -0.04f, 0.07f), 0.034f, 0.03f);
            Limb(side + "ToeBase", Shoe, Vector3.Zero, new(0f, 0f, 0.03f), 0.025f, 0.025f);
        }

        // Each corner follows a single bone, so its four weights are 1, 0, 0, 0.
        return new Mesh(all.Positions.ToArray(), all.Normals.ToArray(), all.Indices.ToArray(), "mannequin")
        {
            Colors = all.Colors.ToArray(),
            BoneIndices = [.. bones],
            BoneWeights = [.. Enumerable.Range(0, bones.Count).Select(static i => i % 4 == 0 ? 1f : 0f)],
        };

        // Both ends are given in the bone's own space, and the radius may narrow from one to the
        // other.
        void Limb(string bone, Color color, Vector3 from, Vector3 to, float radius, float endRadius)
        {
            var part = new Shapes.Draft { Color = color };
            part.Ball(from, radius, 1);
            part.Rod(from, to, radius, 10, endRadius);
            part.Ball(to, endRadius, 1);
            int index = skeleton.IndexOf(bone);
            // The inverse bind matrix leads from the mesh to the bone, so its inverse puts the
            // part where the bone rests.
            Matrix4x4.Invert(skeleton.InverseBind[index], out var bind);
            all.Add(part, bind);
            // Has to run once for each part added, or the bones of all later corners would be
            // shifted.
            for (int i = 0; i < part.CornerCount; i++)
            {
                // The index is stored in a byte, so bones used here must be among the first 256.
                // The three zeros have no weight.
                bones.AddRange([(byte)index, 0, 0, 0]);
            }
        }
    }
}
