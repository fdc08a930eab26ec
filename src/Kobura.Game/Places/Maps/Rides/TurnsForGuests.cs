using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places.Maps;

/// <summary>Turns a big wheel. While the player stands at its foot, the next cabin at the bottom waits for a moment.</summary>
public sealed class TurnsForGuests : Component
{
    private const float Speed = 5f, Slows = 6f, Slowest = 1f;

    private const float Near = 4.5f, MostSeconds = 12f;

    private float _angle;
    private float _waited;

    /// <summary>One of the cabins must be at the bottom when the wheel is made.</summary>
    public int Cabins { get; set; } = 1;

    protected override void OnFrame(float seconds)
    {
        float each = 360f / Cabins;
        float left = each - (_angle % each);
        bool hasGuest = HasGuest();
        if (_waited > 0f && hasGuest && _waited < MostSeconds)
        {
            _waited += seconds;
            return;
        }

        float by = seconds * (hasGuest && _waited == 0f ? Math.Clamp(Speed * left / Slows, Slowest, Speed) : Speed);
        bool isDown = by >= left;
        _angle = (_angle + (isDown ? left : by)) % 360f;
        _waited = isDown && hasGuest ? seconds : isDown || !hasGuest ? 0f : _waited;
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, _angle * MathF.PI / 180f);
    }

    private bool HasGuest() =>
        Avatar.Own(World)?.Object is { } player && player.Get<Sitter>() is not { IsSeated: true }
        && Vector3.Distance(player.Transform.Position, Transform.Parent!.Position) < Near;
}
