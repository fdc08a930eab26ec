/*
 * Opens and closes one door. OnFrame decides about every tenth of a second whether the door should
 * be open, and Set records that as IsOpen. _openShare then follows IsOpen frame by frame and
 * places the leaves. AddLeaf has to come before the first frame, the first Toggle that changes the
 * state and any reading of Slides, because they use _leaves[0]. The geometry works in the door's
 * own space, where X runs along the wall, Y up and Z through the opening.
 */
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

/// <summary>Opens for people and pets nearby. Its leaves don't block anybody's way.</summary>
public sealed class Door : Component
{
    private const float StudentOpeningMetres = 2f;

    private const float PlayerOpeningMetres = 1.1f;

    private const float HalfWidthMetres = 1.4f;

    private const float HeightMetres = 2.4f;

    // The wall above the opening blocks the view even while the door is open.
    private const float WallBottomMetres = 2.1f, WallTopMetres = 3.3f;

    private const float CheckSeconds = 0.1f;

    private const float PredictionSeconds = 0.35f;

    /// <summary>
    /// After Toggle closes the door, checks pause this long. Otherwise the person standing at it
    /// would open it again at once.
    /// </summary>
    private const float KeptClosedSeconds = 1.5f;

    // A pet's head must not go through the leaves.
    private const float PetOpeningMetres = 0.8f;

    private const float SwingingLeafHidingMetres = 1.5f;

    private const float EyeHeightMetres = 1.4f;

    private const float LeafWidthMetres = 1.34f, SlidingLeafHidingMetres = 0.4f;

    private const float MetresToBackHandle = 0.24f, MetresToFrontHandle = 0.08f;

    // Added to positions on the floor, since floors aren't quite even.
    private static readonly Vector3 Step = new(0f, 0.3f, 0f);

    private readonly List<Leaf> _leaves = [];
    private bool _areLeavesHidden;
    private float _secondsUntilCheck;
    private float _openShare;

    /// <summary>
    /// Either 1 or -1, the side to which turning leaves swing. Set chooses it.
    /// </summary>
    private float _swingSign = 1f;

    private bool Slides => _leaves[0].Turn == 0f;

    public bool IsHeldOpen { get; private set; }

    public bool IsOpen { get; private set; }

    public void Toggle()
    {
        // This goes by IsOpen, not IsHeldOpen, so a door which opened for somebody nearby closes
        // at the first toggle.
        IsHeldOpen = !IsOpen;
        _secondsUntilCheck = IsHeldOpen ? 0f : KeptClosedSeconds;
        Set(IsHeldOpen);
    }

    /// <param name="at">Metres from the first point to the door.</param>
    public bool BlocksView(Vector3 from, Vector3 to, out float at)
    {
        if (!Meets(from, to, out at, out float up) || up is <= 0f or >= WallTopMetres || (IsOpen && up <= WallBottomMetres))
        {
            return false;
        }

        // The view ends at the surface of a leaf, which is in front of the wall's middle.
        var side = LeafSurfaceFacing(from);
        // A viewer closer than the leaf's surface would give a negative distance, so it counts as
        // zero. From 2 m in front to 1 m behind the surface, the view ends after 2 / (2 + 1) of
        // its length.
        float away = MathF.Max(0f, Plane.DotCoordinate(side, from));
        at = away / (away - Plane.DotCoordinate(side, to)) * Vector3.Distance(from, to);
        return true;
    }

    /// <summary>Whether the straight way between two points of the floor leads through the opening.</summary>
    public bool IsBetween(Vector3 from, Vector3 to) => IsBetween(from + Step, to + Step, out _);

    public bool IsBetween(Vector3 from, Vector3 to, out float at) => Meets(from, to, out at, out float up) && up is > 0f and < HeightMetres;

    /// <summary>
    /// Finds where the line crosses the door's plane, Z = 0. From Z = 2 to Z = -1 the part is 2 /
    /// 3. If both points have the same Z the division gives no usable number, but the test for
    /// opposite signs then returns false, so callers must not use the out values after false.
    /// </summary>
    private bool Meets(Vector3 from, Vector3 to, out float at, out float up)
    {
        var (a, b) = (Transform.InversePoint(from), Transform.InversePoint(to));
        float part = a.Z / (a.Z - b.Z);
        var on = Vector3.Lerp(a, b, part);
        at = part * Vector3.Distance(from, to);
        up = on.Y;
        return a.Z * b.Z < 0f && MathF.Abs(on.X) < HalfWidthMetres;
    }

    public Plane LeafSurfaceFacing(Vector3 who)
    {
        bool isBehind = Transform.InversePoint(who).Z < 0f;
        var to = Transform.Forward * (isBehind ? -1f : 1f);
        return new Plane(to, -Vector3.Dot(to, Transform.Position + (to * (isBehind ? MetresToBackHandle : MetresToFrontHandle))));
    }

