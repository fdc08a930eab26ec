using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places.Maps;

/// <summary>Turns a big wheel. While the player stands at its foot, each cabin that reaches the bottom waits there for some seconds.</summary>
public sealed class TurnsForGuests : Component
{
    private const float DegreesPerSecond = 5f, BrakingDegrees = 6f, LeastDegreesPerSecond = 1f;

    private const float BoardingMetres = 4.5f, MostWaitSeconds = 12f;

    private float _wheelDegrees;
    private float _waitedSeconds;

    /// <summary>One of the cabins must be at the bottom when the wheel is made.</summary>
    public int CabinCount { get; set; } = 1;

    protected override void OnFrame(float seconds)
    {
        float each = 360f / CabinCount;
        float left = each - (_wheelDegrees % each);
        bool hasGuest = HasGuest();
        if (_waitedSeconds > 0f && hasGuest && _waitedSeconds < MostWaitSeconds)
        {
            _waitedSeconds += seconds;
            return;
        }

        float by = seconds * (hasGuest ? Math.Clamp(DegreesPerSecond * left / BrakingDegrees, LeastDegreesPerSecond, DegreesPerSecond) : DegreesPerSecond);
        bool isDown = by >= left;
        _wheelDegrees = (_wheelDegrees + (isDown ? left : by)) % 360f;
        _waitedSeconds = isDown && hasGuest ? seconds : isDown || !hasGuest ? 0f : _waitedSeconds;
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, _wheelDegrees * MathF.PI / 180f);
    }

    private bool HasGuest() =>
        Avatar.Own(World)?.Object is { } player && player.Get<Sitter>() is not { IsSeated: true }
        && Vector3.Distance(player.Transform.Position, Transform.Parent!.Position) < BoardingMetres;
}
