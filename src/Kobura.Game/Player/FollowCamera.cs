using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>
/// Looks over the avatar's shoulder. The mouse turns the view while its button is held, the wheel comes closer; walls push
/// it forward instead of hiding the avatar. A key changes between this view and the one through the avatar's own eyes.
/// </summary>
public sealed class FollowCamera : Component
{
    private const float Nearest = 1.4f;
    private const float Farthest = 7f;
    private const float WallGap = 0.2f;
    private const int People = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    private Vector3 _focus;
    private float _yaw;
    private float _pitch = 12f;
    private float _wanted = 3.6f;
    private float _distance = 3.6f;

    public Transform Target { get; set; } = null!;

    /// <summary>Degrees for each unit that the pointer moves.</summary>
    public float Sensitivity { get; set; } = 0.22f;

    public bool IsFirstPerson
    {
        get;
        set
        {
            field = value;
            foreach (var shown in Target.Object.AllBelow<MeshRenderer>())
            {
                shown.Enabled = !value;
            }

            if (World.Interface.Screen<MapHud>() is { Mode: not HudMode.Hidden } hud)
            {
                hud.Mode = value ? HudMode.FirstPerson : HudMode.Walking;
            }
        }
    }

    /// <summary>Metres to the avatar while nothing is in the way; the wheel changes it too.</summary>
    public float Distance { get => _wanted; set => _wanted = Math.Clamp(value, Nearest, Farthest); }

    protected override void OnWake()
    {
        GameSettings.Apply(this);
        Object.GetOrAdd<Camera>().FieldOfView = 52f;
        _yaw = Target.WorldAngles.Y;
        _focus = Height();
    }

    protected override void OnLateFrame(float seconds)
    {
        var input = World.Input;
        if (input.WasPressed("OwnEyes"))
        {
            IsFirstPerson = !IsFirstPerson;
        }

        if (input.IsDown("TurnView") && !AllStaticMemberVariable.playerCannotMoveJoystickAndCamera)
        {
            float side = AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT ? -1f : 1f;
            _yaw += input.PointerMoved.X * Sensitivity * side;
            _pitch = Math.Clamp(_pitch + (input.PointerMoved.Y * Sensitivity * side), -25f, 70f);
        }

        _wanted = Math.Clamp(_wanted - (input.Wheel * 0.5f), Nearest, Farthest);

        // Steps and stairs shall not shake the view.
        _focus = Vector3.Lerp(_focus, Height(), 1f - MathF.Exp(-14f * seconds));
        var turn = Angles.ToRotation(_pitch, _yaw, 0f);
        if (IsFirstPerson)
        {
            Transform.SetPositionAndRotation(_focus, turn);
            return;
        }

        var back = Vector3.Transform(-Vector3.UnitZ, turn);
        float free = World.Get<PhysicsWorld>().SphereCast(_focus, WallGap, back, out var hit, _wanted, ~People) ? hit.Distance : _wanted;
        _distance = free < _distance ? free : _distance + ((free - _distance) * MathF.Min(1f, seconds * 4f));
        Transform.SetPositionAndRotation(_focus + (back * _distance), turn);
    }

    private Vector3 Height() => Target.Position + (Vector3.UnitY * 1.2f * Target.WorldScale.Y);
}
