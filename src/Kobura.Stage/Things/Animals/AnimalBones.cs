/*
 * Collects joints at their places in the whole animal and turns them into a skeleton whose bones
 * are placed relative to their parents.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>The joints of an animal by name, at their places in a standing animal, in which no bone is turned.</summary>
internal sealed class AnimalBones
{
    private readonly List<(string Name, string? Parent, Vector3 At)> _all = [];

    /// <summary>
    /// With a duplicate name the joint added first is found.
    /// </summary>
    public int this[string name] => _all.FindIndex(b => b.Name == name) is >= 0 and int i ? i : throw new ArgumentException($"No bone \"{name}\"");

    public Vector3 At(string name) => _all[this[name]].At;

    public void Add(string name, string? parent, Vector3 at) => _all.Add((name, parent, at));

    public void AddPair(string name, string parent, Vector3 at, bool parentIsPair = false)
    {
        Add(name + "Right", parentIsPair ? parent + "Right" : parent, at);
        // Only X is mirrored, so the place passed in belongs to the "Right" joint.
        Add(name + "Left", parentIsPair ? parent + "Left" : parent, at with { X = -at.X });
    }

    public Skeleton Build(SceneObject it)
    {
        var skeleton = it.Add<Skeleton>();
        foreach (var (name, parent, at) in _all)
        {
            // A parent has to be added before its children, since skeleton[parent] is looked up
            // while the bones are being added. A joint at height 0.5 under a parent at 0.3 gets
            // the offset 0.2, but its matrix keeps 0.5.
            var from = parent is null ? Vector3.Zero : At(parent);
            skeleton.AddBone(name, parent is null ? null : skeleton[parent], at - from, Quaternion.Identity, Matrix4x4.CreateTranslation(at));
        }

        return skeleton;
    }
}
