using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// A track's target is the name of a bone or the path of names to a child ("Door/Handle"); targets that a character lacks are skipped. Finish a clip
/// before it is first played.
/// </summary>
public sealed class Clip(string name, bool loops = false)
{
    private readonly List<ClipTrack> _tracks = [];
    private readonly List<ClipEvent> _events = [];
    private float _length;

    public string Name { get; } = name;

    public bool Loops { get; } = loops;

    /// <summary>Length in seconds: the time of the last key or event unless a longer time is set.</summary>
    public float Length
    {
        get => _length;
        set => _length = MathF.Max(value, _length);
    }

    /// <summary>
    /// Metres a second by which a character must travel (in its own directions) so that its feet stand still on the ground.
    /// </summary>
    public Vector3 GroundVelocity { get; set; }

    public IReadOnlyList<ClipTrack> Tracks => _tracks;

    public IReadOnlyList<ClipEvent> Events => _events;

    /// <summary>Turns the target the short way from key to key.</summary>
    public bool Rotate(string target, float time, Quaternion rotation) =>
        Key(target, ClipTrackKind.Rotation, time, rotation.AsVector4());

    /// <summary>Turns the target by angles in degrees that may go round more than once. Don't mix with <see cref="Rotate"/>.</summary>
    public bool Turn(string target, float time, Vector3 degrees) =>
        Key(target, ClipTrackKind.Angles, time, degrees.AsVector4());

    public bool Move(string target, float time, Vector3 localPosition) =>
        Key(target, ClipTrackKind.Position, time, localPosition.AsVector4());

    public bool Scale(string target, float time, Vector3 localScale) =>
        Key(target, ClipTrackKind.Scale, time, localScale.AsVector4());

    /// <summary>Adds a key for a named number, such as how wide a mouth smiles. Read the number with <see cref="Animator.Value"/>.</summary>
    public bool Value(string valueName, float time, float value) =>
        Key(valueName, ClipTrackKind.Value, time, new Vector4(value, 0f, 0f, 0f));

    /// <summary>Calls <see cref="IClipEvents"/> on the character whenever the clip passes this time.</summary>
    public void Mark(float time, string eventName, string argument = "")
    {
        _events.Add(new ClipEvent(time, eventName, argument));
        Length = time;
    }

    /// <summary>Saves memory at a slight loss of precision.</summary>
    public void Pack()
    {
        List<List<float>> times = [];
        _tracks.ForEach(t => t.Curve.Pack(times));
    }

    internal void FreeCache() => _tracks.ForEach(static t => t.Curve.FreeCache());

    private bool Key(string target, ClipTrackKind kind, float time, Vector4 value)
    {
        var track = _tracks.Find(t => t.Kind == kind && t.Target == target);
        if (track is null)
        {
            track = new ClipTrack(target, kind, new Curve { Loops = Loops, IsRotation = kind == ClipTrackKind.Rotation });
            _tracks.Add(track);
        }

        Length = time;
        return track.Curve.Add(time, value);
    }
}
