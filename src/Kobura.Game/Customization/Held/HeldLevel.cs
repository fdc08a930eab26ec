/*
 * Keeps a held thing upright by dropping all but its turn about Y in each late frame.
 */
using Kobura.Engine;

namespace Kobura.Game.Customization;

internal sealed class HeldLevel : Component
{
    protected override void OnLateFrame(float seconds) => Transform.Rotation = Angles.ToRotation(0f, Transform.WorldAngles.Y, 0f);
}
