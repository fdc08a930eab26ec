/*
 * Poses a raised blaster, draws its light beams and finds what a beam hits. OnFrame eases ducking
 * and recoil and replays the shots of other players' avatars; OnLateFrame then bends the spine,
 * turns the blaster and lays the lights along the results of FindHit. Angles, colour, paint and
 * flags travel through Note and Show, which must agree on the same six bytes. Raise switches
 * between the two states, and lowering puts out the lights. The muzzle can be asked for only while
 * a thing is in the hand.
 */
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

/// <summary>The shooter's own game decides what a shot hits: see <see cref="Aiming"/>.</summary>
[PartOf(Home.Avatar, Order = 1)]
public sealed class Trigger : AvatarPart, IShown
{
    /// <summary>
    /// Reach of a beam from the muzzle, and also the length of a light that meets nothing.
    /// </summary>
    public const float RangeMetres = 450f;

    private const float VisiblePaintMetres = 60f;

    private const float SwayDegrees = 0.8f, RecoilDegrees = 7f;

    private const float RecoilHalfLifeSeconds = 0.09f;

    private const float BackBendShare = 0.75f;

    private const float DuckSeconds = 0.4f, StandUpSeconds = 0.3f;

    private const float DuckMetres = 0.16f;

    private const float CloseHitRadiusMetres = 0.2f;

    private const float ChestHeightMetres = 0.9f;

    /// <summary>
    /// Quarter degrees let a signed byte carry -32 to 31.75 degrees.
    /// </summary>
    private const float YawStepsPerDegree = 4f;

    private const double ReportedTargetSeconds = 0.6;

    private const float CreepHeightMetres = 0.6f, CreepHitMetres = 0.45f;

    private readonly List<Laser> _lights = [];
    private Transform? _spine, _hand, _arm;
    private Color _color = Color.White;
    private float _pitch, _yaw;
    /// <summary>
    /// Set by RememberTarget and turned into AimPoint by the next Show, as long as the time in
    /// _reportedUntil hasn't passed.
    /// </summary>
    private Transform? _reportedTarget;
    private double _reportedUntil;
    private float _recoil;
    private float _duckShare;
    private float _swaySeconds;
    private float _secondsToShot;
    private float _shootPoseSeconds;

    public bool IsRaised { get; private set; }

    public bool IsDucked { get; set; }

    public bool IsPulled { get; set; }

    public float SwayFactor { get; set; } = 1f;

    /// <summary>Null for plain paint.</summary>
    public PaintKind? Paint { get; set; }

    /// <summary>For other players' avatars, this is known only for a moment after a hit.</summary>
    internal Vector3? AimPoint { get; set; }

    private CarriedTool? Tool => Object.Get<ToolBelt>()?.InHand;

    private bool IsSeen => IsOwn || !Disguise.IsInvisible(Object);

    int IShown.Length => 6;

