using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

/// <summary>Keeps an object upright while its parent turns, such as the cabin of a big wheel.</summary>
public sealed class HangsUpright : Component
{
    private System.Numerics.Quaternion _upright;

    protected override void OnWake() => _upright = Transform.Rotation;

    protected override void OnFrame(float seconds) => Transform.Rotation = _upright;
}
