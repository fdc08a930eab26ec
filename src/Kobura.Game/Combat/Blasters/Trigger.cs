using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

/// <summary>
/// Aims and fires the blaster in an avatar's hands, visible to all players. The shooter's own game decides what a shot hits: see
/// <see cref="Aiming"/>.
/// </summary>
[PartOf(Home.Avatar, Order = 1)]
public sealed class Trigger : AvatarPart, IShown
{
    public const float Farthest = 450f;

    private const float MarkSeen = 60f;

    private const float Sways = 0.8f, Jumps = 7f;

    private const float Calms = 0.09f;

    private const float Bends = 0.75f;

    private const float Ducks = 0.4f, Straightens = 0.3f;

    private const float Depth = 0.16f;

    private const float Elbows = 0.2f;

    private const float Chest = 0.9f;

    private const float FineYaw = 4f;

    private const double Remembered = 0.6;

    private const float Knees = 0.6f, Feet = 0.45f;

    private readonly List<Laser> _lights = [];
    private Transform? _spine, _hand, _arm;
    private Color _color = Color.White;
    private float _pitch, _yaw;
    private Transform? _met;
    private double _metUntil;
    private float _jump;
    private float _duck;
    private float _time;
    private float _untilShot;
    private float _untilDone;

    public bool IsUp { get; private set; }

    public bool IsDucked { get; set; }

    public bool IsPulled { get; set; }

    public float Sway { get; set; } = 1f;

    /// <summary>Null for plain paint.</summary>
    public PaintKind? Paint { get; set; }

    /// <summary>Another player's point is known only for a moment after a hit.</summary>
    internal Vector3? Goal { get; set; }

    private CarriedTool? Tool => Object.Get<ToolBelt>()?.InHand;

    private bool IsSeen => IsOwn || !Disguise.Conceals(Object);

    int IShown.Length => 6;

