using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// The bones that all people share. Without any turn a person stands with arms spread, facing forward, and each bone's
/// axes are those of the world; the bodies are modelled with the arms lowered by <see cref="ModelledArmDegrees"/>.
/// Lengths are for a person of <see cref="HeightMetres"/>; other sizes scale the whole object.
/// </summary>
public static class HumanSkeleton
{
    /// <summary>With the hair.</summary>
    public const float HeightMetres = 1.45f;

    public const float ModelledArmDegrees = 62f;

    private static readonly (string Name, string? Parent, Vector3 Offset)[] MiddleBones =
    [
        ("PelvisRoot", null, new(0f, 0.56f, 0f)),
        ("Hips", "PelvisRoot", new(0f, 0f, 0f)),
        ("Spine", "Hips", new(0f, 0.07f, 0f)),
        ("Spine1", "Spine", new(0f, 0.08f, 0f)),
        ("Spine2", "Spine1", new(0f, 0.08f, 0f)),
        ("Spine3", "Spine2", new(0f, 0.07f, 0f)),
        ("Neck", "Spine3", new(0f, 0.10f, 0f)),
        ("Head", "Neck", new(0f, 0.05f, 0f)),
        ("face", "Head", new(0f, 0.16f, 0.16f)),
    ];

    private static readonly (string Name, Vector3 Offset) NoseBone = ("nose", new(0f, -0.048f, -0.005f));

    // Offsets of the right side; the left side mirrors them.
    private static readonly (string Name, string Parent, Vector3 Offset)[] SideBones =
    [
        ("Shoulder", "Spine3", new(0.03f, 0.06f, 0f)),
        ("Arm", "Shoulder", new(0.085f, 0f, 0f)),
        ("ForeArm", "Arm", new(0.165f, 0f, 0f)),
        ("ForeArmRoll", "ForeArm", new(0.08f, 0f, 0f)),
        ("Hand", "ForeArmRoll", new(0.08f, 0f, 0f)),
        ("UpLeg", "Hips", new(0.065f, -0.03f, 0f)),
        ("Leg", "UpLeg", new(0f, -0.24f, 0f)),
        ("Foot", "Leg", new(0f, -0.22f, 0f)),
        ("ToeBase", "Foot", new(0f, -0.045f, 0.085f)),

        // Cloth around the thighs; SkirtSway moves it.
        ("SkirtFront", "Hips", new(0.065f, -0.01f, 0f)),
        ("SkirtBack", "Hips", new(0.065f, -0.01f, 0f)),
        ("SkirtHem", "SkirtFront", new(0f, -0.22f, 0f)),
    ];

    // The face is painted: the turns of these bones select its pictures.
    private static readonly (string Name, Vector3 Offset)[] FaceFeatures =
    [
        ("eye_Right", new(0.0715f, -0.004f, -0.03f)), ("eye_Left", new(-0.0715f, -0.004f, -0.03f)),
        ("eyerid_Right", new(0.0715f, 0.030f, -0.03f)), ("eyerid_Left", new(-0.0715f, 0.030f, -0.03f)),
        ("eyebrow_a_Right", new(0.070f, 0.0565f, -0.03f)), ("eyebrow_a_Left", new(-0.070f, 0.0565f, -0.03f)),
        ("jaw", new(0f, -0.098f, -0.01f)), ("lip_Right", new(0.020f, -0.086f, -0.01f)), ("lip_Left", new(-0.020f, -0.086f, -0.01f)),
    ];

    // No mesh follows the bones of the painted face. They come last, because only the first ones reach the graphics card.
    private static readonly string[] BoneOrder =
    [
        .. MiddleBones.Select(static b => b.Name),
        .. RightAndLeft(SideBones.Select(static b => b.Name)), .. RightAndLeft(Fingers.Bones.Select(static b => b.Name)),
        NoseBone.Name,
        .. FaceFeatures.Select(static b => b.Name),
    ];

    /// <summary>The number that skinned meshes use for a bone.</summary>
    public static int NumberOf(string bone) => Array.IndexOf(BoneOrder, bone);

    /// <summary>Where a bone is on a body with spread arms; not for fingers and the features of the face.</summary>
    public static Vector3 PlaceOf(string bone)
    {
        var place = Vector3.Zero;
        float mirror = bone.StartsWith("Left", StringComparison.Ordinal) ? -1f : 1f;
        string? name = bone.StartsWith("Left", StringComparison.Ordinal) ? bone[4..] : bone.StartsWith("Right", StringComparison.Ordinal) ? bone[5..] : bone;
        foreach (var (side, parent, offset) in SideBones.Reverse())
        {
            if (side == name)
            {
                (place, name) = (place + (offset * new Vector3(mirror, 1f, 1f)), parent);
            }
        }

        foreach (var (middle, parent, offset) in MiddleBones.Reverse())
        {
            if (middle == name)
            {
                (place, name) = (place + offset, parent);
            }
        }

        return place;
    }

    public static Skeleton Build(SceneObject person)
    {
        var skeleton = person.Add<Skeleton>();
        var binds = new Dictionary<string, Matrix4x4>();
        foreach (var (name, parent, offset) in MiddleBones)
        {
            Add(name, parent, offset, Quaternion.Identity);
        }

        AddBoth(SideBones);
        AddBoth(Fingers.Bones);
        Add(NoseBone.Name, "face", NoseBone.Offset, Quaternion.Identity);
        skeleton.Thicken(NoseBone.Name, Vector3.Zero);
        foreach (var (name, offset) in FaceFeatures)
        {
            Add(name, "face", offset, Quaternion.Identity);
        }

        return skeleton;

        void AddBoth(IReadOnlyList<(string Name, string Parent, Vector3 Offset)> bones)
        {
            foreach (var (side, mirror) in new[] { ("Right", 1f), ("Left", -1f) })
            {
                foreach (var (name, parent, offset) in bones)
                {
                    string above = parent is "Spine3" or "Hips" ? parent : side + parent;
                    float lowered = name == "Arm" ? -ModelledArmDegrees * mirror : 0f;
                    Add(side + name, above, offset * new Vector3(mirror, 1f, 1f), Angles.ToRotation(0f, 0f, lowered));
                }
            }
        }

        void Add(string name, string? parent, Vector3 offset, Quaternion modelled)
        {
            var bind = Matrix4x4.CreateFromQuaternion(modelled) * Matrix4x4.CreateTranslation(offset);
            bind = parent is null ? bind : bind * binds[parent];
            binds[name] = bind;
            skeleton.AddBone(name, parent is null ? null : skeleton[parent], offset, modelled, bind);
        }
    }

    private static IEnumerable<string> RightAndLeft(IEnumerable<string> bones) => [.. bones.Select(static b => "Right" + b), .. bones.Select(static b => "Left" + b)];
}
