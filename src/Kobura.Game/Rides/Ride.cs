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

    private const float StopsIn = 0.7f;

    private const float Respect = 0.5f;

    private const float Ford = 0.6f;

    private static readonly int People = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    private const float Window = 0.1f;

    private const float Clear = 0.7f;

    private const float ViewFilled = 3.5f;

    private readonly List<(MeshRenderer Part, float Prominence)> _hidden = [];

    private static readonly float[] Asides = [0.4f, -0.4f, 0.8f, -0.8f, 1.3f, -1.3f];

    private const float Doorway = 1.6f;

    private const float Abyss = -40f;

    private Vector3? _firm;
    private float _aside = 1f;
    private float _steered;
    private float _sinceMeasured;
    private Vector3 _last;

    /// <summary>The page of the action menu for the driver; empty for none.</summary>
    public abstract string Page { get; }

    public abstract IReadOnlyList<(string Action, string Text)> Keys { get; }

    public virtual IReadOnlyList<(string Action, string Text)> KeysAlong => Rider.Along;

    public CharacterBody Body { get; private set; } = null!;

    public SceneObject? Driver => Saddles[0].Seat.Sitter;

    internal bool HasBeenRidden { get; private set; }

    internal Avatar? Host => Driver?.Get<Avatar>() ?? (Caller is { } caller ? Avatar.Of(World, caller.Number) : null);

    internal HashSet<int> Guests { get; } = [];

    internal bool IsHidden
    {
        get => _hidden.Count > 0;
        set
        {
            if (value == IsHidden)
            {
                return;
            }

            if (value)
            {
                _hidden.AddRange(Object.AllBelow<MeshRenderer>().Select(static p => (p, p.Prominence)));
            }

            foreach (var (part, prominence) in _hidden)
            {
                part.Prominence = value ? 0f : prominence;
            }

            if (!value)
            {
                _hidden.Clear();
            }
        }
    }

    /// <summary>Whether this game moves the ride.</summary>
    public bool IsMine => View is { } view ? view.IsMine : Driver is not { } driver || driver.Get<Avatar>() is not { IsOwn: false };

    protected virtual bool CrossesWater => false;

    protected float Speed { get; set; }

    /// <summary>Length 1 asks for the highest speed.</summary>
    protected Vector3 Wish { get; private set; }

    /// <summary>The action of the strike key during the ride.</summary>
    public virtual void Act()
    {
    }

    public virtual void Steer(Vector3 wish, bool jumps, float seconds)
    {
        (Wish, _steered) = (wish, 0.1f);
        if (jumps)
        {
            Jump();
        }
    }

    /// <summary>Messages after the driver's name; empty for none.</summary>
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
        if (HalfLength - HalfWidth is > 0.3f and var end)
        {
            Block(Object, new Vector3(0f, 0f, end), HalfWidth * 0.95f, Body.Height * 0.8f);
            Block(Object, new Vector3(0f, 0f, -end), HalfWidth * 0.95f, Body.Height * 0.8f);
        }
    }

    /// <summary>Makes the round body of the middle. Long rides get two more, in front and behind.</summary>
    protected abstract CharacterBody MakeBody();

    protected void Block(SceneObject part, Vector3 at, float radius, float height)
    {
        var hull = part.AddChild("Hull", at);
        hull.Layer = Object.Layer;
        World.Get<PhysicsWorld>().Ignore(Body, hull.Add<CharacterBody>(b => (b.IsSimple, b.Radius, b.Height) = (true, radius, height)));
    }

    protected override void OnPhysicsStep(float seconds)
    {
        Body.IsSimple = !IsMine;
        if (!IsMine)
        {
            Heed(seconds);
            return;
        }

        _steered -= seconds;
        if (_steered <= 0f)
        {
            Wish = Vector3.Zero;
        }

        Move(seconds);
        StayInWorld();
    }

    private void StayInWorld()
    {
        if (Body.OnGround && Transform.Position.Y > Abyss)
        {
            _firm = Transform.Position;
        }
        else if (_firm is { } firm && Body.Gravity is null && Transform.Position.Y < Abyss)
        {
            (Transform.Position, Body.Momentum) = (firm + (Vector3.UnitY * 0.3f), Vector3.Zero);
        }
    }

    private void Heed(float seconds)
    {
        _sinceMeasured += seconds;
        if (_sinceMeasured < Window)
        {
            return;
        }

        var way = Transform.Position - _last;
        Body.Velocity = way.Length() < HalfLength * 2f ? way / _sinceMeasured : Vector3.Zero;
        (_last, _sinceMeasured) = (Transform.Position, 0f);
        if (Driver is not null)
        {
            // This game's students step aside.
            Meet(Transform.Forward, Respect + Clear + (Body.Velocity.Length() * StopsIn));
        }
    }

    protected abstract void Move(float seconds);

    /// <summary>Returns the share of the speed that suits the turn.</summary>
    protected float TurnTo(Vector3 wish, float degreesASecond, float seconds)
    {
        float off = Angles.Difference(Transform.WorldAngles.Y, MathF.Atan2(wish.X, wish.Z) * 180f / MathF.PI);
        float by = Math.Clamp(off, -degreesASecond * seconds, degreesASecond * seconds);
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, by * MathF.PI / 180f) * Transform.Rotation;
        return Math.Clamp(1.15f - (MathF.Abs(off) / 100f), 0.2f, 1f);
    }

    protected Vector3 PastPosts(Vector3 wish)
    {
        float length = wish.Length();
        if (length < 0.1f)
        {
            return wish;
        }

        var (ahead, right) = (wish / length, Vector3.Normalize(Vector3.Cross(wish, Vector3.UnitY)));
        if (IsFree(Chest, ahead, HalfLength + Respect))
        {
            return wish;
        }

        foreach (float step in Asides)
        {
            float aside = step * _aside;
            if (IsFree(Chest, right * MathF.Sign(aside), MathF.Abs(aside)) && IsFree(Chest + (right * aside), ahead, HalfLength + Respect))
            {
                _aside = step < 0f ? -_aside : _aside;
                return Vector3.Normalize(ahead + (right * aside)) * length;
            }
        }

        return wish;
    }

    protected bool IsBetweenPosts
    {
        get
        {
            var physics = World.Get<PhysicsWorld>();
            return physics.Raycast(Chest, Transform.Right, out _, Doorway, ~People) && physics.Raycast(Chest, -Transform.Right, out _, Doorway, ~People);
        }
    }

    private bool IsFree(Vector3 from, Vector3 way, float far) => !World.Get<PhysicsWorld>().SphereCast(from, HalfWidth * 0.9f, way, out _, far, ~People);

    /// <param name="gains">Metres a second that the ride gains each second.</param>
    /// <param name="loses">Metres a second that the ride loses each second.</param>
    protected void Reach(float speed, float gains, float loses, float seconds)
    {
        if (speed == 0f && Speed == 0f)
        {
            return;
        }

        float free = Free(Transform.Forward * (speed < 0f ? -1f : 1f), MathF.Max(MathF.Abs(speed), MathF.Abs(Speed)));
        speed = Math.Clamp(speed, -free, free);
        float by = speed - Speed;
        Speed += MathF.Abs(speed) < MathF.Abs(Speed) ? Math.Clamp(by, -loses * seconds, loses * seconds) : Math.Clamp(by, -gains * seconds, gains * seconds);
        Speed = Math.Clamp(Speed, -free - 1f, free + 1f);
    }

    private float Free(Vector3 way, float speed)
    {
        var physics = World.Get<PhysicsWorld>();
        float far = HalfLength + (speed * StopsIn) + Respect;
        var from = Chest;
        float free = Meet(way, (speed * StopsIn) + Respect) is { } person ? MathF.Max(0f, person - Respect) / StopsIn : speed;

        if (physics.SphereCast(from, HalfWidth * 0.5f, way, out var wall, far, ~People))
        {
            free = MathF.Min(free, MathF.Max(0f, wall.Distance - HalfLength + (HalfWidth * 0.5f)) / (StopsIn * 0.5f));
        }

        return CrossesWater || World.Live<TriggerSwimming>().Count == 0 ? free : MathF.Min(free, Shore(from, way, speed * StopsIn) / StopsIn);
    }

    private static void Tell(Avatar? who, string news)
    {
        if (news.Length > 0)
        {
            Onlookers.Read(who, news);
        }
    }

    /// <param name="size">Factor by which the ride counts as larger.</param>
    internal bool IsBetween(Vector3 eye, Vector3 seen, float size)
    {
        if (Vector3.DistanceSquared(eye, Chest) > ViewFilled * ViewFilled)
        {
            return false;
        }

        // In a space scaled by its size the ride is a ball.
        var half = new Vector3(HalfWidth + 0.3f, Body.Height * 0.6f, HalfLength + 0.3f) * size;
        var turn = Quaternion.Inverse(Transform.Rotation);
        var (a, b) = (Vector3.Transform(eye - Chest, turn) / half, Vector3.Transform(seen - Chest, turn) / half);
        float along = Math.Clamp(Vector3.Dot(-a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0f, 1f);
        return Vector3.Lerp(a, b, along).LengthSquared() < 1f;
    }

    private Vector3 Chest => Transform.Position + (Vector3.UnitY * MathF.Min(0.9f, Body.Height * 0.6f));

    /// <summary>Metres from the ride's front to the next person on a way; null for none. A student there steps aside.</summary>
    private float? Meet(Vector3 way, float far)
    {
        float nose = MathF.Max(0f, HalfLength - HalfWidth);
        return Bystanders.Ahead(Object, Chest + (way * nose), way, HalfWidth * 0.8f, far + HalfLength - nose) + nose - HalfLength;
    }

    /// <summary>Water that isn't deeper than here doesn't count, so that a ride can leave the water.</summary>
    private float Shore(Vector3 from, Vector3 way, float far)
    {
        float here = MathF.Max(Ford, TriggerSwimming.DepthAt(World, Transform.Position));
        for (float dry = 0f; dry < far; dry++)
        {
            if (World.Get<PhysicsWorld>().Raycast(from + (way * (HalfLength + dry)), -Vector3.UnitY, out var ground, 8f, ~People)
                && TriggerSwimming.DepthAt(World, ground.Point) > here)
            {
                return dry;
            }
        }

        return far;
    }
}