    void IShown.Note(Span<byte> into)
    {
        // Bits 0 to 2 hold the flags, and the bits from 3 up hold the paint plus one, so that 0
        // can mean plain paint. Raised and pulled with paint value 1 gives 1 + 2 + (2 << 3) = 19.
        into[0] = (byte)((IsRaised ? 1 : 0) | (IsPulled ? 2 : 0) | (IsDucked ? 4 : 0) | ((Paint is { } kind ? (int)kind + 1 : 0) << 3));
        // The cast cuts the pitch to whole degrees; passing through sbyte keeps the sign for Show.
        into[1] = (byte)(sbyte)Math.Clamp(_pitch, -90f, 90f);
        (into[2], into[3], into[4]) = (_color.R, _color.G, _color.B);
        // A yaw of 10 degrees is sent as 40; one of 50 would be 200 and is held at 127, which Show
        // reads as 31.75.
        into[5] = (byte)(sbyte)Math.Clamp(_yaw * YawStepsPerDegree, sbyte.MinValue, sbyte.MaxValue);
    }

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        int paint = (told[0] >> 3) - 1;
        // A number that is no PaintKind counts as plain paint.
        Paint = paint >= 0 && Enum.IsDefined((PaintKind)paint) ? (PaintKind)paint : null;
        (IsPulled, IsDucked, _pitch, _color) = ((told[0] & 2) > 0, (told[0] & 4) > 0, (sbyte)told[1], new Color(told[2], told[3], told[4]));
        _yaw = (sbyte)told[5] / YawStepsPerDegree;
        AimPoint = World.Time.Now < _reportedUntil && _reportedTarget is { Object.IsDestroyed: false } met ? met.Point(Vector3.UnitY * ChestHeightMetres) : null;
        // Comes last, because lowering the blaster clears the pull and the aim point that were set
        // just above.
        Raise((told[0] & 1) > 0);
    }

    internal void RememberTarget(Transform whom) => (_reportedTarget, _reportedUntil) = (whom, World.Time.Now + ReportedTargetSeconds);

    public void Raise(bool isUp)
    {
        // Acts on changes alone, so it can be called with the same value again and again.
        if (IsRaised == isUp)
        {
            return;
        }

        IsRaised = isUp;
        // Other avatars get their colour from Show instead.
        if (IsOwn)
        {
            _color = Color.FromHex(SaveGame.Instance.newJSON.jsonConfig.LASER_COLOR_HEX);
        }

        if (!isUp)
        {
            (IsPulled, AimPoint, _recoil) = (false, null, 0f);
            PutOutLights();
        }
    }

    /// <summary>
    /// Gives a shot its sound, recoil and pose but decides no hit; that is the work of FindHit. The
    /// tool must have a barrel.
    /// </summary>
    internal void Shoot(CarriedTool tool)
    {
        var barrel = tool.Barrel!;
        AudioManagerArchive.Instance.PlayAt(tool.Sound, Transform.Position);
        // The cap keeps quick shots from adding up without end: 1.5 * 7 degrees lifts the barrel
        // by 10.5 degrees at most.
        _recoil = MathF.Min(1.5f, _recoil + barrel.Recoil);
        if (IsOwn && !tool.NeedsLoading && Object.Get<ToolBelt>()?.ThingInHand is { } thing)
        {
            EmptyCapsule.Throw(thing, barrel.Beams > 1);
        }

        if (Body.m_Animator is { } animator)
        {
            animator.SetLayerWeight(PersonController.RecoilLayer, barrel.Recoil);
            animator.SetFloat("ai/MyShootingRecoilSpeed", barrel.RecoilSpeedFactor);
            animator.SetBool("ai/shoot/shootRifle", true);
            // OnFrame counts this down and then switches the shooting pose off again.
            _shootPoseSeconds = 0.1f;
        }
    }

    internal void ShowHit(CarriedTool tool, CastHit hit, Vector3 way, PaintKind? paint)
    {
        if (tool.NeedsLoading)
        {
            Dart.Shoot(hit.Object, MuzzleOf(tool.Barrel!, out _), hit.Point);
        }
        else
        {
            // Starts 5 cm before the hit point, against the beam's direction, so the splash
            // doesn't begin inside the surface.
            Splashes.Of(World).Hit(hit.Point - (way * 0.05f), way, ColorOf(paint));
        }
    }

    /// <summary>
    /// Takes the first success of four tests: a creep under the barrel, something with Life close
    /// to the line from chest to muzzle, a thin ray along that line, and last the beam itself. The
    /// order lets near things win over what lies beyond the muzzle. The way returned is the beam's
    /// direction, even if an earlier test found the hit.
    /// </summary>
    internal bool FindHit(Barrel barrel, int beam, out CastHit hit, out Vector3 way)
    {
        var mouth = MuzzleOf(barrel, out var turn);
        way = Vector3.Transform(Vector3.UnitZ, turn * barrel.BeamRotation(beam));
        var chest = Transform.Position + (Transform.Up * (ChestHeightMetres * Transform.WorldScale.Y));

        float length = Vector3.Distance(chest, mouth);

        // The ray from the chest to the muzzle finds a wall through which the barrel sticks.
        return IsOverCreep(mouth, out hit)
            || (World.Get<PhysicsWorld>().SphereCast(chest, CloseHitRadiusMetres, mouth - chest, out hit, length) && !IsPuppetCapsule(hit.Collider) && Life.Of(hit.Collider) is not null)
            || CastRay(chest, mouth - chest, length, out hit) || CastRay(mouth, way, RangeMetres, out hit);
    }

    /// <summary>A creep at the feet is hard to aim at, so a barrel held over it counts as a hit.</summary>
    private bool IsOverCreep(Vector3 mouth, out CastHit hit)
    {
        hit = default;
        var along = (mouth - Transform.Position) with { Y = 0f };
        foreach (var it in World.Live<Creep>())
        {
            var to = it.Transform.Position - Transform.Position;
            // Distance on the ground from the creep to the nearest point of the line from avatar
            // to muzzle. With a barrel reaching 1 m ahead and a creep 0.5 m ahead and 0.3 m aside,
            // the share is 0.5 and the distance 0.3, which is under 0.45 and counts.
            var beside = (to with { Y = 0f }) - (along * Math.Clamp(Vector3.Dot(to, along) / along.LengthSquared(), 0f, 1f));
            if (IsOwn && MathF.Abs(to.Y) < CreepHeightMetres && beside.Length() < CreepHitMetres && it.Object.Get<CharacterBody>() is { } body)
            {
                var middle = it.Transform.Position + (Transform.Up * (CreepHeightMetres / 2f));
                hit = new CastHit(middle, Transform.Up, Vector3.Distance(mouth, middle), body);
                return true;
            }
        }

        return false;
    }

    private static bool IsPuppetCapsule(Collider met) => met is CharacterBody && met.Object.Get<Puppet>() is not null;

    /// <summary>Puppets are hit at their parts, not at the capsule with which they walk.</summary>
    private bool CastRay(Vector3 from, Vector3 way, float distance, out CastHit hit)
    {
        way = Vector3.Normalize(way);
        // Goes on behind each puppet capsule with the length that is left: a capsule met at 2 m of
        // 450 leads to a new ray from 2.005 m with 447.995 m to go. The hit's distance then counts
        // from that new start.
        for (float left = distance; World.Get<PhysicsWorld>().Raycast(from, way, out hit, left);)
        {
            if (!IsPuppetCapsule(hit.Collider))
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
        // Without a skeleton the three bones stay null, and OnLateFrame leaves out the steps that
        // need them.
        var bones = Object.Get<Skeleton>();
        (_spine, _hand, _arm) = (bones?["Spine2"], bones?["RightHand"], bones?["RightForeArm"]);
    }

    protected override void OnFrame(float seconds)
    {
        _swaySeconds += seconds;
        // Ducking ends as soon as the hand holds no tool with a barrel.
        IsDucked &= Tool?.Barrel is not null;
        // Limits the step by the frame's length: in 0.1 s the share grows by 0.25 when ducking and
        // shrinks by 0.33 when standing up.
        float change = Math.Clamp((IsDucked ? 1f : 0f) - _duckShare, -seconds / StandUpSeconds, seconds / DuckSeconds);
        if (change != 0f)
        {
            _duckShare += change;
            Object.Get<PlantedFeet>()?.DuckMetres = _duckShare * DuckMetres;
        }

        // 0.7 is close to the natural logarithm of 2, so about half the recoil is left after 0.09
        // s, whatever the frame rate.
        _recoil *= MathF.Exp(-seconds * 0.7f / RecoilHalfLifeSeconds);
        // The subtraction inside the test makes this true in just the one frame in which the pose
        // runs out.
        if (_shootPoseSeconds > 0f && (_shootPoseSeconds -= seconds) <= 0f)
        {
            Body.m_Animator?.SetBool("ai/shoot/shootRifle", false);
        }

        _secondsToShot -= seconds;
        // Repeats another player's shots at the tool's own pace for as long as the trigger is told
        // to be pulled. This shows sound, pose and paint, and deals no damage here.
        if (!IsOwn && IsRaised && IsPulled && _secondsToShot <= 0f && Tool is { Barrel: { } barrel } tool && IsSeen)
        {
            _secondsToShot = tool.PauseSeconds;
            Shoot(tool);
            // Paint is shown for the first beam alone, even if the barrel has more.
            if (FindHit(barrel, 0, out var hit, out var way) && hit.Distance < VisiblePaintMetres)
            {
                ShowHit(tool, hit, way, Paint);
            }
        }
    }

    /// <summary>Runs after the animator, which has posed the arms for looking straight ahead.</summary>
    protected override void OnLateFrame(float seconds)
    {
        if (!IsRaised || Tool is not { Barrel: { } barrel } || Object.Get<ToolBelt>()!.ThingInHand is not { } thing)
        {
            return;
        }

        var ahead = Transform.Forward;
        if (AimPoint is { } goal)
        {
            var way = goal - (thing.Transform.Position + (Transform.Up * 0.08f));
            // Positive pitch points down: a goal 1 m ahead and 1 m below gives 45 degrees. Pitch
            // and yaw are stored, so Note passes on the angles towards the goal.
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
            // Turns the spine on top of the animator's pose, so the bend would add up if the spine
            // weren't posed anew each frame. A pitch of 40 degrees bends it by 30.
            _spine.Rotation = Quaternion.CreateFromAxisAngle(Transform.Right, _pitch * BackBendShare * MathF.PI / 180f) * _spine.Rotation;
        }

        float sway = barrel.Weight * SwayFactor * SwayDegrees;
        // A goal straight above or below leaves no direction on the ground, so the avatar's own is
        // used. Recoil is subtracted from the pitch and thus lifts the muzzle.
        thing.Transform.Rotation = Angles.Look(ahead.LengthSquared() > 1e-4f ? ahead : Transform.Forward)
            * Angles.ToRotation(_pitch + (sway * Wave(0.9f)) - (_recoil * RecoilDegrees), sway * Wave(0.53f), 0f);
        // Must follow both rotations: bending the spine moves the hand, and the offset uses the
        // thing's new upward direction.
        if (_hand is not null && _arm is not null)
        {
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

    /// <summary>
    /// Adds three sines of different speeds for an uneven sway; the sum stays within 1.85 / 1.3,
    /// about 1.42 either way.
    /// </summary>
    private float Wave(float speed) => (MathF.Sin(_swaySeconds * speed * 2.1f) + (0.6f * MathF.Sin(_swaySeconds * speed * 5.3f)) + (0.25f * MathF.Sin(_swaySeconds * speed * 11.9f))) / 1.3f;

    private Vector3 MuzzleOf(Barrel barrel, out Quaternion turn)
    {
        var thing = Object.Get<ToolBelt>()!.ThingInHand!.Transform;
        turn = thing.Rotation;
        return thing.Position + Vector3.Transform(new Vector3(0f, 0.07f, barrel.MuzzleMetres), turn);
    }

    private void ShowLights(Barrel barrel)
    {
        // Beams would show where an invisible player stands.
        if (!IsSeen)
        {
            PutOutLights();
            return;
        }

        // Creates just the lights that are lacking. A light takes its colour here, so a later
        // change of _color doesn't reach it.
        while (_lights.Count < barrel.Beams)
        {
            _lights.Add(World.Create("Laser").Add<Laser>(l => l.Color = _color));
        }

        for (int i = 0; i < _lights.Count; i++)
        {
            var mouth = MuzzleOf(barrel, out _);
            // Points at the hit as seen from the muzzle, since the hit may come from a test that
            // began at the chest. If both points are equal there is no direction to normalise, and
            // the beam's way is used.
            _lights[i].Show(
                mouth, FindHit(barrel, i, out var hit, out var way) && hit.Point != mouth ? Vector3.Normalize(hit.Point - mouth) : way,
                hit.Collider is null ? RangeMetres : Vector3.Distance(mouth, hit.Point));
        }
    }

    private void PutOutLights()
    {
        _lights.ForEach(static l => l.Object.Destroy());
        _lights.Clear();
    }

    /// <summary>
    /// The lights are objects of their own in the world, so they have to be destroyed along with
    /// this part.
    /// </summary>
    protected override void OnDestroy() => Raise(false);
}
