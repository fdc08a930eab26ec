using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// The bones of a character, by name and in the order that skinned meshes count them. Animations set them after each <see cref="Component.OnFrame"/>,
/// so code that corrects a pose belongs in <see cref="Component.OnLateFrame"/>.
/// </summary>
public sealed class Skeleton : Component
{
    private readonly List<Transform> _bones = [];
    private readonly List<Matrix4x4> _modelled = [];
    private readonly List<Matrix4x4> _inverseBind = [];
    private readonly Dictionary<string, int> _byName = [];

    public IReadOnlyList<Transform> Bones => _bones;

    /// <summary>For each bone, the transformation from the modelled pose (in the object's space) into the bone's own space.</summary>
    public IReadOnlyList<Matrix4x4> InverseBind => _inverseBind;

    public Transform? this[string name] => _byName.TryGetValue(name, out int i) ? _bones[i] : null;

    public int IndexOf(string name) => _byName.GetValueOrDefault(name, -1);

    /// <summary>Position of a bone in the object's space in the modelled pose; null if there is no bone of that name.</summary>
    public Vector3? Modelled(string name) =>
        _byName.TryGetValue(name, out int i) && Matrix4x4.Invert(_modelled[i], out var bind) ? bind.Translation : null;

    /// <summary>Adds a bone; <paramref name="bind"/> is its place in the object's space in the modelled pose.</summary>
    public Transform AddBone(string name, Transform? parent, Vector3 localPosition, Quaternion localRotation, Matrix4x4 bind)
    {
        var bone = Object.AddBone(name, parent ?? Transform);
        bone.LocalPosition = localPosition;
        bone.LocalRotation = localRotation;
        Matrix4x4.Invert(bind, out var inverse);
        _byName.Add(name, _bones.Count);
        _bones.Add(bone);
        _modelled.Add(inverse);
        _inverseBind.Add(inverse);
        return bone;
    }

    /// <summary>
    /// Makes the meshes around a bone thicker or thinner along the bone's own axes. Joints stay where they are, so that all
    /// movements fit; 1 is the modelled size.
    /// </summary>
    public void Thicken(string bone, Vector3 by)
    {
        int i = _byName[bone];
        _inverseBind[i] = _modelled[i] * Matrix4x4.CreateScale(by);
    }
}
