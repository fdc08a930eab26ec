/*
 * Moves a long centipede whose head is the steered body and whose nine links follow the head's
 * trail. Move sets the head's velocity from steering and from three orders: climb up, climb down
 * and halt. OnLateFrame then records the way of the head in _trail, and PlaceLinks sets every link
 * at its distance along it. Make builds the head, the links and their seats; the menu actions at
 * the end pass orders to the centipede that the player steers.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>
/// A centipede that carries nine people. Its links follow the exact way of its head, round corners and up walls. Each game computes
/// their positions from this way.
/// </summary>
public sealed class Centipede : Ride
{
    private const int LinkCount = 9;

    private const float MetresBetweenLinks = 0.66f, LeastTrailStepMetres = 0.08f;

    // Metres a second.
    private const float WalkSpeed = 2.6f, RunSpeed = 5f, ClimbSpeed = 1.7f;

    private const float LinkMiddleHeight = 0.34f;

    private const float EdgeSearchSeconds = 4.8f;

    // Metres a second. A centipede that sinks more slowly is stuck on an edge or a post, so it also walks ahead.
    private const float StuckSpeed = 0.3f;

    private const float GroundReachMetres = 1f;

    /// <summary>
    /// A drop of up to this height is walked down, as it equals the body's StepHeight. A deeper one
    /// makes the centipede climb down.
    /// </summary>
    private const float StepDownMetres = 0.5f;

    private static readonly (string, string)[] Riding = [("Run", "Faster"), ("Strike", "Climb up"), ("Crawl", "Climb down"), ("MenuCANCEL", "Get off")];

    [Listed(Order = 3)]
    private static readonly RideKind Kind = new("CENTIPEDE", "Centipede", "people", Make) { UsualTemplate = "Car Items/CENTIPEDE_AI", UsualCoatKey = "CentipedeGreen" };

    /// <summary>
    /// Whatever is on the two layers left out counts neither as a wall to climb nor as ground.
    /// </summary>
    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    // The way of the head, the newest point first.
    private readonly List<(Vector3 At, Vector3 Up)> _trail = [];
    /// <summary>
    /// In order from the head backwards. The index decides the distance: link i stays (i + 1) *
    /// 0.66 m behind the head.
    /// </summary>
    private readonly List<SceneObject> _links = [];
    private bool _isHalted;
    private float _climbSeconds, _edgeSearchSeconds, _metresUntilStepSound;

    public override float CameraToRiderMetres => 7f;

    public override string Page => "RIDE_CENTIPEDE";

    public override IReadOnlyList<(string Action, string Text)> Keys => Riding;

    public override float HalfWidth => 0.42f;

    public override float HalfLength => 0.6f;

    protected override (string On, string Off, string Along) News => ("rides a centipede", "gets off the centipede", "takes somebody along on a centipede");

    public override void Act() => ClimbUp();

    /// <summary>
    /// ClimbUp, ClimbDown and Halt each set all three fields, so a new order ends the one before.
    /// The 6.5 seconds are only a limit for the search; Climb prolongs them for as long as there is
    /// a wall.
    /// </summary>
    public void ClimbUp() => (_climbSeconds, _edgeSearchSeconds, _isHalted) = (6.5f, 0f, false);

    /// <summary>Climbs down the present wall, or walks to the next edge and climbs down there.</summary>
    public void ClimbDown() => (_climbSeconds, _edgeSearchSeconds, _isHalted) = (0f, EdgeSearchSeconds, false);

    /// <summary>
    /// On a wall the centipede stays where it is, since Move finds no ground, turns gravity off and
    /// gives no velocity. Steering ends the halt, and then it climbs down.
    /// </summary>
    public void Halt() => (_climbSeconds, _edgeSearchSeconds, _isHalted, Speed) = (0f, 0f, true, 0f);

    internal override void SayGoodbye(Rider rider, Saddle left)
    {
        base.SayGoodbye(rider, left);
        // Without a driver it must not remain on a wall or roof. If no walkable point is within a
        // metre, it climbs down by itself.
        if (left.Number == 0 && !World.Get<Navigation>().NearestPoint(Transform.Position, out _, GroundReachMetres))
        {
            ClimbDown();
        }
    }

    protected override CharacterBody MakeBody() => Object.Add<CharacterBody>(b => (b.Radius, b.Height, b.StepHeight, b.Mass) = (HalfWidth, 1.1f, 0.5f, 500f));

    protected override void OnStart()
    {
        foreach (var link in Transform.Children.Where(static c => c.Object.Name.StartsWith("Link", StringComparison.Ordinal)))
        {
            _links.Add(link.Object);
            // PlaceLinks sets the pace of the links' animation itself, so their own meters are
            // turned off.
            link.Object.Get<PaceMeter>()?.Enabled = false;
            AddObstacle(link.Object, Vector3.Zero, HalfWidth * 0.8f, LinkMiddleHeight * 2f);
        }

        // A straight trail of about 6.6 m behind the head. The last link needs 5.94 m, so all
        // links have a place from the first frame on.
        for (float far = 0f; far < (LinkCount + 1) * MetresBetweenLinks; far += LeastTrailStepMetres)
        {
            _trail.Add((Transform.Position - (Transform.Forward * far), Vector3.UnitY));
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (Driver?.Get<Avatar>() is { IsOwn: true } && World.Input.WasPressed("Crawl"))
        {
            ClimbDown();
        }
    }

    protected override void Move(float seconds)
    {
        float length = MathF.Min(1f, SteerDirection.Length());
        float part = length > 0.05f ? TurnTo(SteerDirection, 75f, seconds) : 0f;
        // A climb goes before everything below. Steering still turns the centipede meanwhile, but
        // doesn't end the climb.
        if (_climbSeconds > 0f)
        {
            Climb(seconds);
            return;
        }

        _isHalted &= length < 0.05f;
        // Steering ends the search for an edge; otherwise its time runs out.
        _edgeSearchSeconds = length > 0.05f ? 0f : _edgeSearchSeconds - seconds;
        // The ray starts 0.3 m up so that it doesn't begin inside the ground, and the same 0.3 m
        // is added to its length.
        if (!World.Get<PhysicsWorld>().Raycast(Transform.Position + (Vector3.UnitY * 0.3f), -Vector3.UnitY, StepDownMetres + 0.3f, Solid))
        {
            // A centipede doesn't fall: it climbs down instead.
            (Speed, Body.UsesGravity, Body.ExtraVelocity) = (0f, false, Vector3.Zero);
            Body.WalkVelocity = _isHalted ? Vector3.Zero
                : (-Vector3.UnitY * ClimbSpeed) + (Body.Velocity.Y > -StuckSpeed ? (Transform.Forward with { Y = 0f }) * WalkSpeed : Vector3.Zero);
            return;
        }

        Body.UsesGravity = true;
        if (_edgeSearchSeconds > 0f)
        {
            // Walks straight ahead until the ray above finds no ground, which starts the climb
            // down. In 4.8 seconds it gets about 12 m; if there is no edge by then, it stops.
            ApproachSpeed(WalkSpeed, gains: 3f, loses: 8f, seconds);
            Body.WalkVelocity = Transform.Forward * Speed;
            return;
        }

        // A steering length of 0.7 gives the walking speed of 2.6, 0.35 gives half of it, and more
        // than 0.9 gives the running speed. A small positive part is raised to 0.5, so the
        // centipede walks a curve instead of turning on the spot. A part of 0, as without
        // steering, stays 0 and lets it stop.
        ApproachSpeed((length > 0.9f ? RunSpeed : WalkSpeed * length / 0.7f) * MathF.Max(0.5f * MathF.Sign(part), part), gains: 3f, loses: 8f, seconds);
        Body.WalkVelocity = Transform.Forward * Speed;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_trail.Count == 0)
        {
            return;
        }

        float gone = Vector3.Distance(_trail[0].At, Transform.Position);
        // Even a run needs 0.8 seconds for 4 m, so a larger gap is taken as a jump to another
        // place. The old trail would pull the links across the map, so it is laid anew and the
        // links start again from the head.
        if (gone > 4f)
        {
            _trail.Clear();
            _links.ForEach(static l => l.Transform.LocalPosition = default);
            for (float far = 0f; far < (LinkCount + 1) * MetresBetweenLinks; far += LeastTrailStepMetres)
            {
                _trail.Add((Transform.Position - (Transform.Forward * far), Vector3.UnitY));
            }
        }
        else if (gone > LeastTrailStepMetres)
        {
            // A steep way leads along a wall. There the centipede's back points away from the wall.
            var way = Vector3.Normalize(Transform.Position - _trail[0].At);
            // On the way up the head faces the wall, so up is against Forward. On the way down the
            // wall is behind it and Sign turns the direction round. A way counts as steep from
            // about 49 degrees.
            var up = MathF.Abs(way.Y) > 0.75f ? -(Transform.Forward with { Y = 0f }) * MathF.Sign(way.Y) : Vector3.UnitY;
            _trail.Insert(0, (Transform.Position, Vector3.Normalize(up)));
            // Keeps about 107 points. They are more than 0.08 m apart, which makes over 8 m,
            // enough for the last link. One point comes in at a time, so removing one is enough.
            if (_trail.Count > (int)((LinkCount + 3) * MetresBetweenLinks / LeastTrailStepMetres) + 8)
            {
                _trail.RemoveAt(_trail.Count - 1);
            }
        }

        PlaceLinks(Body.Velocity.Length(), seconds);
    }

    private static Action<SceneObject> Make(RideCoat coat)
    {
        var head = new AnimalKind("Centipede's head " + coat.Key, new Critter(coat.Main, coat.Second)
        {
            MiddleHeight = 0.36f,
            Body = new(0.3f, 0.26f, 0.26f),
            HeadRadius = 0.42f,
            HeadOffset = new(0f, 0.3f, 0.18f),
            Softness = 0.075f,
            Limbs = [new(new(0.24f, -0.08f, 0f), new(0.32f, -0.32f, 0.02f), 0.06f, coat.Second)],
            AddDetails = static (body, s) =>
            {
                foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
                {
                    var foot = s.FaceAt + (new Vector3(side * 0.35f, 0.78f, 0.1f) * s.HeadRadius);
                    var tip = foot + (new Vector3(side * 0.25f, 0.75f, 0.15f) * s.HeadRadius);
                    body.On("Top", s.Second).Rod(foot, tip, 0.028f, 10);
                    body.On("Top", Palette.Mustard).Ball(tip, 0.075f, 2);
                }
            },
        });
        var link = new AnimalKind("Centipede " + coat.Key, new Critter(coat.Main, coat.Second)
        {
            MiddleHeight = LinkMiddleHeight,
            Body = new(0.33f, 0.27f, 0.36f),
            HeadRadius = 0f,
            HeadOffset = new(0f, 0.1f, 0.1f),
            Softness = 0.075f,
            Limbs = [new(new(0.26f, -0.08f, 0f), new(0.36f, -0.3f, 0.02f), 0.06f, coat.Second)],
            AddDetails = static (body, s) => body.Patch(s.Middle, new Vector3(0.5f, 0.5f, 0.07f), s.Second),
        });
        return it =>
        {
            it.Add(new Animal { Kind = head, CanIdle = false });
            for (int i = 0; i < LinkCount; i++)
            {
                // The first link is at -0.66, because the head itself carries nobody. Seat numbers
                // equal link numbers, so the driver sits on link 0.
                var part = it.AddChild($"Link {i}", new Vector3(0f, 0f, -(i + 1) * MetresBetweenLinks));
                part.Add(new Animal { Kind = link, CanIdle = false });
                Saddle.AddTo(part, new Vector3(0f, LinkMiddleHeight + 0.28f, 0f), i);
            }

            // Added after the links and seats, since OnStart looks for children whose names start
            // with "Link" and Saddles keeps the list it first finds.
            it.Add(new Centipede { Coat = coat });
        };
    }

    private void Climb(float seconds)
    {
        _climbSeconds -= seconds;
        var physics = World.Get<PhysicsWorld>();
        var ahead = Transform.Forward with { Y = 0f };
        bool isWall = physics.SphereCast(Transform.Position + (Vector3.UnitY * 0.3f), 0.2f, ahead, out _, 1.1f, Solid);
        Body.UsesGravity = false;
        if (isWall)
        {
            // While there is a wall, at least half a second remains, so its height doesn't matter.
            // The rest carries the centipede about 0.85 m forward over the top edge.
            _climbSeconds = MathF.Max(_climbSeconds, 0.5f);
            // The slight push ahead keeps the head close to the wall.
            Body.WalkVelocity = (Vector3.UnitY * ClimbSpeed) + (ahead * 0.3f);
            return;
        }

        // There is no wall ahead: the centipede has reached the top, or had nothing to climb. It walks on until there is ground below.
        Body.WalkVelocity = ahead * ClimbSpeed;
        // Ground within 0.3 m below the feet ends the climb. On level ground without a wall this
        // happens in the first step.
        if (physics.Raycast(Transform.Position + (Vector3.UnitY * 0.3f), -Vector3.UnitY, 0.6f, Solid))
        {
            (_climbSeconds, Body.UsesGravity) = (0f, true);
        }
        else if (_climbSeconds <= 0f)
        {
            Body.UsesGravity = true;
        }
    }

    private void PlaceLinks(float pace, float seconds)
    {
        // The newest point can be up to 0.08 m behind the head, so the count starts with that
        // piece.
        float far = Vector3.Distance(Transform.Position, _trail[0].At);
        int next = 0;
        for (int i = 0; i < _links.Count; i++)
        {
            // Both next and far go on from link to link, so the trail is walked just once a frame.
            // The link takes the first point at or beyond its distance.
            while (next < _trail.Count - 1 && far < (i + 1) * MetresBetweenLinks)
            {
                far += Vector3.Distance(_trail[next].At, _trail[next + 1].At);
                next++;
            }

            // The direction comes from four points on either side, about 0.64 m in all, so that a
            // link doesn't jerk at each new point. It points towards the head, because newer
            // points come first.
            var before = _trail[Math.Max(0, next - 4)].At;
            var after = _trail[Math.Min(_trail.Count - 1, next + 4)].At;
            var way = before - after;
            var link = _links[i].Transform;
            var turn = way.LengthSquared() > 1e-4f ? Angles.Look(way, _trail[next].Up) : link.Rotation;
            // Makes the smoothing independent of the frame rate: at 60 frames a second a link
            // covers about 24% of its remaining way in each frame.
            float part = 1f - MathF.Exp(-seconds / 0.06f);
            link.SetPositionAndRotation(Vector3.Lerp(link.Position, _trail[next].At, part), Quaternion.Slerp(link.Rotation, turn, part));
            _links[i].Get<Animator>()?.SetFloat(PaceMeter.Pace, MathF.Min(pace, 4f), 0.1f, seconds);
        }

        _metresUntilStepSound -= pace * seconds;
        if (_metresUntilStepSound <= 0f && pace > 0.4f)
        {
            _metresUntilStepSound = 0.55f;
            AudioManagerArchive.Instance.PlayAt("centipedeStepSound", Transform.Position);
        }
    }

    private static void Command(Action<Centipede> what)
    {
        // Does nothing unless the player steers a centipede at this moment.
        if (Avatar.Own(Stage.GameState.World)?.Object?.Get<Rider>()?.SteeredRide is Centipede centipede)
        {
            what(centipede);
        }
    }

    [MenuAction("RIDE_CENTIPEDE", "V1")]
    private static void GoDown() => Command(static c => c.ClimbDown());

    [MenuAction("RIDE_CENTIPEDE", "V2")]
    private static void Unmount() => Avatar.Own(Stage.GameState.World)?.Object?.Get<Rider>()?.GetOff();

    [MenuAction("RIDE_CENTIPEDE", "V3")]
    private static void Stop() => Command(static c => c.Halt());

    [MenuAction("RIDE_CENTIPEDE", "V4")]
    private static void GoUp() => Command(static c => c.ClimbUp());
}
