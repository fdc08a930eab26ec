using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Places;

/// <summary>
/// Moves its leaves out of the way of students who come near and of a player who walks into it, and closes behind them.
/// <see cref="Toggle"/> holds it open or lets it go again. Doors never block the way: path finding may ignore them.
/// </summary>
public sealed class Door : Component
{
    /// <summary>Metres at which a door opens for students.</summary>
    private const float Reach = 2f;

    /// <summary>Metres at which it opens for players.</summary>
    private const float Push = 1.1f;

    /// <summary>Metres from the middle of the opening to its sides.</summary>
    private const float Opening = 1.4f;

    /// <summary>Metres up to which somebody is on the door's floor.</summary>
    private const float Height = 2.4f;

    // Lower and upper edge in metres of the wall above the door. It blocks the view, but not tall people.
    private const float Top = 2.1f, Ceiling = 3.3f;
    private const float LookEvery = 0.1f;

    // Seconds that a door needs to get out of a walker's way.
    private const float Foresight = 0.35f;

    /// <summary>Seconds that a door stays open.</summary>
    private const float Rest = 1.5f;

    // Metres at which a pet pushes it open.
    private const float Paws = 0.8f;

    // Metres from the middle of the opening to the camera.
    private const float AtTheLens = 1.5f;
    private const float EyeHeight = 1.4f;

    // Width of a sliding leaf in metres, and metres within which it would fill the view.
    private const float LeafWidth = 1.34f, BesideLeaf = 0.4f;

    // Metres from the middle of the wall to the outermost handle, on the side where doors slide and on the other one.
    private const float Thick = 0.24f, Thin = 0.08f;

    // Floors aren't quite even.
    private static readonly Vector3 Step = new(0f, 0.3f, 0f);

    private readonly List<Leaf> _leaves = [];
    private bool _isPassed;
    private float _untilLook;
    private float _open;

    // Leaves swing away from the opener: 1 inwards, -1 outwards.
    private float _swing = 1f;

    private bool Slides => _leaves[0].Turn == 0f;

    /// <summary>Stays open also without people nearby.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>True while it is open or on its way there.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Opens it for good, or closes it again at once.</summary>
    public void Toggle()
    {
        IsHeld = !IsOpen;
        _untilLook = IsHeld ? 0f : Rest;
        Set(IsHeld);
    }

    /// <summary>Whether it is closed between two points, or the wall above it is there, and how far from the first one.</summary>
    public bool Closes(Vector3 from, Vector3 to, out float at)
    {
        if (!Meets(from, to, out at, out float up) || up is <= 0f or >= Ceiling || (IsOpen && up <= Top))
        {
            return false;
        }

        // A leaf stands before the middle of the wall.
        var side = SideTo(from);
        float away = MathF.Max(0f, Plane.DotCoordinate(side, from));
        at = away / (away - Plane.DotCoordinate(side, to)) * Vector3.Distance(from, to);
        return true;
    }

    /// <summary>Whether the straight way from one point of the floor to another goes through it.</summary>
    public bool IsBetween(Vector3 from, Vector3 to) => IsBetween(from + Step, to + Step, out _);

    /// <summary>Whether the straight way between two points leads through it, and how far from the first one.</summary>
    public bool IsBetween(Vector3 from, Vector3 to, out float at) => Meets(from, to, out at, out float up) && up is > 0f and < Height;

    /// <summary>Whether the straight way between two points leads through its wall above or below its opening or through that, and how high.</summary>
    private bool Meets(Vector3 from, Vector3 to, out float at, out float up)
    {
        var (a, b) = (Transform.InversePoint(from), Transform.InversePoint(to));
        float part = a.Z / (a.Z - b.Z);
        var on = Vector3.Lerp(a, b, part);
        at = part * Vector3.Distance(from, to);
        up = on.Y;
        return a.Z * b.Z < 0f && MathF.Abs(on.X) < Opening;
    }

    /// <summary>The surface that its leaves turn to somebody.</summary>
    public Plane SideTo(Vector3 who)
    {
        bool isBehind = Transform.InversePoint(who).Z < 0f;
        var to = Transform.Forward * (isBehind ? -1f : 1f);
        return new Plane(to, -Vector3.Dot(to, Transform.Position + (to * (isBehind ? Thick : Thin))));
    }