    void IShown.Note(Span<byte> into)
    {
        into[0] = (byte)((IsUp ? 1 : 0) | (IsPulled ? 2 : 0) | (IsDucked ? 4 : 0) | ((Paint is { } kind ? (int)kind + 1 : 0) << 3));
        into[1] = (byte)(sbyte)Math.Clamp(_pitch, -90f, 90f);
        (into[2], into[3], into[4]) = (_color.R, _color.G, _color.B);
        into[5] = (byte)(sbyte)Math.Clamp(_yaw * FineYaw, sbyte.MinValue, sbyte.MaxValue);
    }

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        int paint = (told[0] >> 3) - 1;
        Paint = paint >= 0 && Enum.IsDefined((PaintKind)paint) ? (PaintKind)paint : null;
        (IsPulled, IsDucked, _pitch, _color) = ((told[0] & 2) > 0, (told[0] & 4) > 0, (sbyte)told[1], new Color(told[2], told[3], told[4]));
        _yaw = (sbyte)told[5] / FineYaw;
        Goal = World.Time.Now < _metUntil && _met is { Object.IsDestroyed: false } met ? met.Point(Vector3.UnitY * Chest) : null;
        Raise((told[0] & 1) > 0);
    }

    internal void Meet(Transform whom) => (_met, _metUntil) = (whom, World.Time.Now + Remembered);

    public void Raise(bool isUp)
    {
        if (IsUp == isUp)
        {
            return;
        }

        IsUp = isUp;
        if (IsOwn)
        {
            _color = Color.FromHex(SaveGame.Instance.newJSON.jsonConfig.LASER_COLOR_HEX);
        }

        if (!isUp)
        {
            (IsPulled, Goal, _jump) = (false, null, 0f);
            PutOutLights();
        }
    }

    internal void Shoot(CarriedTool tool)
    {
        var barrel = tool.Barrel!;
        AudioManagerArchive.Instance.PlayAt(tool.Sound, Transform.Position);
        _jump = MathF.Min(1.5f, _jump + barrel.Recoil);
        if (IsOwn && !tool.NeedsLoading && Object.Get<ToolBelt>()?.ThingInHand is { } thing)
        {
            EmptyCapsule.Throw(thing, barrel.Beams > 1);
        }

        if (Body.m_Animator is { } animator)
        {
            animator.SetLayerWeight(PersonController.Recoil, barrel.Recoil);
            animator.SetFloat("ai/MyShootingRecoilSpeed", barrel.Speed);
            animator.SetBool("ai/shoot/shootRifle", true);
            _untilDone = 0.1f;
        }
    }

    internal void Mark(CarriedTool tool, CastHit hit, Vector3 way, PaintKind? paint)
    {
        if (tool.NeedsLoading)
        {
            Dart.Shoot(hit.Object, Mouth(tool.Barrel!, out _), hit.Point);
        }
        else
        {
            Splashes.Of(World).Hit(hit.Point - (way * 0.05f), way, ColorOf(paint));
        }
    }

    internal bool Meets(Barrel barrel, int beam, out CastHit hit, out Vector3 way)
    {
        var mouth = Mouth(barrel, out var turn);
        way = Vector3.Transform(Vector3.UnitZ, turn * barrel.Aside(beam));
        var chest = Transform.Position + (Transform.Up * (Chest * Transform.WorldScale.Y));

        float length = Vector3.Distance(chest, mouth);

        // If the barrel sticks through a wall, the shot hits the wall.
        return IsOverCreep(mouth, out hit)
            || (World.Get<PhysicsWorld>().SphereCast(chest, Elbows, mouth - chest, out hit, length) && !IsRoomOfPuppet(hit.Collider) && Life.Of(hit.Collider) is not null)
            || Finds(chest, mouth - chest, length, out hit) || Finds(mouth, way, Farthest, out hit);
    }

    /// <summary>A creep at the feet is hard to aim at, so a barrel held over it counts as a hit.</summary>
    private bool IsOverCreep(Vector3 mouth, out CastHit hit)
    {
        hit = default;
        var along = (mouth - Transform.Position) with { Y = 0f };
        foreach (var it in World.Live<Creep>())
        {
            var to = it.Transform.Position - Transform.Position;
            var beside = (to with { Y = 0f }) - (along * Math.Clamp(Vector3.Dot(to, along) / along.LengthSquared(), 0f, 1f));
            if (IsOwn && MathF.Abs(to.Y) < Knees && beside.Length() < Feet && it.Object.Get<CharacterBody>() is { } body)
            {
                var middle = it.Transform.Position + (Transform.Up * (Knees / 2f));
                hit = new CastHit(middle, Transform.Up, Vector3.Distance(mouth, middle), body);
                return true;
            }
        }

        return false;
    }

    private static bool IsRoomOfPuppet(Collider met) => met is CharacterBody && met.Object.Get<Puppet>() is not null;

    /// <summary>Puppets are hit at their parts, not at the capsule with which they walk.</summary>
    private bool Finds(Vector3 from, Vector3 way, float distance, out CastHit hit)
    {
        way = Vector3.Normalize(way);
        for (float left = distance; World.Get<PhysicsWorld>().Raycast(from, way, out hit, left);)
        {
            if (!IsRoomOfPuppet(hit.Collider))
            {
                return true;
            }

            // A ray ignores the collider in which it starts.
            float passed = hit.Distance + 0.005f;
            (from, left) = (from + (way * passed), left - passed);
        }

        return false;
    }

    protected override void OnStart()
    {
        var bones = Object.Get<Skeleton>();
        (_spine, _hand, _arm) = (bones?["Spine2"], bones?["RightHand"], bones?["RightForeArm"]);
    }

    protected override void OnFrame(float seconds)
    {
        _time += seconds;
        IsDucked &= Tool?.Barrel is not null;
        float change = Math.Clamp((IsDucked ? 1f : 0f) - _duck, -seconds / Straightens, seconds / Ducks);
        if (change != 0f)
        {
            _duck += change;
            Object.Get<PlantedFeet>()?.Ducks = _duck * Depth;
        }

        _jump *= MathF.Exp(-seconds * 0.7f / Calms);
        if (_untilDone > 0f && (_untilDone -= seconds) <= 0f)
        {
            Body.m_Animator?.SetBool("ai/shoot/shootRifle", false);
        }

        _untilShot -= seconds;
        if (!IsOwn && IsUp && IsPulled && _untilShot <= 0f && Tool is { Barrel: { } barrel } tool && IsSeen)
        {
            _untilShot = tool.Pause;
            Shoot(tool);
            if (Meets(barrel, 0, out var hit, out var way) && hit.Distance < MarkSeen)
            {
                Mark(tool, hit, way, Paint);
            }
        }
    }

    /// <summary>Runs after the animator, which has posed the arms for looking straight ahead.</summary>
    protected override void OnLateFrame(float seconds)
    {
        if (!IsUp || Tool is not { Barrel: { } barrel } || Object.Get<ToolBelt>()!.ThingInHand is not { } thing)
        {
            return;
        }

        var ahead = Transform.Forward;
        if (Goal is { } goal)
        {
            var way = goal - (thing.Transform.Position + (Transform.Up * 0.08f));
            _pitch = -MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * 180f / MathF.PI;
            ahead = way with { Y = 0f };
            _yaw = MathF.Atan2(Vector3.Dot(way, Transform.Right), Vector3.Dot(way, Transform.Forward)) * 180f / MathF.PI;
        }
        else
        {
            ahead = Vector3.Transform(ahead, Angles.ToRotation(0f, _yaw, 0f));
        }

        if (_spine is not null)
        {
            _spine.Rotation = Quaternion.CreateFromAxisAngle(Transform.Right, _pitch * Bends * MathF.PI / 180f) * _spine.Rotation;
        }

        float sway = barrel.Weight * Sway * Sways;
        thing.Transform.Rotation = Angles.Look(ahead.LengthSquared() > 1e-4f ? ahead : Transform.Forward)
            * Angles.ToRotation(_pitch + (sway * Wave(0.9f)) - (_jump * Jumps), sway * Wave(0.53f), 0f);
        if (_hand is not null && _arm is not null)
        {
            // The grip lies in the palm, a little beyond the wrist.
            thing.Transform.Position = _hand.Position + (Vector3.Normalize(_hand.Position - _arm.Position) * 0.05f) + (thing.Transform.Up * 0.03f);
        }

        ShowLights(barrel);
    }

    internal static Color? ColorOf(PaintKind? paint) => paint switch
    {
        PaintKind.Power => Color.FromHex("#F6FF00"),
        PaintKind.Fire => Color.FromHex("#FF7A3C"),
        PaintKind.Shock => Color.FromHex("#55DEFF"),
        _ => null,
    };

    private float Wave(float speed) => (MathF.Sin(_time * speed * 2.1f) + (0.6f * MathF.Sin(_time * speed * 5.3f)) + (0.25f * MathF.Sin(_time * speed * 11.9f))) / 1.3f;

    private Vector3 Mouth(Barrel barrel, out Quaternion turn)
    {
        var thing = Object.Get<ToolBelt>()!.ThingInHand!.Transform;
        turn = thing.Rotation;
        return thing.Position + Vector3.Transform(new Vector3(0f, 0.07f, barrel.Length), turn);
    }

    private void ShowLights(Barrel barrel)
    {
        if (!IsSeen)
        {
            PutOutLights();
            return;
        }

        while (_lights.Count < barrel.Beams)
        {
            _lights.Add(World.Create("Laser").Add<Laser>(l => l.Color = _color));
        }

        for (int i = 0; i < _lights.Count; i++)
        {
            var mouth = Mouth(barrel, out _);
            _lights[i].Show(
                mouth, Meets(barrel, i, out var hit, out var way) && hit.Point != mouth ? Vector3.Normalize(hit.Point - mouth) : way,
                hit.Collider is null ? Farthest : Vector3.Distance(mouth, hit.Point));
        }
    }

    private void PutOutLights()
    {
        _lights.ForEach(static l => l.Object.Destroy());
        _lights.Clear();
    }

    protected override void OnDestroy() => Raise(false);
}
