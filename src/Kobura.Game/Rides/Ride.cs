/*
 * Moves a steerable carrier in the physics step, with the body and the movement supplied by
 * subclasses. Steer stores a short-lived wish; OnPhysicsStep lets it expire, calls Move and then
 * rescues a ride that fell out of the world. TurnTo, AvoidObstacle and ApproachSpeed are the tools
 * for Move, and they probe the surroundings from Chest. If another game moves the ride, the body
 * is kinematic and its velocity is measured from its positions instead. Saddle 0 is the driver's,
 * and getting on or off it decides the messages and whether a room takes the ride over.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <summary>An animal or vehicle that its driver steers.</summary>
public abstract class Ride : Carrier, ISteered
{
    public const string Tag = "AI/Animal";

    private const float StopSeconds = 0.7f;

    private const float ObstacleGapMetres = 0.5f;

    protected const float FordDepthMetres = 0.6f;

    /// <summary>
    /// Casts in this class use the inverse of this mask, so they pass through people and through
    /// the ride itself, whose object and hulls are on the NPCc layer.
    /// </summary>
    private static readonly int PeopleLayers = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    private const float SpeedSampleSeconds = 0.1f;

    private const float StepAsideMetres = 0.7f;

    private const float ViewBlockingMetres = 3.5f;

    /// <summary>
    /// Keeps the prominence from before hiding, so that showing the ride can restore it. A
    /// non-empty list is also what marks the ride as hidden.
    /// </summary>
    private readonly List<(MeshRenderer Part, float Prominence)> _hiddenParts = [];

    private static readonly float[] SidestepMetres = [0.4f, -0.4f, 0.8f, -0.8f, 1.3f, -1.3f];

    private const float HalfDoorwayMetres = 1.6f;

    private const float WorldBottomMetres = -40f;

    private Vector3? _lastSafePlace;
    private float _lastSide = 1f;
    private float _steerSecondsLeft;
    private float _secondsSinceMeasured;
    private Vector3 _lastPosition;

    /// <summary>The page of the action menu for the driver; empty for none.</summary>
    public abstract string Page { get; }

    public abstract IReadOnlyList<(string Action, string Text)> Keys { get; }

    public virtual IReadOnlyList<(string Action, string Text)> PassengerKeys => Rider.PassengerKeys;

    public CharacterBody Body { get; private set; } = null!;

    public SceneObject? Driver => Saddles[0].Seat.Sitter;

    internal bool HasBeenRidden { get; private set; }

    internal Avatar? Host => Driver?.Get<Avatar>() ?? (Caller is { } caller ? Avatar.Of(World, caller.Number) : null);

    internal HashSet<int> InvitedAvatarIds { get; } = [];

    internal bool IsHidden
    {
        get => _hiddenParts.Count > 0;
        set
        {
            // Hiding twice would store the zeros as if they were the original values, so a
            // repeated value ends here.
            if (value == IsHidden)
            {
                return;
            }

            if (value)
            {
                _hiddenParts.AddRange(Object.AllBelow<MeshRenderer>().Select(static p => (p, p.Prominence)));
            }

            foreach (var (part, prominence) in _hiddenParts)
            {
                part.Prominence = value ? 0f : prominence;
            }

            if (!value)
            {
                _hiddenParts.Clear();
            }
        }
    }

    /// <summary>Whether this game moves the ride.</summary>
    public bool IsMine => View is { } view ? view.IsMovedHere : Driver is not { } driver || driver.Get<Avatar>() is not { IsOwn: false };

    protected virtual bool CrossesWater => false;

    protected float Speed { get; set; }

    /// <summary>Length 1 asks for the highest speed.</summary>
    protected Vector3 SteerDirection { get; private set; }

    /// <summary>The action of the strike key during the ride.</summary>
    public virtual void Act()
    {
    }

    /// <summary>
    /// The wish lasts 0.1 seconds, so it must be repeated to keep the ride going. When the calls
    /// stop, OnPhysicsStep sets the direction to zero.
    /// </summary>
    public virtual void Steer(Vector3 wish, bool jumps, float seconds)
    {
        (SteerDirection, _steerSecondsLeft) = (wish, 0.1f);
        if (jumps)
        {
            Jump();
        }
    }

    /// <summary>Texts that follow the driver's name in a message, such as "rides a horse"; empty for no message.</summary>
    protected virtual (string On, string Off, string Along) News => ("", "", "");

    internal override void Greet(Rider rider)
    {
        HasBeenRidden |= rider.Saddle is { Number: 0 };
        if (rider.Saddle is { Number: 0 })
        {
            Tell(rider.Object.Get<Avatar>(), News.On);
        }
        else if (rider.Object.Get<Avatar>() is not { IsOwn: true })
        {
            Tell(Host, News.Along);
        }

        if (rider.Saddle is { Number: 0 } && rider.Object.Get<Avatar>() is { IsOwn: true } && View is null && World.First<RoomWorld>() is { } room)
        {
            World.First<RoomThings>()?.TakeOver(room, Object);
        }
    }

    internal override void SayGoodbye(Rider rider, Saddle left)
    {
        if (left.Number == 0)
        {
            Tell(rider.Object.Get<Avatar>(), News.Off);
        }
    }

    protected virtual void Jump()
    {
    }

    protected override void OnWake()
    {
        base.OnWake();
        Object.Tag = Tag;
        Object.Layer = AllStaticMemberVariable.Layer.NPCc;
        Body = MakeBody();
        Object.Add<RideDust>();
        // A long ride gets a hull at both ends. With a half length of 1.2 and a half width of 0.4,
        // the hulls stand 0.8 metres from the middle with radius 0.38, so they reach 1.18 metres.
        if (HalfLength - HalfWidth is > 0.3f and var end)
        {
            AddObstacle(Object, new Vector3(0f, 0f, end), HalfWidth * 0.95f, Body.Height * 0.8f);
            AddObstacle(Object, new Vector3(0f, 0f, -end), HalfWidth * 0.95f, Body.Height * 0.8f);
        }
    }

    protected abstract CharacterBody MakeBody();

    protected void AddObstacle(SceneObject part, Vector3 at, float radius, float height)
    {
        var hull = part.AddChild("Hull", at);
        hull.Layer = Object.Layer;
        // The hulls belong to the ride, so they mustn't collide with its own body. Body has to
        // exist before this call.
        World.Get<PhysicsWorld>().Ignore(Body, hull.Add<CharacterBody>(b => (b.IsKinematic, b.Radius, b.Height) = (true, radius, height)));
    }

    protected override void OnPhysicsStep(float seconds)
    {
        Body.IsKinematic = !IsMine;
        if (!IsMine)
        {
            UpdateOthersRide(seconds);
            return;
        }

        _steerSecondsLeft -= seconds;
        if (_steerSecondsLeft <= 0f)
        {
            SteerDirection = Vector3.Zero;
        }

        Move(seconds);
        StayInWorld();
    }

    /// <summary>
    /// Puts a ride that fell below the bottom 0.3 metres above its last firm place, unless its body
    /// has a Gravity value of its own. Until it has stood on ground once, there is no place to
    /// return to.
    /// </summary>
    private void StayInWorld()
    {
        if (Body.OnGround && Transform.Position.Y > WorldBottomMetres)
        {
            _lastSafePlace = Transform.Position;
        }
        else if (_lastSafePlace is { } firm && Body.Gravity is null && Transform.Position.Y < WorldBottomMetres)
        {
            (Transform.Position, Body.ExtraVelocity) = (firm + (Vector3.UnitY * 0.3f), Vector3.Zero);
        }
    }

    private void UpdateOthersRide(float seconds)
    {
        _secondsSinceMeasured += seconds;
        if (_secondsSinceMeasured < SpeedSampleSeconds)
        {
            return;
        }

        var way = Transform.Position - _lastPosition;
        // A move of two half lengths or more between samples counts as a teleport and gives no
        // velocity. With a half length of 1.2, that is 2.4 metres.
        Body.Velocity = way.Length() < HalfLength * 2f ? way / _secondsSinceMeasured : Vector3.Zero;
        (_lastPosition, _secondsSinceMeasured) = (Transform.Position, 0f);
        if (Driver is not null)
        {
            // Makes students ahead step aside.
            FindPersonAhead(Transform.Forward, ObstacleGapMetres + StepAsideMetres + (Body.Velocity.Length() * StopSeconds));
        }
    }

    /// <summary>
    /// Runs in each physics step while this game moves the ride, also when SteerDirection is zero,
    /// so stopping is its job too.
    /// </summary>
    protected abstract void Move(float seconds);

    /// <summary>Returns the share of its speed that the ride can keep in the turn.</summary>
    protected float TurnTo(Vector3 wish, float degreesASecond, float seconds)
    {
        // X comes before Z because yaw 0 looks along Z. A zero direction would turn the ride
        // towards yaw 0.
        float off = Angles.Difference(Transform.WorldAngles.Y, MathF.Atan2(wish.X, wish.Z) * 180f / MathF.PI);
        float by = Math.Clamp(off, -degreesASecond * seconds, degreesASecond * seconds);
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, by * MathF.PI / 180f) * Transform.Rotation;
        // Uses the angle from before this step: up to 15 degrees keep the full speed, 60 degrees
        // keep 0.55, and from 95 degrees the share stays at 0.2.
        return Math.Clamp(1.15f - (MathF.Abs(off) / 100f), 0.2f, 1f);
    }

    protected Vector3 AvoidObstacle(Vector3 wish)
    {
        float length = wish.Length();
        if (length < 0.1f)
        {
            return wish;
        }

        var (ahead, right) = (wish / length, Vector3.Normalize(Vector3.Cross(wish, Vector3.UnitY)));
        if (IsFree(Chest, ahead, HalfLength + ObstacleGapMetres))
        {
            return wish;
        }

        foreach (float step in SidestepMetres)
        {
            float aside = step * _lastSide;
            if (IsFree(Chest, right * MathF.Sign(aside), MathF.Abs(aside)) && IsFree(Chest + (right * aside), ahead, HalfLength + ObstacleGapMetres))
            {
                // A negative step means that the other side was free, so that side is preferred
                // from now on. From side 1, a step of -0.4 sets side -1, and the next search
                // starts with 0.4 * -1, on the same side.
                _lastSide = step < 0f ? -_lastSide : _lastSide;
                return Vector3.Normalize(ahead + (right * aside)) * length;
            }
        }

        // No detour is free, so the wish stays as it is and slowing down is left to ApproachSpeed.
        return wish;
    }

    protected bool IsInDoorway
    {
        get
        {
            var physics = World.Get<PhysicsWorld>();
            return physics.Raycast(Chest, Transform.Right, out _, HalfDoorwayMetres, ~PeopleLayers) && physics.Raycast(Chest, -Transform.Right, out _, HalfDoorwayMetres, ~PeopleLayers);
        }
    }

    private bool IsFree(Vector3 from, Vector3 way, float far) => !World.Get<PhysicsWorld>().SphereCast(from, HalfWidth * 0.9f, way, out _, far, ~PeopleLayers);

    /// <param name="gains">Metres a second that the ride gains each second.</param>
    /// <param name="loses">Metres a second that the ride loses each second.</param>
    protected void ApproachSpeed(float speed, float gains, float loses, float seconds)
    {
        if (speed == 0f && Speed == 0f)
        {
            return;
        }

        // The larger speed sets how far to look, so a fast ride that is asked to slow down still
        // checks its whole stopping distance.
        float free = SafeSpeed(Transform.Forward * (speed < 0f ? -1f : 1f), MathF.Max(MathF.Abs(speed), MathF.Abs(Speed)));
        speed = Math.Clamp(speed, -free, free);
        float by = speed - Speed;
        Speed += MathF.Abs(speed) < MathF.Abs(Speed) ? Math.Clamp(by, -loses * seconds, loses * seconds) : Math.Clamp(by, -gains * seconds, gains * seconds);
        // Cuts the speed at once when something is close ahead, even if loses allows less braking.
        // At 6 metres a second with a free speed of 2, the ride drops to 3 in this step.
        Speed = Math.Clamp(Speed, -free - 1f, free + 1f);
    }

    private float SafeSpeed(Vector3 way, float speed)
    {
        var physics = World.Get<PhysicsWorld>();
        float far = HalfLength + (speed * StopSeconds) + ObstacleGapMetres;
        var from = Chest;
        // Keeps the gap and covers the rest in StopSeconds: a person 4 metres ahead allows (4 -
        // 0.5) / 0.7 = 5 metres a second.
        float free = FindPersonAhead(way, (speed * StopSeconds) + ObstacleGapMetres) is { } person ? MathF.Max(0f, person - ObstacleGapMetres) / StopSeconds : speed;

        if (physics.SphereCast(from, HalfWidth * 0.5f, way, out var wall, far, ~PeopleLayers))
        {
            // Turns the ball's travel into metres from the ride's front and allows half of
            // StopSeconds for them. A hit at 1.7 with half length 1.2 and half width 0.4 leaves
            // 0.7 metres, so 2 metres a second.
            free = MathF.Min(free, MathF.Max(0f, wall.Distance - HalfLength + (HalfWidth * 0.5f)) / (StopSeconds * 0.5f));
        }

        // If no deep water is ahead, the search returns its full range, which gives speed again
        // and so sets no limit.
        return CrossesWater || World.Live<TriggerSwimming>().Count == 0 ? free : MathF.Min(free, MetresToDeepWater(from, way, speed * StopSeconds) / StopSeconds);
    }

    private static void Tell(Avatar? who, string news)
    {
        if (news.Length > 0)
        {
            Onlookers.Tell(who, news);
        }
    }

    internal bool BlocksView(Vector3 eye, Vector3 seen, float size)
    {
        if (Vector3.DistanceSquared(eye, Chest) > ViewBlockingMetres * ViewBlockingMetres)
        {
            return false;
        }

        // Each axis is scaled by the ride's size, which makes the ride a ball with radius 1.
        var half = new Vector3(HalfWidth + 0.3f, Body.Height * 0.6f, HalfLength + 0.3f) * size;
        var turn = Quaternion.Inverse(Transform.Rotation);
        var (a, b) = (Vector3.Transform(eye - Chest, turn) / half, Vector3.Transform(seen - Chest, turn) / half);
        // Finds the point on the line of sight that is nearest to the ride's centre; the clamp
        // keeps it between the two ends. The least divisor avoids a division by zero when both
        // ends are at one place.
        float along = Math.Clamp(Vector3.Dot(-a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0f, 1f);
        return Vector3.Lerp(a, b, along).LengthSquared() < 1f;
    }

    private Vector3 Chest => Transform.Position + (Vector3.UnitY * MathF.Min(0.9f, Body.Height * 0.6f));

    /// <summary>Metres from the ride's front to the next person in a direction; null for none. A student there steps aside.</summary>
    private float? FindPersonAhead(Vector3 way, float far)
    {
        // The search starts HalfWidth behind the front, and the result is corrected for that. With
        // 1.2 and 0.4 it starts at 0.8, so a person found after 2 metres is 1.6 metres from the
        // front.
        float nose = MathF.Max(0f, HalfLength - HalfWidth);
        return Bystanders.MetresToPerson(Object, Chest + (way * nose), way, HalfWidth * 0.8f, far + HalfLength - nose) + nose - HalfLength;
    }

    /// <summary>Only water deeper than at the ride's present place counts. Otherwise a ride couldn't leave the water.</summary>
    private float MetresToDeepWater(Vector3 from, Vector3 way, float far)
    {
        float here = MathF.Max(FordDepthMetres, TriggerSwimming.DepthAt(World, Transform.Position));
        // Probes the ground in steps of one metre from the front, so the result is a whole number
        // of metres or far. A place where the ray finds no ground doesn't count as water.
        for (float dry = 0f; dry < far; dry++)
        {
            if (World.Get<PhysicsWorld>().Raycast(from + (way * (HalfLength + dry)), -Vector3.UnitY, out var ground, 8f, ~PeopleLayers)
                && TriggerSwimming.DepthAt(World, ground.Point) > here)
            {
                return dry;
            }
        }

        return far;
    }
}