    /// <summary>
    /// Adds a leaf that goes from where it is by a way and a turn (in degrees) when
    /// the door opens. The name of the first one's object decides how the door sounds.
    /// </summary>
    public void AddLeaf(Transform transform, Vector3 way, float turn) =>
        _leaves.Add(new Leaf(transform, transform.LocalPosition, way, turn));

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            Set(IsHeld || IsSomeoneNear() || (IsOpen && IsSeenThrough()));
        }

        MakeWay();
        float open = Math.Clamp(_open + (IsOpen ? seconds * 3f : seconds * -2f), 0f, 1f);
        if (open != _open)
        {
            _open = open;
            float eased = open * open * (3f - (2f * open));
            foreach (var leaf in _leaves)
            {
                leaf.Transform.LocalPosition = leaf.Closed + (leaf.Way * eased);
                leaf.Transform.LocalAngles = new Vector3(0f, leaf.Turn * eased * _swing, 0f);
            }
        }
    }

    private void Set(bool open)
    {
        if (IsOpen != open)
        {
            IsOpen = open;
            _swing = open && _open == 0f && Opener() is { } who ? (Transform.InversePoint(who.Transform.Position).Z < 0f ? -1f : 1f) : _swing;
            AudioManagerArchive.Instance.playCorrectAudioSound(_leaves[0].Transform.Object);
        }
    }

    /// <summary>An open leaf isn't drawn while the camera passes it, nor before the speaker or the player's avatar: it would fill the view.</summary>
    private void MakeWay()
    {
        var talk = World.First<ConversationCamera>();
        bool isPassed = _open > 0f && (talk?.Transform ?? UIOptions.Instance.mainCamera1?.Transform)?.Position is { } eye
            && ((Slides ? IsAtLeaf(eye) : FromSight(eye, talk?.Seen ?? eye) < AtTheLens) || (talk is null && HidesPlayer(eye)));
        if (isPassed != _isPassed)
        {
            _isPassed = isPassed;
            foreach (var leaf in _leaves)
            {
                Visibility.Show(leaf.Transform.Object, !isPassed);
            }
        }
    }

    /// <summary>A leaf that has slid aside stands before the wall there, out of the way unless somebody looks out from behind it.</summary>
    private bool IsAtLeaf(Vector3 eye) => _leaves.Exists(l => l.Transform.InversePoint(eye) is var at
        && MathF.Abs(at.Z) < BesideLeaf && MathF.Abs(at.X) < (LeafWidth / 2f) + BesideLeaf && at.Y is > 0f and < Height);

    private bool HidesPlayer(Vector3 eye)
    {
        return Avatar.Own(World)?.Object is { } player && Person.HeadOf(player) is var head
            && _leaves.Exists(l => l.Transform.Object.AllBelow<MeshRenderer>().Any(part => part.Mesh is { } mesh && IsBefore(part.Transform, mesh.Bounds)));

        bool IsBefore(Transform part, Bounds box) => part.InversePoint(eye) is var from && box.Meets(from, part.InversePoint(head) - from) < 1f;
    }

    /// <summary>Metres from the middle of the opening to the straight line between two points.</summary>
    private float FromSight(Vector3 eye, Vector3 seen)
    {
        var (way, middle) = (seen - eye, Transform.Position + (Vector3.UnitY * EyeHeight) - eye);
        return Vector3.Distance(middle, way * Math.Clamp(Vector3.Dot(middle, way) / MathF.Max(0.01f, way.LengthSquared()), 0f, 1f));
    }

    private bool IsSomeoneNear() => Opener() is not null;

    private SceneObject? Opener() => Near(AllStaticMemberVariable.Tag.PLAYER, Push) ?? Near(AllStaticMemberVariable.Tag.RESPAWN, Reach)
        ?? World.All<PetFollower>().FirstOrDefault(p => Vector3.Distance(p.Transform.Position, Transform.Position) < Paws)?.Object;

    /// <summary>The player's camera follows the avatar through: until then it would see only the closed leaf.</summary>
    private bool IsSeenThrough()
    {
        if (Avatar.Own(World)?.Object is not { } avatar || UIOptions.Instance.mainCamera1 is not { } eye)
        {
            return false;
        }

        var (to, from) = (Transform.InversePoint(avatar.Transform.Position), Transform.InversePoint(eye.Transform.Position));
        return to.Z * from.Z < 0f && MathF.Abs(to.Y) < 1f && MathF.Abs(to.X + ((from.X - to.X) * to.Z / (to.Z - from.Z))) < Opening;
    }

    /// <summary>Somebody within reach, or about to be.</summary>
    private SceneObject? Near(string tag, float reach)
    {
        var middle = Transform.Position + Vector3.UnitY;
        foreach (var o in World.FindAllTagged(tag))
        {
            var (at, body) = (o.Transform.Position + Vector3.UnitY, o.Get<CharacterBody>());
            if (body is not { IsPassable: true } && (Vector3.DistanceSquared(at, middle) < reach * reach
                || Vector3.DistanceSquared(at + ((body?.Velocity ?? default) * Foresight), middle) < reach * reach))
            {
                return o;
            }
        }

        return null;
    }

    private readonly record struct Leaf(Transform Transform, Vector3 Closed, Vector3 Way, float Turn);
}
