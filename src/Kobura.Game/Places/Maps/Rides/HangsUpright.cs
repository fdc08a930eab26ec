/*
 * Keeps an object at the world rotation it woke with by setting it again each frame.
 */
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

public sealed class HangsUpright : Component
{
    private System.Numerics.Quaternion _upright;

    protected override void OnWake() => _upright = Transform.Rotation;

    protected override void OnFrame(float seconds) => Transform.Rotation = _upright;
}
