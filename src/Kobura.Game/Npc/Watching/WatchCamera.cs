/*
 * Follows the person in Whom from one of several sides and removes itself when that person is gone
 * or at bed time. OnWake places the camera at once, and OnLateFrame then eases _at towards
 * FindPosition and looks at the head. Walls pull the camera closer or make it try another side,
 * and people in between are faded out. During a wait at a washroom the position stands still and
 * only the rotation changes.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>A camera that follows a person. At a washroom it stays outside and turns away until the person returns.</summary>
public sealed class WatchCamera : Component
{
    private const float LeastMetresFromWalls = 0.2f;

    private const float FollowRatePerSecond = 6f;

    private const float LeastMetresToHead = 1.2f;

    private const float BlockingMetres = 0.45f;

    // The menu at the side covers a part of the picture, so the person isn't shown in the middle.
    private const float AsideDegrees = 15f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    /// <summary>
    /// Offsets in the person's own space: the first is behind, the other two ahead on either side.
    /// Side is an index into this array.
    /// </summary>
    private static readonly Vector3[] CameraOffsets = [new(0f, 1.75f, -2.3f), new(1.05f, 1.95f, 1.75f), new(-1.1f, 1.45f, 1.9f)];

    /// <summary>
    /// The eased position, which lags behind the one that FindPosition wants.
    /// </summary>
    private Vector3 _at;

    public static int ViewCount => CameraOffsets.Length;

    public SceneObject Whom { get; set; } = null!;

    public int Side { get; set; }

    public bool IsWaitingOutside => Washroom.IsAt(World, Whom.Transform.Position);

    protected override void OnWake()
    {
        // One above the highest order, so that this view covers the others that have no target.
        int order = World.All<Camera>().Where(static c => c.Target is null).Select(static c => c.Order).DefaultIfEmpty().Max();
        Object.Add<Camera>(c => (c.Order, c.FieldOfView) = (order + 1, 55f));
        _at = FindPosition();
        Look();
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Whom.IsDestroyed || World.First<Timetable>()?.Now == DayPhase.BED_TIME)
        {
            Object.Destroy();
            return;
        }

        bool waitsOutside = IsWaitingOutside;
        if (waitsOutside)
        {
            // Points from the head to the camera, so looking along it turns the back on the
            // person. The height is dropped to keep the view level.
            var away = Angles.Look((Transform.Position - Head()) with { Y = 0f });
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, away, 1f - MathF.Exp(-FollowRatePerSecond * World.Time.RealDelta));
        }
        else
        {
            // The exponent makes the easing independent of the frame rate: a frame of 1/60 s
            // covers about 9.5% of what is left.
            _at = Vector3.Lerp(_at, FindPosition(), 1f - MathF.Exp(-FollowRatePerSecond * World.Time.RealDelta));
            Look();
        }

        foreach (var person in World.Live<Person>())
        {
            if (person.Object != Whom)
            {
                // Asked for everybody else in each frame, also with 1, so that people who step
                // aside or are faded when a wait begins become visible again.
                Fading.Ask(person.Object, this, !waitsOutside && IsInTheWay(person.Transform.Position) ? 0f : 1f);
            }
        }
    }

    private bool IsInTheWay(Vector3 feet)
    {
        var (way, to) = ((Head() - _at) with { Y = 0f }, (feet - _at) with { Y = 0f });
        // Where the person stands along the line on the floor: 0 at the camera, 1 at Whom.
        float along = Math.Clamp(Vector3.Dot(way, to) / way.LengthSquared(), 0f, 1f);
        // With Whom 2 m away, somebody 1 m along and 0.3 m aside is in the way, but at 1.7 m they
        // count as company and stay visible. The height test leaves out people on other floors.
        return along < 0.8f && Vector3.Distance(way * along, to) < BlockingMetres && MathF.Abs(feet.Y - Whom.Transform.Position.Y) < 1f;
    }

    private Vector3 FindPosition()
    {
        // Starts with the chosen side and goes around: side 1 tries 1, 2, 0. The first that a wall
        // doesn't press within 1.2 m of the head is taken.
        for (int i = 0; i < CameraOffsets.Length; i++)
        {
            var at = PositionFor(CameraOffsets[(Side + i) % CameraOffsets.Length]);
            if (Vector3.Distance(at, Head()) > LeastMetresToHead)
            {
                return at;
            }
        }

        // All sides are too close, so the chosen one is used after all.
        return PositionFor(CameraOffsets[Side]);
    }

    private Vector3 PositionFor(Vector3 side)
    {
        var head = Head();
        var way = Whom.Transform.Point(side) - head;
        // The ray starts at the head, so the camera stays on the person's side of a wall: one at
        // 1.5 m puts it at 1.3 m. The ray is 0.2 m longer than the way, so that a wall just behind
        // the camera counts too.
        return World.Get<PhysicsWorld>().Raycast(head, way, out var hit, way.Length() + LeastMetresFromWalls, Solid)
            ? head + (Vector3.Normalize(way) * MathF.Max(0.3f, hit.Distance - LeastMetresFromWalls))
            : head + way;
    }

    /// <summary>
    /// Aims slightly below the head, then turns aside by AsideDegrees.
    /// </summary>
    private void Look() =>
        Transform.SetPositionAndRotation(_at, Angles.ToRotation(0f, AsideDegrees, 0f) * Angles.Look(Head() - new Vector3(0f, 0.15f, 0f) - _at));

    /// <summary>
    /// Measured along the person's own up direction, so the point moves with them when they lean or
    /// lie.
    /// </summary>
    private Vector3 Head() => Whom.Transform.Position + (Whom.Transform.Up * 1.15f);
}