    /// <summary>The turn is in degrees. The name of the first leaf's object selects the door's sound.</summary>
    public void AddLeaf(Transform transform, Vector3 way, float turn) =>
        _leaves.Add(new Leaf(transform, transform.LocalPosition, way, turn));

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck <= 0f)
        {
            _secondsUntilCheck = CheckSeconds;
            // A clear view only keeps an open door open. It doesn't open a closed one.
            Set(IsHeldOpen || IsSomeoneNear() || (IsOpen && IsSeenThrough()));
        }

        HideLeavesInView();
        // Opening takes a third of a second and closing half a second.
        float open = Math.Clamp(_openShare + (IsOpen ? seconds * 3f : seconds * -2f), 0f, 1f);
        if (open != _openShare)
        {
            _openShare = open;
            // Starts and stops softly: a share of 0.25 gives 0.156, and 0.5 stays 0.5.
            float eased = open * open * (3f - (2f * open));
            foreach (var leaf in _leaves)
            {
                leaf.Transform.LocalPosition = leaf.Closed + (leaf.Way * eased);
                leaf.Transform.LocalAngles = new Vector3(0f, leaf.Turn * eased * _swingSign, 0f);
            }
        }
    }

    private void Set(bool open)
    {
        if (IsOpen != open)
        {
            IsOpen = open;
            // The side changes only when the leaves are fully closed, since half-open leaves would
            // jump across. With nobody near, as after Toggle from afar, the last side stays.
            _swingSign = open && _openShare == 0f && Opener() is { } who ? (Transform.InversePoint(who.Transform.Position).Z < 0f ? -1f : 1f) : _swingSign;
            AudioManagerArchive.Instance.playCorrectAudioSound(_leaves[0].Transform.Object);
        }
    }

    private void HideLeavesInView()
    {
        var talk = World.First<ConversationCamera>();
        // Without a camera the leaves are shown. Outside a conversation both ends of the sight
        // line are the eye, so the distance is simply that from the eye to the door's middle.
        bool hides = _openShare > 0f && (talk?.Transform ?? UIOptions.Instance.mainCamera1?.Transform)?.Position is { } eye
            && ((Slides ? IsAtLeaf(eye) : MetresToSightLine(eye, talk?.SpeakersHead ?? eye) < SwingingLeafHidingMetres) || (talk is null && HidesPlayer(eye)));
        if (hides != _areLeavesHidden)
        {
            _areLeavesHidden = hides;
            foreach (var leaf in _leaves)
            {
                Visibility.Show(leaf.Transform.Object, !hides);
            }
        }
    }

    private bool IsAtLeaf(Vector3 eye) => _leaves.Exists(l => l.Transform.InversePoint(eye) is var at
        && MathF.Abs(at.Z) < SlidingLeafHidingMetres && MathF.Abs(at.X) < (LeafWidthMetres / 2f) + SlidingLeafHidingMetres && at.Y is > 0f and < HeightMetres);

    private bool HidesPlayer(Vector3 eye)
    {
        return Avatar.Own(World)?.Object is { } player && Person.HeadPosition(player) is var head
            && _leaves.Exists(l => l.Transform.Object.AllBelow<MeshRenderer>().Any(part => part.Mesh is { } mesh && IsBefore(part.Transform, mesh.Bounds)));

        // The direction is the whole way from eye to head, so a result below 1 means that the box
        // is met before the head.
        bool IsBefore(Transform part, Bounds box) => part.InversePoint(eye) is var from && box.Meets(from, part.InversePoint(head) - from) < 1f;
    }

    /// <summary>
    /// The clamp keeps the nearest point between the eye and what it sees. The lower limit of 0.01
    /// prevents a division by zero when both are the same point.
    /// </summary>
    private float MetresToSightLine(Vector3 eye, Vector3 seen)
    {
        var (way, middle) = (seen - eye, Transform.Position + (Vector3.UnitY * EyeHeightMetres) - eye);
        return Vector3.Distance(middle, way * Math.Clamp(Vector3.Dot(middle, way) / MathF.Max(0.01f, way.LengthSquared()), 0f, 1f));
    }

    private bool IsSomeoneNear() => Opener() is not null;

    /// <summary>
    /// The order matters for the swing: the player comes before others, and pets come last.
    /// </summary>
    private SceneObject? Opener() => PersonNear(AllStaticMemberVariable.Tag.PLAYER, PlayerOpeningMetres) ?? PersonNear(AllStaticMemberVariable.Tag.RESPAWN, StudentOpeningMetres)
        ?? World.All<PetFollower>().FirstOrDefault(p => Transform.InversePoint(p.Transform.Position) is var at
            && MathF.Abs(at.X) < HalfWidthMetres && MathF.Abs(at.Y) < HeightMetres && MathF.Abs(at.Z) < PetOpeningMetres)?.Object;

    private bool IsSeenThrough()
    {
        if (Avatar.Own(World)?.Object is not { } avatar || UIOptions.Instance.mainCamera1 is not { } eye)
        {
            return false;
        }

        var (to, from) = (Transform.InversePoint(avatar.Transform.Position), Transform.InversePoint(eye.Transform.Position));
        // Finds X where the line crosses the door. With the avatar at X 0, Z 1 and the camera at X
        // 3, Z -2, it is 3 * 1 / 3 = 1, which is within the opening.
        return to.Z * from.Z < 0f && MathF.Abs(to.Y) < 1f && MathF.Abs(to.X + ((from.X - to.X) * to.Z / (to.Z - from.Z))) < HalfWidthMetres;
    }

    private SceneObject? PersonNear(string tag, float reach)
    {
        var middle = Transform.Position + Vector3.UnitY;
        foreach (var o in World.FindAllTagged(tag))
        {
            var (at, body) = (o.Transform.Position + Vector3.UnitY, o.Get<CharacterBody>());
            // Tests the present place and the place expected after PredictionSeconds. Somebody
            // running at 4 m/s is tested 1.4 m ahead, so the leaves start moving in time. Objects
            // without a body count as standing still.
            if (body is not { IsPassable: true } && (Vector3.DistanceSquared(at, middle) < reach * reach
                || Vector3.DistanceSquared(at + ((body?.Velocity ?? default) * PredictionSeconds), middle) < reach * reach))
            {
                return o;
            }
        }

        return null;
    }

    private readonly record struct Leaf(Transform Transform, Vector3 Closed, Vector3 Way, float Turn);
}
