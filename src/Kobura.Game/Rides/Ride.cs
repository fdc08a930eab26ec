using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <summary>
/// Carries people where its driver wants. Its caller's game moves it, or its driver's game if it belongs to the map; all others show the place
/// received. It brakes for people and walls.
/// </summary>
public abstract class Ride : Carrier, ISteered
{
    /// <summary>By which things to ride are found.</summary>
    public const string Tag = "AI/Animal";

    // Seconds in which it can stop, and metres that it leaves free before people.
    private const float StopsIn = 0.7f, Respect = 0.5f;

    // Metres of water through which anything still goes.
    private const float Ford = 0.6f;

    private static readonly int People = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    // Seconds over which the speed of another player's ride is averaged, and metres before it that people always leave free.
    private const float Window = 0.1f, Clear = 0.7f;

    // Metres from an eye within which it hides what is behind it.
    private const float ViewFilled = 3.5f;

    private readonly List<(MeshRenderer Part, float Prominence)> _hidden = [];

    // Metres to the side at which it looks for a way round something. The side used last comes first.
    private static readonly float[] Asides = [0.4f, -0.4f, 0.8f, -0.8f, 1.3f, -1.3f];

    // Metres from its middle to posts that leave no way beside it.
    private const float Doorway = 1.6f;

    // Deeper than any place.
    private const float Abyss = -40f;

    private Vector3? _firm;
    private float _aside = 1f;
    private float _steered;
    private float _sinceMeasured;
    private Vector3 _last;

    /// <summary>The page of the action menu for its driver; empty for none.</summary>
    public abstract string Page { get; }

    /// <summary>The keys of its driver, and what they do now.</summary>
    public abstract IReadOnlyList<(string Action, string Text)> Keys { get; }

    /// <summary>The keys of its passengers.</summary>
    public virtual IReadOnlyList<(string Action, string Text)> KeysAlong => Rider.Along;

    public CharacterBody Body { get; private set; } = null!;

    public SceneObject? Driver => Saddles[0].Seat.Sitter;

    /// <summary>Somebody has already sat in front.</summary>
    internal bool HasBeenRidden { get; private set; }

    /// <summary>Its driver, or else its caller.</summary>
    internal Avatar? Host => Driver?.Get<Avatar>() ?? (Caller is { } caller ? Avatar.Of(World, caller.Number) : null);

    /// <summary>Numbers of the avatars invited to a seat, among what the room knows.</summary>
    internal HashSet<int> Guests { get; } = [];

    /// <summary>Hides it from view, but not its riders; its shadow stays.</summary>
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

    /// <summary>Whether this game moves it.</summary>
    public bool IsMine => View is { } view ? view.IsMine : Driver is not { } driver || driver.Get<Avatar>() is not { IsOwn: false };

    /// <summary>Water doesn't stop it.</summary>
    protected virtual bool CrossesWater => false;

    /// <summary>Metres a second along its way.</summary>
    protected float Speed { get; set; }

    /// <summary>Where the driver wants to go; its length says how fast, 1 being as fast as it can.</summary>
    protected Vector3 Wish { get; private set; }

    /// <summary>Does what the key for striking does while riding.</summary>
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

    /// <summary>What others read after the name at getting on in front, getting off there, and taking a passenger along; empty for nothing.</summary>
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

    /// <summary>What bumps into things; it is as long as it is wide, and <see cref="HalfLength"/> says how far nose and back stand out.</summary>
    protected abstract CharacterBody MakeBody();

    /// <summary>Nobody walks through that part of it either.</summary>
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

    /// <summary>Brings a ride that has fallen through the ground back to its last safe place, with all its riders.</summary>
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

    /// <summary>For a ride that another game moves: measures its speed, and moves this game's students out of its way.</summary>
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
            Meet(Transform.Forward, Respect + Clear + (Body.Velocity.Length() * StopsIn));
        }
    }

    /// <summary>Goes on for a moment: by <see cref="Wish"/>, with <see cref="Speed"/>.</summary>
    protected abstract void Move(float seconds);

    /// <summary>Turns towards the wish, no faster than it can, and says how much of the speed is right meanwhile.</summary>
    protected float TurnTo(Vector3 wish, float degreesASecond, float seconds)
    {
        float off = Angles.Difference(Transform.WorldAngles.Y, MathF.Atan2(wish.X, wish.Z) * 180f / MathF.PI);
        float by = Math.Clamp(off, -degreesASecond * seconds, degreesASecond * seconds);
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, by * MathF.PI / 180f) * Transform.Rotation;
        return Math.Clamp(1.15f - (MathF.Abs(off) / 100f), 0.2f, 1f);
    }

    /// <summary>Where to go for a wish that leads against a post or a corner: aside, if the way is free beside it.</summary>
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

    /// <summary>Whether there is no way round it, on either side.</summary>
    protected bool IsBetweenPosts
    {
        get
        {
            var physics = World.Get<PhysicsWorld>();
            return physics.Raycast(Chest, Transform.Right, out _, Doorway, ~People) && physics.Raycast(Chest, -Transform.Right, out _, Doorway, ~People);
        }
    }

    private bool IsFree(Vector3 from, Vector3 way, float far) => !World.Get<PhysicsWorld>().SphereCast(from, HalfWidth * 0.9f, way, out _, far, ~People);

    /// <summary>Comes nearer to a speed, but never faster into people or walls than it can stop.</summary>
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

    /// <summary>The speed at which it can still stop before what stands in its way. People step aside.</summary>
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

    /// <summary>Whether it fills the view from one place to another one, near the first.</summary>
    /// <param name="size">1 for as large as it is.</param>
    internal bool IsBetween(Vector3 eye, Vector3 seen, float size)
    {
        if (Vector3.DistanceSquared(eye, Chest) > ViewFilled * ViewFilled)
        {
            return false;
        }

        // From there it is a ball, as long as the ride is long.
        var half = new Vector3(HalfWidth + 0.3f, Body.Height * 0.6f, HalfLength + 0.3f) * size;
        var turn = Quaternion.Inverse(Transform.Rotation);
        var (a, b) = (Vector3.Transform(eye - Chest, turn) / half, Vector3.Transform(seen - Chest, turn) / half);
        float along = Math.Clamp(Vector3.Dot(-a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0f, 1f);
        return Vector3.Lerp(a, b, along).LengthSquared() < 1f;
    }

    private Vector3 Chest => Transform.Position + (Vector3.UnitY * MathF.Min(0.9f, Body.Height * 0.6f));

    /// <summary>How far from its nose the next person on that way stands; null for none. People right beside it aren't in the way.</summary>
    private float? Meet(Vector3 way, float far)
    {
        float nose = MathF.Max(0f, HalfLength - HalfWidth);
        return Bystanders.Ahead(Object, Chest + (way * nose), way, HalfWidth * 0.8f, far + HalfLength - nose) + nose - HalfLength;
    }

    /// <summary>Metres before it to where the ground lies deep under water, deeper than where it is now: out of the water it always comes.</summary>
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
