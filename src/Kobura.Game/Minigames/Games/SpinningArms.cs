/*
 * Runs a round in which four arms sweep across a round stage and the player has to jump over them.
 * Build makes the stage with hidden arms; Run shows them after the lead time and turns two of them
 * each way. Play compares the player's position with the arms' rotation: the first touch is a
 * warning, whose time is kept in _pushedAt, and later ones throw the player outwards. Only falling
 * off the stage loses the round here, not the touch itself.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

public sealed class SpinningArms : GameRound
{
    private const float StageRadius = 6f;
    private const float StageHeight = 1.1f;
    private const float HubSize = 0.9f;

    private const float ArmHeight = 0.15f;
    private const float ArmRadius = 0.11f;

    /// <summary>
    /// Height of the feet above the stage from which an arm passes below. It is slightly less than
    /// the arm's top at 0.15 + 0.11 = 0.26 m, so a jump that is a little too low still counts.
    /// </summary>
    private const float ClearanceMetres = 0.22f;

    private const float TouchMetres = 0.22f;

    // Players fill the rings in this order.
    private static readonly float[] RingRadii = [4f, 5.2f, 2.8f];
    private static readonly float[] SideDegrees = [0f, 12f, -12f, 24f];
    private const int Sides = 4;

    /// <summary>
    /// The arms start at 120, 150, 300 and 330 degrees. A player who begins at 180 degrees is
    /// reached by the first arm after 60 degrees, which takes 1.5 s at the fast speed and 1.125 s
    /// at the steady one. After that, an arm comes every 90 degrees, so every 4.5 s.
    /// </summary>
    private const float FirstArmDegrees = 120f;

    private const float FastDegreesPerSecond = 25f;
    private const float SteadyDegreesPerSecond = 20f;

    private const float FastSeconds = 1.5f;

    [Listed(Order = 7)]
    private static readonly PartyGame Rules = new(
        7, "Jump the arms", "refresh", "Stay on the stage until the time is up. Jump over the arms.", 70f, DoStats.HELL_JUMP, static () => new SpinningArms())
    {
        SurvivorsWin = true, NeedsJumps = true, PrepareModels = Prepare,
    };

    private static readonly Mesh Stage = Shapes.Of(
        static d =>
        {
            d.Color = Palette.RoofBlue;
            d.Lathe(Vector3.Zero, [new(StageRadius, 0f), new(StageRadius, StageHeight)], 36);
            ReadOnlySpan<Color> rings = [Palette.Sky, Palette.Cream, Palette.Rose];
            for (int i = 0; i < rings.Length; i++)
            {
                d.Color = rings[i];
                // Each smaller disc lies 2 mm higher than the one before, because surfaces at the
                // same height would flicker.
                d.Lathe(new Vector3(0f, StageHeight + (i * 0.002f), 0f), [new(StageRadius * (1f - (i * 0.33f)), 0f), new(0f, 0f)], 36);
            }
        },
        "stage");

    private static readonly Prop Middle = new(static m =>
    {
        m.Paint(Palette.Mustard).Lathe(Vector3.Zero, [new(HubSize * 0.8f, 0f), new(HubSize * 0.8f, 0.9f), new(0.4f, 1.3f), new(0f, 1.4f)], 20);
        m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(0f, 1.5f, 0f), 0.26f, 2);
        m.SolidPost(Vector3.Zero, HubSize * 1.4f, 1.4f, HubSize * 1.4f);
        m.Lamp(new Vector3(0f, 2f, 0f), 9f);
    });

    private static readonly Prop Arm = new(static m =>
    {
        // Nine rods of 0.6 m reach from 0.6 m to 6 m, which is the edge of the stage. The arm
        // points along Z, and Play relies on that.
        for (int i = 0; i < 9; i++)
        {
            m.Paint(i % 2 == 0 ? Palette.Red : Palette.White).Rod(new Vector3(0f, ArmHeight, 0.6f + (i * 0.6f)), new Vector3(0f, ArmHeight, 1.2f + (i * 0.6f)), ArmRadius, 12);
        }

        m.Paint(Palette.Red).Ball(new Vector3(0f, ArmHeight, 6f), ArmRadius + 0.02f, 2);
    });

    private const float SparedSeconds = 2f;

    private readonly Transform[] _arms = new Transform[4];
    /// <summary>
    /// Infinity means not pushed yet: WasPushed is then false at any time.
    /// </summary>
    private float _pushedAt = float.PositiveInfinity;

    private bool WasPushed => _pushedAt < Time;

    public override string Hint => WasPushed ? "Jump! The next arm sweeps you off" : "Jump! The arms come from both sides";

    protected override float LeadSeconds => 6.5f;

    /// <summary>
    /// Places 0 to 3 are on the ring of 4 m, 4 to 7 on 5.2 m and 8 to 11 on 2.8 m. Place 12 is on
    /// the first ring again, but 12 degrees to the side; from place 48 on, positions repeat.
    /// </summary>
    protected internal override Vector3 StartOf(int place) =>
        Transform.Point(Vector3.Transform(new Vector3(0f, StageHeight + 0.05f, RingRadii[place / Sides % RingRadii.Length]), Angles.ToRotation(0f, YawOf(place), 0f)));

    /// <summary>
    /// Half a turn from the outward direction, so that players look at the hub.
    /// </summary>
    protected override Quaternion StartTurnOf(int place) => Transform.Rotation * Angles.ToRotation(0f, YawOf(place) + 180f, 0f);

    /// <summary>
    /// Arms of both directions meet at four places, where one jump has to clear two. Players begin halfway between these places, where the arms come
    /// one by one. With many players, some begin a few degrees to the side.
    /// </summary>
    private static float YawOf(int place) => 180f + (place * 90f) + SideDegrees[place / (Sides * RingRadii.Length) % SideDegrees.Length];

    protected override void Build()
    {
        var stage = Object.AddChild("Stage");
        stage.Add<MeshRenderer>(static r => (r.Mesh, r.Material) = (Stage, Finish.Matte.Material()));
        stage.Add<MeshCollider>(static c => c.Mesh = Stage);
        Middle.Build(stage.AddChild("Hub", new Vector3(0f, StageHeight, 0f)));
        for (int i = 0; i < _arms.Length; i++)
        {
            var arm = stage.AddChild("Arm", new Vector3(0f, StageHeight, 0f));
            Arm.Build(arm);
            arm.ActiveSelf = false;
            _arms[i] = arm.Transform;
        }
    }

    private static bool IsOff(Vector3 at) => at.Y < StageHeight * 0.6f;

    private static void Prepare() => Array.ForEach([Middle, Arm], static p => p.Prepare());

    protected override void Run(float seconds)
    {
        // The angle is computed from the time and not summed up over frames, so it doesn't depend
        // on the frame rate. After 3.5 s it is 1.5 × 25 + 2 × 20 = 77.5 degrees.
        float spun = MathF.Max(0f, Time - LeadSeconds);
        float way = (MathF.Min(spun, FastSeconds) * FastDegreesPerSecond) + (MathF.Max(0f, spun - FastSeconds) * SteadyDegreesPerSecond);
        for (int i = 0; i < _arms.Length; i++)
        {
            if (spun > 0f && !_arms[i].Object.ActiveSelf)
            {
                _arms[i].Object.ActiveSelf = true;
                // One sound is enough for all four arms.
                if (i == 0 && Player is not null)
                {
                    PartySounds.Play("Spin");
                }
            }

            _arms[i].LocalAngles = new Vector3(0f, i % 2 == 0 ? FirstArmDegrees + (i * 90f) + way : -FirstArmDegrees - (i * 90f) - way, 0f);
        }
    }

    protected override void Play(SceneObject player, float seconds)
    {
        var at = Transform.InversePoint(player.Transform.Position);
        if (IsOff(at))
        {
            Lose("You have fallen off the stage");
            return;
        }

        var body = player.Get<CharacterBody>()!;
        bool isSpared = WasPushed && Time < _pushedAt + SparedSeconds;
        for (int i = 0; i < _arms.Length && Time > LeadSeconds && at.Y < StageHeight + ClearanceMetres && !isSpared; i++)
        {
            // Turned into the arm's own space, where the arm runs along positive Z. Without the
            // test of Z, the player would also be hit on the opposite side of the hub, where there
            // is no arm.
            var seen = Vector3.Transform(at, Quaternion.Inverse(_arms[i].LocalRotation));
            if (seen.Z > 0f && MathF.Abs(seen.X) < TouchMetres)
            {
                // The first push is only a warning and goes inwards. Later pushes go along with the arm and outwards.
                var way = WasPushed ? new Vector3(i % 2 == 0 ? 3f : -3f, 2.2f, 4.5f) : new Vector3(0f, 2.2f, -1.5f);
                body.ExtraVelocity = Transform.Direction(Vector3.Transform(way, _arms[i].LocalRotation));
                if (!WasPushed)
                {
                    // From the next frame on, WasPushed is true and the player is spared for 2 s,
                    // which leaves time to land and get ready.
                    _pushedAt = Time;
                    return;
                }
            }
        }
    }
}
