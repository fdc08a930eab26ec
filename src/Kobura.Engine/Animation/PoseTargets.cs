/*
 * Gives each thing that clips move a numbered place, so that poses can be plain arrays. Bind turns
 * the track names of a clip into places, Sample writes its values to those places of a pose, and
 * Write copies a finished pose to the transforms. Places are only ever appended, so an index stays
 * valid while Count grows. A pose must therefore be reset after new clips are bound and before
 * they are sampled into it.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>The targets that the clips of one character move: bones, other children and named numbers.</summary>
internal sealed class PoseTargets
{
    private readonly SceneObject _owner;
    private readonly Dictionary<string, int> _placesOfBones = [];
    private readonly Dictionary<string, int> _placesOfValues = [];

    /// <summary>
    /// The keys are weak, so this cache doesn't keep a clip in memory.
    /// </summary>
    private readonly ConditionalWeakTable<Clip, int[]> _bound = [];

    /// <summary>
    /// Null at the place of a named number, which has no transform.
    /// </summary>
    private readonly List<Transform?> _transforms = [];
    private readonly List<BonePose> _targetRestPoses = [];
    /// <summary>
    /// Taken in the constructor, so a bone that is first bound after others have moved it still
    /// gets its earlier pose as rest pose.
    /// </summary>
    private readonly Dictionary<Transform, BonePose> _boneRestPoses = [];
    private readonly Skeleton? _skeleton;

    public PoseTargets(SceneObject owner)
    {
        _owner = owner;
        _skeleton = owner.GetBelow<Skeleton>();
        foreach (var bone in _skeleton?.Bones ?? [])
        {
            _boneRestPoses[bone] = PoseOf(bone);
        }
    }

    public int Count => _targetRestPoses.Count;

    public ReadOnlySpan<BonePose> RestPose => CollectionsMarshal.AsSpan(_targetRestPoses);

    public Transform? this[int place] => _transforms[place];

    /// <summary>The index of the target that each track of the clip moves; -1 for a missing one.</summary>
    public int[] Bind(Clip clip)
    {
        // A clip whose number of tracks has changed is bound again, because places must match the
        // tracks one to one.
        if (!_bound.TryGetValue(clip, out int[]? places) || places.Length != clip.Tracks.Count)
        {
            places = [.. clip.Tracks.Select(t => Place(t.Target, t.Kind == ClipTrackKind.Value))];
            _bound.AddOrUpdate(clip, places);
        }

        return places;
    }

    /// <summary>
    /// Gives -1 until a clip with a Value track of this name has been bound.
    /// </summary>
    public int PlaceOfValue(string name) => _placesOfValues.GetValueOrDefault(name, -1);

    public void Sample(Clip clip, float time, Pose into)
    {
        int[] places = Bind(clip);
        for (int i = 0; i < places.Length; i++)
        {
            if (places[i] >= 0)
            {
                clip.Tracks[i].Sample(time, ref into.Bones[places[i]]);
                // Marks the place as moved by this clip; places left at 0 don't count when poses
                // are mixed.
                into.Cover[places[i]] = 1f;
            }
        }
    }

    public void Write(Pose pose)
    {
        for (int i = 0; i < pose.Bones.Length; i++)
        {
            if (_transforms[i] is { } t)
            {
                ref var bone = ref pose.Bones[i];
                t.LocalRotation = bone.Rotation;
                t.LocalPosition = bone.Position;
                t.LocalScale = bone.Scale;
            }
        }
    }

    private int Place(string name, bool isValue)
    {
        var places = isValue ? _placesOfValues : _placesOfBones;
        if (places.TryGetValue(name, out int place))
        {
            return place;
        }

        // A name with a slash is a path from the owner. Any other name is looked up in the
        // skeleton first, then among all objects below the owner.
        var transform = isValue ? null
            : name.Contains('/') ? _owner.Transform.FindPath(name)
            : _skeleton?[name] ?? _owner.Transform.FindBelow(name);
        if (transform is null && !isValue)
        {
            // A miss is remembered as well, so the search isn't repeated for each clip.
            return places[name] = -1;
        }

        // A path and a plain name may lead to the same bone.
        place = transform is null ? -1 : _transforms.IndexOf(transform);
        if (place < 0)
        {
            place = _targetRestPoses.Count;
            _transforms.Add(transform);
            // A named number rests at zero, and a transform outside the skeleton rests in the pose
            // it has when it is first bound.
            _targetRestPoses.Add(transform is null ? new BonePose { Rotation = Quaternion.Identity }
                : _boneRestPoses.TryGetValue(transform, out var rest) ? rest : PoseOf(transform));
        }

        return places[name] = place;
    }

    private static BonePose PoseOf(Transform t) =>
        new() { Rotation = t.LocalRotation, Position = t.LocalPosition, Scale = t.LocalScale };
}
